#pragma once

namespace engine {

class SceneObject;
struct LayoutLine;

// Makes an object what its line calls it: "image", "button", "list".
void AddKind(SceneObject& widget, const LayoutLine& line);
// Does what the line says about its widget, one word after the other. What is said about a text counts for
// the widget's own or the first one below it.
void ApplyWords(SceneObject& widget, const LayoutLine& line);

}  // namespace engine

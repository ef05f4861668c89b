#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "foundation/Prelude.h"

// What a player can tell by looking: whether something is shown, which picture it is, what is written on it.
// Nothing here asks the player's record or the rules.
namespace omnira::Eyes {

// Active, and not faded away. A button may be a bare place over what it stands for.
bool Sees(const SceneObject& object);
// What is seen of that name at or below the object. Good for this frame.
SceneObject* Find(SceneObject& below, std::string_view name);
std::vector<Ref<SceneObject>> FindAll(SceneObject& below, std::string_view name);
// It pulses or shakes, by itself or with what holds it, or a ring about it does.
bool IsStirring(const SceneObject& object);
// Of something in the world.
bool IsInWindow(const SceneObject& object);

bool IsPressable(const Button& button);
std::vector<Ref<Button>> PressableBelow(const SceneObject& widget);

// The name of the picture that the first of that name shows; empty if there is none.
std::string PictureOn(SceneObject& below, std::string_view name);
// All that is written at and below the object, without its tags.
std::string Words(const SceneObject& object);
std::string WordsOn(SceneObject& below, std::string_view name);
// The first number in the words: 12,350 for "Buy 12.35k". 0 if there is none.
double Amount(std::string_view words);
double AmountOn(SceneObject& below, std::string_view name);

// A box that waits for its tap: one that is being hit has turned yellow.
bool IsUntouched(SceneObject& box);

}  // namespace omnira::Eyes

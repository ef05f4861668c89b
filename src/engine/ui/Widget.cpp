/*
 * Chains the fields of a component as they are constructed, then fills each by name in a walk
 * through the tree, level by level.
 */
#include "engine/ui/Widget.h"

#include <deque>
#include <stdexcept>
#include <string>

namespace engine {

WidgetField::WidgetField(Component* owner, std::string_view name)
    : name_(name), next_(std::exchange(owner->fields_, this)) {}

void WidgetField::FillAll(Component& component) {
  for (WidgetField* field = component.fields_; field; field = field->next_) {
    bool isFilled = false;
    std::deque<SceneObject*> nearest{&component.Object()};
    while (!nearest.empty() && !(isFilled && !field->TakesMore())) {
      SceneObject& widget = *nearest.front();
      nearest.pop_front();
      // A widget of the right name that lacks the wanted component doesn't count, and the search
      // goes on below and beside it.
      if (widget.Name == field->name_) isFilled |= field->Take(widget);
      for (const auto& child : widget.Children()) nearest.push_back(child.get());
    }
    if (!isFilled && !field->MayStayEmpty()) {
      throw std::runtime_error("no widget for the field " + std::string(field->name_));
    }
  }
}

}  // namespace engine

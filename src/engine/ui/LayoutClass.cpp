/*
 * Maps class names to functions that add such a component to a widget.
 */
#include "engine/ui/LayoutClass.h"

#include <map>

#include "engine/scene/ClassName.h"

namespace engine {
namespace {

std::map<std::string, LayoutClass::Adder, std::less<>>& Classes() {
  // Made on first use, as Add runs while other statics are still being set up.
  static std::map<std::string, LayoutClass::Adder, std::less<>> classes;
  return classes;
}

}  // namespace

LayoutClass::Adder LayoutClass::Find(std::string_view name) {
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : found->second;
}

std::string LayoutClass::NameOf(const std::type_info& type) {
  const std::string name = ClassName(type);
  // Without a colon rfind gives npos, and adding 1 wraps to 0: the whole name stays.
  return name.substr(name.rfind(':') + 1);
}

bool LayoutClass::Add(const std::type_info& type, Adder add) {
  return Classes().try_emplace(NameOf(type), add).second;
}

}  // namespace engine

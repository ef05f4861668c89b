/*
 * Demangles a type's name, falling back to the raw one; __cxa_demangle allocates with malloc,
 * hence the free.
 */
#include "engine/scene/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace engine {

std::string ClassName(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  return readable ? readable.get() : type.name();
}

}  // namespace engine

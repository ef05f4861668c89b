#pragma once

#include <string>
#include <typeinfo>

namespace engine {

// As it is written in the code: "omnira::MessageBox".
std::string ClassName(const std::type_info& type);

}  // namespace engine

#pragma once
#include <string>
#include <typeinfo>

namespace engine {

// The name as the source has it, with its namespace: "Tessarin::Door".
std::string typeName(const std::type_info& type);
std::string shortTypeName(const std::type_info& type);  // The name without namespaces, such as "Door".

}  // namespace engine

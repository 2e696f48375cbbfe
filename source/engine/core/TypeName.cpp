/*
 * Turns the compiler's type names into readable ones.
 */
#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string typeName(const std::type_info& type) {
  // The demangler allocates with malloc, hence std::free; on failure it returns null and the raw
  // name is used.
  std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  return name ? name.get() : type.name();
}

std::string shortTypeName(const std::type_info& type) {
  const std::string name = typeName(type);
  // In "Tessarin::Door" the last colon is at 9, so the name starts at 10.
  const std::size_t lastColon = name.rfind(':');
  return lastColon == std::string::npos ? name : name.substr(lastColon + 1);
}

}  // namespace engine

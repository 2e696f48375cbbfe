#include "engine/core/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string typeName(const std::type_info& type) {
  std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  return name ? name.get() : type.name();
}

}  // namespace engine

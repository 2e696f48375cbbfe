#include "framework/ReflectionCache/ReflectionCache.h"

#include <cxxabi.h>

#include "engine/tasks/Service.h"
#include "engine/text/Unicode.h"

namespace Aldoran::ReflectionCache {

namespace {

// What stands first in a list has the smaller key.
std::pair<std::string, std::string_view> sortKey(std::string_view name) { return {lowerCase(name), name}; }

// Follows the bases up to Service.
bool findService(const std::type_info& type, std::vector<const std::type_info*>& chain) {
  chain.push_back(&type);
  if (type == typeid(Service)) return true;
  if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
    if (findService(*single->__base_type, chain)) return true;
  if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
    for (const auto& base : std::span(&several->__base_info[0], several->__base_count))
      if (findService(*base.__base_type, chain)) return true;
  chain.pop_back();
  return false;
}

}  // namespace

Types GetTypes(const std::type_info& type) {
  const auto byLetters = reflect::classesOf(type);
  Types types(byLetters.begin(), byLetters.end());
  std::ranges::sort(types, {}, [](const reflect::ClassInfo* each) { return sortKey(each->name); });
  return types;
}

void SortMethods(MethodEntries& methods) {
  std::ranges::sort(methods, {}, [](const auto& method) {
    const std::string_view name = method.second->name;
    const std::size_t end = name.rfind("::");
    return std::pair(sortKey(name.substr(0, end)), sortKey(name.substr(end + 2)));
  });
}

std::vector<const std::type_info*> GetClassChain(const std::type_info& type) {
  std::vector<const std::type_info*> chain;
  findService(type, chain);
  return chain;
}

}  // namespace Aldoran::ReflectionCache

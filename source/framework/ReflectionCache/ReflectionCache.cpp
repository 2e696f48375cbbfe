/*
 * Sorts what the reflection registry returns by name and marker, and walks the runtime's type data
 * to list the bases of a class. SortKey is the comparison that the sorts share. GetOrderedTypes
 * starts from GetTypes and puts the place found by orderOf ahead of the names.
 */
#include "framework/ReflectionCache/ReflectionCache.h"

#include <cxxabi.h>

#include "engine/tasks/Service.h"
#include "engine/text/Unicode.h"

namespace Aldoran::ReflectionCache {

namespace {

// Searches the whole base chain for orderType before it tries the default order; within one order
// the nearest class wins. With "Default" 5 on a class and "Menu" 2 on its base, asking for "Menu"
// gives 2.
float orderOf(const reflect::ClassInfo& type, std::string_view orderType) {
  for (const std::string_view scheme : {orderType, std::string_view(TypeCacheOrderAttribute::kDefaultOrder)})
    for (const reflect::ClassInfo* each = &type; each; each = each->base)
      for (const reflect::Marker& marker : each->markers) {
        if (*marker.type != typeid(TypeCacheOrderAttribute)) continue;
        const auto& attribute = *static_cast<const TypeCacheOrderAttribute*>(marker.value);
        if (attribute.Type == scheme) return attribute.Order;
      }
  return 0;
}

// Follows the bases up to Service.
bool findService(const std::type_info& type, std::vector<const std::type_info*>& chain) {
  chain.push_back(&type);
  if (type == typeid(Service)) return true;
  if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
    if (findService(*single->__base_type, chain)) return true;
  if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
    for (const auto& base : std::span(&several->__base_info[0], several->__base_count))
      if (findService(*base.__base_type, chain)) return true;
  // Drops a branch that doesn't reach Service, so interfaces leave no trace and a class without
  // Service gives an empty chain.
  chain.pop_back();
  return false;
}

}  // namespace

// The second part is a view of the argument's characters, which must outlive the key.
std::pair<std::string, std::string_view> SortKey(std::string_view name) { return {lowerCase(name), name}; }

Types GetTypes(const std::type_info& type) {
  const auto byLetters = reflect::classesOf(type);
  Types types(byLetters.begin(), byLetters.end());
  std::ranges::sort(types, {}, [](const reflect::ClassInfo* each) { return SortKey(each->name); });
  return types;
}

Types GetOrderedTypes(const std::type_info& type, std::string_view orderType) {
  Types types = GetTypes(type);
  std::ranges::sort(types, {}, [&](const reflect::ClassInfo* each) {
    return std::tuple(orderOf(*each, orderType), SortKey(each->shortName), SortKey(each->name));
  });
  return types;
}

void SortMethods(MethodEntries& methods) {
  // Class and function are compared apart. As whole names, Menu2::A would come before Menu::A,
  // because '2' sorts before ':'.
  std::ranges::sort(methods, {}, [](const auto& method) {
    const std::string_view name = method.second->name;
    const std::size_t end = name.rfind("::");
    return std::pair(SortKey(name.substr(0, end)), SortKey(name.substr(end + 2)));
  });
}

std::vector<const std::type_info*> GetClassChain(const std::type_info& type) {
  std::vector<const std::type_info*> chain;
  findService(type, chain);
  return chain;
}

}  // namespace Aldoran::ReflectionCache

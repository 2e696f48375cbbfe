#pragma once
#include "engine/reflection/Registry.h"

// The registered classes and functions of the program (engine/reflection/Class.h), sorted by name for the
// boot and the dependency resolution. Upper and lower case matter only between names that are otherwise
// equal.
namespace Aldoran::ReflectionCache {

using Types = std::vector<const reflect::ClassInfo*>;

// Returns the classes that are a certain type and can be created.
Types GetTypes(const std::type_info& type);

// A marker that gives a class, and those derived from it, a place in an order that has a name:
//   TypeCacheOrderAttribute{.Order = 2, .Type = "Menu"}
struct TypeCacheOrderAttribute {
  static constexpr char kDefaultOrder[] = "Default";

  float Order = 0;
  char Type[32] = "Default";
};

// Returns the same classes by ascending place in an order, then by their short names. A class without a place
// in that order has its place in kDefaultOrder, or else 0.
Types GetOrderedTypes(const std::type_info& type,
                      std::string_view orderType = TypeCacheOrderAttribute::kDefaultOrder);

// The name with the smaller key comes first.
std::pair<std::string, std::string_view> SortKey(std::string_view name);

// A static function with its marker.
template <class Marker>
struct MarkedMethod {
  const Marker& marker;
  void (*call)();
};

// Returns all functions with such a marker, sorted by the name of their class, then by their own.
template <class Marker>
std::vector<MarkedMethod<Marker>> GetMethods();

// Returns the class itself, its base, that one's base, and so on up to Service, but no interfaces.
std::vector<const std::type_info*> GetClassChain(const std::type_info& type);

// ---- Internals

using MethodEntries = std::vector<std::pair<const void*, const reflect::FunctionInfo*>>;
void SortMethods(MethodEntries& methods);

template <class Marker>
std::vector<MarkedMethod<Marker>> GetMethods() {
  MethodEntries entries = reflect::functionsWith(typeid(Marker));
  SortMethods(entries);
  std::vector<MarkedMethod<Marker>> methods;
  for (const auto& [marker, method] : entries)
    methods.push_back({*static_cast<const Marker*>(marker), method->call});
  return methods;
}

}  // namespace Aldoran::ReflectionCache

#pragma once
#include "engine/reflection/Registry.h"

// What the program's registration lines say (engine/reflection/Class.h), in the order on which boot and
// resolution rest: by name, letter by letter; capitals decide only between names that are otherwise equal.
namespace Aldoran::ReflectionCache {

using Types = std::vector<const reflect::ClassInfo*>;

// The classes that are a certain type and can be created.
Types GetTypes(const std::type_info& type);

// A marker that gives a class, and those derived from it, a place in one scheme of order:
//   TypeCacheOrderAttribute{.Order = 2, .Type = "Menu"}
struct TypeCacheOrderAttribute {
  static constexpr char kDefaultOrder[] = "Default";

  float Order = 0;
  char Type[32] = "Default";
};

// The same classes by ascending order in a scheme, then by their short names. A class without a place in the
// scheme has the one of kDefaultOrder, or else 0.
Types GetOrderedTypes(const std::type_info& type,
                      std::string_view orderType = TypeCacheOrderAttribute::kDefaultOrder);

// Of two names, the one with the smaller key comes first.
std::pair<std::string, std::string_view> SortKey(std::string_view name);

// A static function with its marker.
template <class Marker>
struct MarkedMethod {
  const Marker& marker;
  void (*call)();
};

// All functions that bear such a marker: by the name of their class, then by their own.
template <class Marker>
std::vector<MarkedMethod<Marker>> GetMethods();

// The class itself, its base, that one's base, and so on up to Service; interfaces are none of them.
std::vector<const std::type_info*> GetClassChain(const std::type_info& type);

// ---- The work behind it.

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

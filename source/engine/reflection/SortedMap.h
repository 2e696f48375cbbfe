#pragma once
#include <map>

#include "engine/reflection/Custom.h"
#include "engine/reflection/Records.h"

namespace engine {

// A member of a record whose entries are sorted by their keys. The keys need not be texts. In JSON it is a
// list: [{"Key": 1, "Value": "a"}, {"Key": 2, "Value": "b"}].
template <class K, class V, class Compare = std::less<>>
class SortedMap : public std::map<K, V, Compare> {
 public:
  using std::map<K, V, Compare>::map;

  struct Pair {
    K Key{};
    V Value{};
  };
};

template <class TMap>
class SortedMapType final : public reflect::CustomType {
 public:
  void read(void* value, const Json& from, reflect::Context* context) const override {
    if (!from.isList()) throw FormatError("Can't parse SortedList.");
    TMap map;
    for (auto& [key, item] : reflect::fromJson<Pairs>(from, {.convert = true, .context = context}))
      if (!map.try_emplace(std::move(key), std::move(item)).second) throw FormatError("a key occurs twice");
    *static_cast<TMap*>(value) = std::move(map);
  }
  Json write(const void* value, reflect::Context*) const override {
    Pairs pairs = noItems;
    for (const auto& [key, item] : *static_cast<const TMap*>(value)) pairs.push_back({key, item});
    return reflect::toValue(pairs);
  }
  void copy(void* to, const void* from, reflect::Context*) const override {
    *static_cast<TMap*>(to) = *static_cast<const TMap*>(from);
  }

 private:
  using Pairs = List<typename TMap::Pair>;
};
template <class TMap>
inline constexpr SortedMapType<TMap> sortedMapType;

template <class K, class V, class Compare>
constexpr reflect::Type describe(reflect::Tag<SortedMap<K, V, Compare>>) {
  return reflect::customType<SortedMap<K, V, Compare>>(sortedMapType<SortedMap<K, V, Compare>>);
}

}  // namespace engine

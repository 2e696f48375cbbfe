/*
 * Translates between enumerators and their names. The table of a type is built on first use from
 * the names in its descriptor and kept through madeOnce; the lookups in both directions then
 * search it from front to back.
 */
#include "engine/reflection/Enumeration.h"

#include <cstring>

#include "engine/reflection/CompilerText.h"
#include "engine/reflection/MadeOnce.h"
#include "engine/reflection/Values.h"
#include "engine/text/Unicode.h"

namespace reflect {

struct EnumerationNames {
  std::vector<Enumerator> all;

  explicit EnumerationNames(const Type& type) {
    auto names = lastNames(type.names);
    for (std::size_t i = 0; i < names.size(); i++) {
      // A skipped entry still counts in i, because triedValue(i) belongs to the name at the same
      // position.
      if (names[i][0] == '-' || (names[i][0] >= '0' && names[i][0] <= '9'))
        continue;  // a value without a name
      std::int64_t value = 0, tried = triedValue(i);
      // Copies only as many bytes as the enum has, so integerOf reads the number as the enum would
      // hold it: -1 in one byte is 0xFF.
      std::memcpy(&value, &tried, type.size);
      all.push_back({names[i], integerOf(type, &value)});
    }
  }
};

namespace {

std::string_view trimmed(std::string_view name) {
  while (name.starts_with(' ')) name.remove_prefix(1);
  while (name.ends_with(' ')) name.remove_suffix(1);
  return name;
}

std::optional<std::int64_t> valueOfOne(std::span<const Enumerator> enumerators, std::string_view name) {
  std::optional<std::int64_t> loose;
  for (auto& each : enumerators) {
    if (each.name == name) return each.value;
    if (!loose && engine::equalsIgnoringCase(each.name, name)) loose = each.value;
  }
  return loose;
}

}  // namespace

std::span<const Enumerator> enumerators(const Type& type) { return madeOnce(type.enumeration, type).all; }

std::string_view enumeratorName(const Type& type, std::int64_t value) {
  for (auto& each : enumerators(type))
    if (each.value == value) return each.name;
  return {};
}

std::optional<std::int64_t> enumeratorValue(const Type& type, std::string_view names) {
  std::int64_t bits = 0;
  // With <=, an empty text or one that ends in a comma still looks up an empty name and gives
  // nullopt, not 0. Names with the values 1 and 2 combine to 3.
  for (std::size_t start = 0; start <= names.size();) {
    auto end = std::min(names.find(',', start), names.size());
    auto value = valueOfOne(enumerators(type), trimmed(names.substr(start, end - start)));
    if (!value) return std::nullopt;
    bits |= *value;
    start = end + 1;
  }
  return bits;
}

}  // namespace reflect

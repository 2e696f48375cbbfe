#pragma once
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Map.h"
#include "engine/text/Unicode.h"

// Converts names and ids in the content for the data loader.
namespace Tessarin::ContentReading {

// Returns null for a blank id. An unknown id is logged and null is returned too, so that the fight can go on
// without that list.
template <class T>
const T* FindList(const Map<T>& table, std::string_view id) {
  if (isBlank(id)) return nullptr;
  const T* list = table.find(id);
  if (!list) logWarning("The content has no list \"" + std::string(id) + "\"; it is skipped.");
  return list;
}

// Distinguishes upper and lower case.
template <class Enum>
std::optional<Enum> TryParseName(std::string_view name) {
  for (const reflect::Enumerator& each : reflect::valuesOf<Enum>())
    if (each.name == trim(name)) return static_cast<Enum>(each.value);
  return std::nullopt;
}

// Returns the value 0 for a blank name. An unknown name throws FormatError.
template <class Enum>
Enum ParseName(std::string_view name, const Text& ownerId) {
  if (isBlank(name)) return Enum{};
  if (const auto value = TryParseName<Enum>(name)) return *value;
  throw FormatError("the definition " + ownerId + " uses the unknown name \"" + std::string(name) + "\"");
}

}  // namespace Tessarin::ContentReading

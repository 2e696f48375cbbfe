/*
 * Wraps fields together with their markers and accepts them when each marker of each field passes.
 * MarkedField picks the check for a marker, partly at compile time by the field's type, and the
 * check for elements reuses the one for single values. Nothing is copied or changed.
 */
#pragma once
#include <ranges>

#include "engine/text/Unicode.h"

// Checks whether authored fields have valid values:
//
//   ValidateObjectFields(MarkedField{_image, {FieldMarker::NotNull}},
//                        MarkedField{_tips, {FieldMarker::NoNullElements, FieldMarker::NotEmptyEnumerable}})
//
// A reference to a destroyed object counts as missing.
namespace Tessarin::ValidationUtils {

enum class FieldMarker : std::uint8_t { NotNull, NotEmptyString, NoNullElements, NotEmptyEnumerable };

template <class T>
bool Validate(const T& value) {
  // Numbers convert to bool too; without the exclusion a valid 0 would count as missing.
  if constexpr (std::is_constructible_v<bool, const T&> && !std::is_arithmetic_v<T>)
    return static_cast<bool>(value);
  else
    return true;  // This type can't be absent.
}
inline bool ValidateString(std::string_view text) { return !isBlank(text); }
template <std::ranges::range T>
bool ValidateEnumerable(const T& sequence) {
  // An empty sequence passes, so NotEmptyEnumerable has to be given as well where one is wrong.
  return std::ranges::all_of(sequence, [](const auto& element) { return Validate(element); });
}
template <std::ranges::range T>
bool ValidateEnumerableNonEmpty(const T& sequence) {
  return std::ranges::begin(sequence) != std::ranges::end(sequence);
}

template <class T>
struct MarkedField {
  // Refers to the caller's field, so a MarkedField must not outlive it.
  const T& value;
  std::initializer_list<FieldMarker> markers;

  bool HasAttribute(FieldMarker marker) const { return std::ranges::find(markers, marker) != markers.end(); }
  bool IsValid() const {
    return std::ranges::all_of(markers, [this](FieldMarker marker) { return Passes(marker); });
  }

 private:
  // A marker that doesn't fit the field's type always fails.
  bool Passes(FieldMarker marker) const {
    if (marker == FieldMarker::NotNull) return Validate(value);
    // A string is also a range. Testing for text first means that the markers for sequences fail
    // on it.
    if constexpr (std::is_convertible_v<const T&, std::string_view>) {
      if (marker == FieldMarker::NotEmptyString) return ValidateString(value);
    } else if constexpr (std::ranges::range<const T>) {
      if (marker == FieldMarker::NoNullElements) return ValidateEnumerable(value);
      if (marker == FieldMarker::NotEmptyEnumerable) return ValidateEnumerableNonEmpty(value);
    }
    return false;
  }
};
template <class T>
MarkedField(const T&, std::initializer_list<FieldMarker>) -> MarkedField<T>;

template <class... T>
bool ValidateObjectFields(const MarkedField<T>&... fields) {
  // Stops at the first invalid field. Without fields the result is true.
  return (fields.IsValid() && ...);
}

}  // namespace Tessarin::ValidationUtils

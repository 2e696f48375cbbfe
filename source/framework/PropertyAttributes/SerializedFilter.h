#pragma once
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"

namespace Aldoran::PropertyAttributes {

enum class ComparatorType : std::int32_t {
  IsEqualTo,
  IsNotEqualTo,
  IsLowerThan,
  IsLowerOrEqualTo,
  IsGreaterOrEqualTo,
  IsGreaterThan,
  IsIn,
  IsNotIn,
};

// An authored condition on a value that is known only at run time, such as the memory of the device:
//
//   {"IsEnabled": true, "Comparator": "IsLowerThan", "Value": 4000}
//   {"IsEnabled": true, "Comparator": "IsIn", "Values": ["Adreno 610", "Adreno 612"]}
//
// T is a number, a bool, a Text or an enumeration.
template <class T>
struct SerializedFilter {
  bool IsEnabled = false;
  ComparatorType Comparator = ComparatorType::IsEqualTo;
  T Value{};
  List<T> Values;  // Used by IsIn and IsNotIn.

  bool Validate(const T& value, bool valueIfDisabled) const;
};

using SerializedIntFilter = SerializedFilter<std::int32_t>;
using SerializedFloatFilter = SerializedFilter<float>;
using SerializedBoolFilter = SerializedFilter<bool>;
using SerializedStringFilter = SerializedFilter<Text>;

// Sorts as a dictionary does: upper and lower case matter only between texts that are otherwise equal.
bool IsLower(const Text& a, const Text& b);
template <class T>
bool IsLower(const T& a, const T& b) {
  return a < b;
}

template <class T>
bool SerializedFilter<T>::Validate(const T& value, bool valueIfDisabled) const {
  if (!IsEnabled) return valueIfDisabled;
  switch (Comparator) {
    case ComparatorType::IsEqualTo: return value == Value;
    case ComparatorType::IsNotEqualTo: return value != Value;
    case ComparatorType::IsLowerThan: return IsLower(value, Value);
    case ComparatorType::IsLowerOrEqualTo: return !IsLower(Value, value);
    case ComparatorType::IsGreaterOrEqualTo: return !IsLower(value, Value);
    case ComparatorType::IsGreaterThan: return IsLower(Value, value);
    case ComparatorType::IsIn: return std::ranges::count(Values, value) > 0;
    case ComparatorType::IsNotIn: return std::ranges::count(Values, value) == 0;
  }
  return false;
}

}  // namespace Aldoran::PropertyAttributes

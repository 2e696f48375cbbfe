#pragma once
#include <concepts>
#include <map>
#include <optional>
#include <typeindex>

namespace Aldoran {

namespace DependencyResolution {

// A value for a class where it is asked for as a certain type. It says nothing about the classes derived from
// it, nor about the same class asked for as another type.
template <class Value>
class DerivedTypeAttribute {
 public:
  DerivedTypeAttribute() = default;
  explicit DerivedTypeAttribute(Value defaultValue) : _defaultValue(std::move(defaultValue)) {}

  const Value& GetDefaultValue() const { return _defaultValue; }

  template <class Type, std::derived_from<Type> Implementation>
  void Set(Value value) {
    _values[{typeid(Type), typeid(Implementation)}] = value;
  }

  std::optional<Value> TryGet(const std::type_info& type, const std::type_info& implementation) const {
    const auto found = _values.find({type, implementation});
    return found == _values.end() ? std::nullopt : std::optional(found->second);
  }
  template <class Type, std::derived_from<Type> Implementation>
  std::optional<Value> TryGet() const {
    return TryGet(typeid(Type), typeid(Implementation));
  }

  Value GetOrDefault(const std::type_info& type, const std::type_info& implementation) const {
    return TryGet(type, implementation).value_or(_defaultValue);
  }
  template <class Type, std::derived_from<Type> Implementation>
  Value GetOrDefault() const {
    return GetOrDefault(typeid(Type), typeid(Implementation));
  }

 private:
  std::map<std::pair<std::type_index, std::type_index>, Value> _values;
  Value _defaultValue{};
};

// A value for a class, whichever type it is asked for as.
template <class Value>
class TypeAttribute {
 public:
  template <class Type>
  void Set(Value value) {
    _values[typeid(Type)] = value;
  }

  std::optional<Value> TryGet(const std::type_info& type) const {
    const auto found = _values.find(type);
    return found == _values.end() ? std::nullopt : std::optional(found->second);
  }
  Value GetOrDefault(const std::type_info& type) const { return TryGet(type).value_or(Value()); }

 private:
  std::map<std::type_index, Value> _values;
};

}  // namespace DependencyResolution

// With these the modules' installers steer which class a container creates for a type:
//
//   TypeAttributes::PriorityWeight.Set<INativeSharer, InvalidNativeSharer>(-1);
struct TypeAttributes {
  // The highest one is created.
  static inline DependencyResolution::DerivedTypeAttribute<int> PriorityWeight;
  static inline DependencyResolution::DerivedTypeAttribute<bool> Exclude;  // Never creates this class.
  // Nor this one while another one derives from it.
  static inline DependencyResolution::DerivedTypeAttribute<bool> ExcludeIfInherited;

  static void Reset() { PriorityWeight = {}, Exclude = {}, ExcludeIfInherited = {}; }
};

}  // namespace Aldoran

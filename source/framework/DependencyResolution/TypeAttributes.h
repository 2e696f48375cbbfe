#pragma once
#include <concepts>
#include <map>
#include <optional>
#include <typeindex>

namespace Aldoran {

namespace DependencyResolution {

// A value for a class when it is requested as a certain type. It doesn't apply to derived classes, nor to the
// same class requested as another type.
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

// A value for a class, whatever type it is requested as.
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

// The modules' installers set these values to choose which class a container creates for a type:
//
//   TypeAttributes::PriorityWeight.Set<INativeSharer, InvalidNativeSharer>(-1);
struct TypeAttributes {
  // The class with the highest weight is created.
  static inline DependencyResolution::DerivedTypeAttribute<int> PriorityWeight;
  // Containers never create this class.
  static inline DependencyResolution::DerivedTypeAttribute<bool> Exclude;
  // Containers don't create this class while another one derives from it.
  static inline DependencyResolution::DerivedTypeAttribute<bool> ExcludeIfInherited;

  static void Reset() { PriorityWeight = {}, Exclude = {}, ExcludeIfInherited = {}; }
};

}  // namespace Aldoran

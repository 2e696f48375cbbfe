#pragma once
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"
#include "engine/reflection/List.h"
#include "engine/trees/TreeVariables.h"

namespace engine {

class SceneObject;

// The part of a SharedValue that doesn't depend on its type.
class SharedValueBase {
 public:
  bool isBound() const { return variable_ != nullptr; }

 protected:
  friend class SharedValueType;
  Text name_;  // The variable's name; absent when the field is a constant.
  std::shared_ptr<TreeVariable> variable_;
};

// An authored field of a task that a file binds to a variable ("=Target") or sets to a constant (2.5). A
// constant belongs to this one task, which may change it. A field that the file leaves out keeps the constant
// of the struct. Without one it is unbound: it reads as T{}, and writing to it has no effect.
template <class T>
class SharedValue : public SharedValueBase {
 public:
  SharedValue() = default;
  SharedValue(T constant) { variable_ = std::make_shared<TreeVariableOf<T>>(std::move(constant)); }

  T* find() const { return isBound() ? &static_cast<TreeVariableOf<T>&>(*variable_).value : nullptr; }
  const T& get() const {
    static const T unbound{};
    const T* value = find();
    return value ? *value : unbound;
  }
  void set(T value) {
    if (isBound()) *find() = std::move(value);
  }
};

using SharedObject = SharedValue<Ref<SceneObject>>;
using SharedObjects = SharedValue<List<Ref<SceneObject>>>;
using SharedBool = SharedValue<bool>;
using SharedInt = SharedValue<int>;
using SharedFloat = SharedValue<float>;
using SharedText = SharedValue<Text>;
using SharedVec2 = SharedValue<Vec2>;
using SharedVec3 = SharedValue<Vec3>;
using SharedVec2s = SharedValue<List<Vec2>>;

// ---- How files and copies handle such a field.

// The context of a copy that binds the fields to the variables of a new instance.
struct VariableBinder : reflect::Context {
  explicit VariableBinder(TreeVariables& table) : variables(table) {}
  TreeVariables& variables;
};

class SharedValueType final : public reflect::CustomType {
 public:
  constexpr explicit SharedValueType(const std::type_info& type) : type_(type) {}
  void read(void* value, const Json& from, reflect::Context* context) const override;
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context* context) const override;

 private:
  std::shared_ptr<TreeVariable> variableFor(const Text& name, const TreeVariables& own) const;

  const std::type_info& type_;
};

template <class T>
inline constexpr SharedValueType sharedValueType{typeid(T)};
template <class T>
constexpr reflect::Type describe(reflect::Tag<SharedValue<T>>) {
  return reflect::customType<SharedValue<T>>(sharedValueType<T>);
}

}  // namespace engine

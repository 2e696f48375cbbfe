#pragma once
#include "engine/reflection/Text.h"

namespace engine {

// A value that the tasks of a tree share. Tasks use it through a SharedValue field, other code through a
// table.
class TreeVariable {
 public:
  virtual ~TreeVariable() = default;
  virtual const std::type_info& type() const = 0;
  virtual std::shared_ptr<TreeVariable> copy() const = 0;
  virtual void assign(const TreeVariable& other) = 0;  // The other variable has the same type.
};

template <class T>
class TreeVariableOf final : public TreeVariable {
 public:
  explicit TreeVariableOf(T first = {}) : value(std::move(first)) {}
  const std::type_info& type() const override { return typeid(T); }
  std::shared_ptr<TreeVariable> copy() const override { return std::make_shared<TreeVariableOf>(value); }
  void assign(const TreeVariable& other) override { value = static_cast<const TreeVariableOf&>(other).value; }

  T value;
};

// The variables of one copy of a tree, by name. Files declare them with one of these kinds: Object, Objects,
// Bool, Int, Float, Text, Vec2, Vec3, Vec2s. In C++ these are Ref<SceneObject>, List<Ref<SceneObject>>, bool,
// int, float, Text, Vec2, Vec3, List<Vec2>.
class TreeVariables {
 public:
  struct Entry {
    Text name;  // Absent for a constant of a task's field.
    std::shared_ptr<TreeVariable> variable;
  };

  // Returns null when there is no variable with this name and type.
  template <class T>
  T* find(std::string_view name) {
    const auto variable = named(name);
    return variable && variable->type() == typeid(T) ? &static_cast<TreeVariableOf<T>&>(*variable).value
                                                     : nullptr;
  }
  // Returns false, and does nothing, when there is no variable with this name and type, because no task would
  // read it.
  template <class T>
  bool set(std::string_view name, T value) {
    T* found = find<T>(name);
    if (found) *found = std::move(value);
    return found != nullptr;
  }

  std::shared_ptr<TreeVariable> named(std::string_view name) const;
  std::span<const Entry> entries() const { return entries_; }
  void add(Entry entry) { entries_.push_back(std::move(entry)); }

  // The variables that all trees share; see GlobalTreeVariable. They get their initial values back when the
  // loop shuts down.
  static TreeVariables& globals();
  static void addGlobal(std::string_view name, std::shared_ptr<TreeVariable> variable);

 private:
  std::vector<Entry> entries_;
};

// A variable of any type that every tree can use. It is a constant of the program, so that files can be
// checked against it while they are loaded:
//
//   const GlobalTreeVariable<Ref<SceneObject>> heroObject("HeroGameObject");
//   heroObject.value() = &hero;
template <class T>
class GlobalTreeVariable {
 public:
  explicit GlobalTreeVariable(std::string_view name) { TreeVariables::addGlobal(name, variable_); }
  T& value() const { return variable_->value; }

 private:
  std::shared_ptr<TreeVariableOf<T>> variable_ = std::make_shared<TreeVariableOf<T>>();
};

}  // namespace engine

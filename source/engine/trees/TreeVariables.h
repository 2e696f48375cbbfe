#pragma once
#include "engine/reflection/Text.h"

namespace engine {

// A value that the tasks of a tree share. Tasks reach it through a SharedValue field, other code through a table.
class TreeVariable {
 public:
  virtual ~TreeVariable() = default;
  virtual const std::type_info& type() const = 0;
  virtual std::shared_ptr<TreeVariable> copy() const = 0;
  virtual void assign(const TreeVariable& other) = 0;  // The other one has the same type.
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

// The variables of one copy of a tree, by name. A file's kinds Object, Objects, Bool, Int, Float, Text, Vec2, Vec3 and
// Vec2s are Ref<SceneObject>, List<Ref<SceneObject>>, bool, int, float, Text, Vec2, Vec3 and List<Vec2> here.
class TreeVariables {
 public:
  struct Entry {
    Text name;  // Absent for the constant of a task's field.
    std::shared_ptr<TreeVariable> variable;
  };

  // Null when there is no variable of this name and type.
  template <class T>
  T* find(std::string_view name) {
    const auto variable = named(name);
    return variable && variable->type() == typeid(T) ? &static_cast<TreeVariableOf<T>&>(*variable).value
                                                     : nullptr;
  }
  // False, and nothing happens, when there is no variable of this name and type: no task would read it.
  template <class T>
  bool set(std::string_view name, T value) {
    T* found = find<T>(name);
    if (found) *found = std::move(value);
    return found != nullptr;
  }

  std::shared_ptr<TreeVariable> named(std::string_view name) const;
  std::span<const Entry> entries() const { return entries_; }
  void add(Entry entry) { entries_.push_back(std::move(entry)); }

  // Those that all trees share; GlobalTreeVariable makes them. They get their first values back when the loop shuts down.
  static TreeVariables& globals();
  static void addGlobal(std::string_view name, std::shared_ptr<TreeVariable> variable);

 private:
  std::vector<Entry> entries_;
};

// A variable of any type that every tree can bind a field to. It is a constant of the program, so that files can be
// checked against it while they load:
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

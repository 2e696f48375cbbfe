#pragma once
#include "engine/reflection/Custom.h"
#include "engine/reflection/Registry.h"

// Objects that files name by their classes, such as the tasks of behaviour trees and the steps of scripts.
namespace reflect {

// Either a name alone, "CloseDoor", or an object whose first member has that name: {"OpenDoor": "Cellar",
// "seconds": 2}
struct NamedNode {
  explicit NamedNode(const engine::Json& json);

  engine::Text name;
  engine::Json content;  // The value of the first member; null for a name alone.
  engine::Map<engine::Json> rest{engine::noItems};
};

// The classes among which a name is looked up, so that a task may have the same name as a component.
struct Family {
  const std::type_info& base;
  std::string_view kind;  // "task", for errors.
  // The part of the class name that files leave out: with "Task", "Wait" means the class WaitTask.
  std::string_view ending;

  const ClassInfo& find(const engine::Text& name) const;
};

// Returns the first field that the class adds to those of its bases.
const std::string& mainFieldOf(const ClassInfo& type);

void fillNamed(const ClassInfo& type, void* object, const NamedNode& node, Context* context);

// Reads an object whose first member holds the first authored field of the class, and whose other members are
// fields with their names. {"OpenDoor": null, "seconds": 2} leaves the first field at its default.
template <class T>
std::unique_ptr<T> makeNamed(const Family& family, const engine::Json& json, Context* context) {
  const NamedNode node(json);
  const ClassInfo& type = family.find(node.name);
  auto made = create<T>(type);
  fillNamed(type, dynamic_cast<void*>(made.get()), node, context);
  return made;
}

// An authored field that holds an object of a class derived from T, or null. T::family says how files name
// the classes. Copies share the object, which never changes.
template <class T>
class Embedded {
 public:
  Embedded() = default;
  Embedded(std::shared_ptr<const T> object) : object_(std::move(object)) {}

  const T* get() const { return object_.get(); }
  const T* operator->() const { return object_.get(); }
  const T& operator*() const { return *object_; }
  explicit operator bool() const { return object_ != nullptr; }

 private:
  std::shared_ptr<const T> object_;
};

template <class T>
struct EmbeddedType final : CustomType {
  void read(void* value, const engine::Json& from, Context* context) const override {
    *static_cast<Embedded<T>*>(value) = std::shared_ptr<const T>(makeNamed<T>(T::family, from, context));
  }
  engine::Json write(const void*, Context*) const override { return nullptr; }
  void copy(void* to, const void* from, Context*) const override {
    *static_cast<Embedded<T>*>(to) = *static_cast<const Embedded<T>*>(from);
  }
};
template <class T>
inline constexpr EmbeddedType<T> embeddedType;
template <class T>
constexpr Type describe(Tag<Embedded<T>>) {
  return customType<Embedded<T>>(embeddedType<T>);
}

}  // namespace reflect

#pragma once
#include "engine/reflection/Custom.h"
#include "engine/reflection/Registry.h"

// Objects that files spell by the names of their classes: the tasks of behaviour trees, the steps of scripts.
namespace reflect {

// "CloseDoor", or an object whose first member has that name: {"OpenDoor": "Cellar", "seconds": 2}
struct NamedNode {
  explicit NamedNode(const engine::Json& json);

  engine::Text name;
  engine::Json content;  // What the first member holds; null for a name alone.
  engine::Map<engine::Json> rest{engine::noItems};
};

// Which classes a name is looked up among, so that a task may have the name of a component.
struct Family {
  const std::type_info& base;
  std::string_view kind;    // "task", for errors.
  std::string_view ending;  // Names leave it out: "Wait" is the class WaitTask when this is "Task".

  const ClassInfo& find(const engine::Text& name) const;
};

// The first field that the class adds to those of its bases.
const std::string& mainFieldOf(const ClassInfo& type);

void fillNamed(const ClassInfo& type, void* object, const NamedNode& node, Context* context);

// The first member holds the first authored field of the class, the other members are fields by their names.
// {"OpenDoor": null, "seconds": 2} leaves the first one at its default.
template <class T>
std::unique_ptr<T> makeNamed(const Family& family, const engine::Json& json, Context* context) {
  const NamedNode node(json);
  const ClassInfo& type = family.find(node.name);
  auto made = create<T>(type);
  fillNamed(type, dynamic_cast<void*>(made.get()), node, context);
  return made;
}

// An authored field that holds an object of some class derived from T, or none. T::family says how files spell it.
// Copies share the object, which never changes.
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

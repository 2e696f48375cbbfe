#pragma once
#include "engine/core/Ref.h"
#include "engine/reflection/Custom.h"

// Support for authored fields of the type Ref<T>. A file writes them as texts such as "@sounds/Thunder" or
// "#Door/Hinge".
namespace reflect {

// The context for reading such fields.
class ReferenceReader : public virtual Context {
 public:
  // Passes the objects that the text can mean to `take`, one after the other, until it accepts one; it
  // accepts an object of the given type. Throws an engine::Error when it accepts none.
  using Take = std::function<bool(engine::Tracked&)>;
  virtual void find(std::string_view text, const std::type_info& type, const Take& take) = 0;
};

// The context for copying such fields. Without it, a copy refers to the same objects as the original.
class ReferenceCopier : public virtual Context {
 public:
  // Returns null when the object wasn't copied.
  virtual engine::Tracked* copyOf(const engine::Tracked& object) = 0;
};

template <class T>
class ReferenceType final : public CustomType {
 public:
  void read(void* value, const engine::Json& from, Context* context) const override {
    auto* reader = dynamic_cast<ReferenceReader*>(context);
    if (!reader) throw engine::StateError("nobody here knows what references name");
    reader->find(from.text(), typeid(T), [&](engine::Tracked& object) {
      auto* found = dynamic_cast<T*>(&object);
      if (found) *static_cast<engine::Ref<T>*>(value) = found;
      return found != nullptr;
    });
  }
  engine::Json write(const void*, Context*) const override {
    // References are only authored by hand, never written.
    return nullptr;
  }
  void copy(void* to, const void* from, Context* context) const override {
    auto& copy = *static_cast<engine::Ref<T>*>(to);
    copy = *static_cast<const engine::Ref<T>*>(from);
    auto* copier = dynamic_cast<ReferenceCopier*>(context);
    if (!copier || !copy) return;
    if (auto* copied = copier->copyOf(dynamic_cast<const engine::Tracked&>(*copy)))
      copy = dynamic_cast<T*>(copied);
  }
};
template <class T>
inline constexpr ReferenceType<T> referenceType;

}  // namespace reflect

namespace engine {

template <class T>
constexpr reflect::Type describe(reflect::Tag<Ref<T>>) {
  return reflect::customType<Ref<T>>(reflect::referenceType<T>);
}

}  // namespace engine

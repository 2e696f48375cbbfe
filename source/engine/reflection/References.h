#pragma once
#include "engine/core/Ref.h"
#include "engine/reflection/Custom.h"

// Ref<T> among authored fields. A file spells it as a text, such as "@sounds/Thunder" or "#Door/Hinge".
namespace reflect {

// The context for reading such fields.
class ReferenceReader : public virtual Context {
 public:
  // Offers what the text names to `take`, one object after the other, until it accepts one, which is when
  // that is a `type`. Throws an engine::Error when it accepts none.
  using Take = std::function<bool(engine::Tracked&)>;
  virtual void find(std::string_view text, const std::type_info& type, const Take& take) = 0;
};

// The context for copying them. Without it a copy refers to what the original refers to.
class ReferenceCopier : public virtual Context {
 public:
  virtual engine::Tracked* copyOf(const engine::Tracked& object) = 0;  // Null when it wasn't copied.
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

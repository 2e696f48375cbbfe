#pragma once
#include "engine/reflection/References.h"
#include "engine/reflection/Registry.h"

// Classes and functions that are found at run time. One line in the class's .cpp makes it findable. It stands
// outside every namespace, names everything in full, and may name what is private:
//
//   template struct reflect::Class<Tessarin::Door, engine::Component, Tessarin::DoorFields, TypeOrder{3}>;
//   template struct reflect::Function<&Tessarin::Door::OnBoot, BootMethod{Step::Boot, 10}>;
//
// After the class come its base (whose authored fields belong to it too), the struct of authored fields that
// the class inherits privately, and markers: constants that say something about the class. reflect::None
// stands for a base or fields that it lacks.
//
//   for (auto* type : reflect::classesOf<IUsable>()) reflect::create<IUsable>(*type)->Use();
//   for (auto& [marker, function] : reflect::functionsWith<BootMethod>()) function.call();
namespace reflect {

struct None {};

template <class T, class Base = None, class Fields = None, auto... Markers>
struct Class {
  static Listed<ClassEntry> entry;

 private:
  template <auto Value>
  static constexpr auto valueOf = Value;

  // Returns how far inside a T its base To lies, even if the base is private.
  template <class To>
  static std::ptrdiff_t offsetOf() {
    constexpr std::uintptr_t somewhere = 0x10000;
    return static_cast<std::ptrdiff_t>(
        // NOLINTNEXTLINE(performance-no-int-to-ptr): nobody follows the pointer.
        reinterpret_cast<std::uintptr_t>((To*)reinterpret_cast<T*>(somewhere)) - somewhere);
  }

  static ClassEntry make() {
    ClassEntry made{.type = typeid(T), .baseType = typeid(Base)};
    if constexpr (!std::is_same_v<Base, None>) {
      static_assert(
          requires(Base* base) { static_cast<T*>(base); }, "the base must be a public one, not virtual");
      made.baseOffset = offsetOf<Base>();
    }
    if constexpr (!std::is_same_v<Fields, None>)
      made.fields = {&typeOf<Fields>(), &engine::opsOf<Fields>, offsetOf<Fields>()};
    if constexpr (std::is_default_constructible_v<T>) made.create = []() -> void* { return new T(); };
    if constexpr (sizeof...(Markers) > 0) {
      static const Marker markers[] = {{&typeid(Markers), &valueOf<Markers>}...};
      made.markers = markers;
    }
    return made;
  }
};
template <class T, class Base, class Fields, auto... Markers>
Listed<ClassEntry> Class<T, Base, Fields, Markers...>::entry{make()};

template <void (*F)(), auto Value>
struct Function {
  static Listed<FunctionEntry> entry;

 private:
  static constexpr auto marker = Value;
};
template <void (*F)(), auto Value>
Listed<FunctionEntry> Function<F, Value>::entry{{textOf<F>(), {&typeid(Value), &marker}, F}};

}  // namespace reflect

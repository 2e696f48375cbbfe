#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

// Makes functions of components callable by name from authored data: from the bindings of buttons and the
// events of clips. One line in the class's .cpp, outside every namespace, is enough, also for derived
// classes:
//
//   template struct engine::Callable<&Tessarin::InformationPopup::ClosePopup>;
//
// The function may be private. It takes no parameter, a number, a Text, or a Ref to some kind of asset. Its
// return value is ignored.
namespace engine {

struct CallArguments {
  Ref<Asset> object;
  std::int32_t number = 0;
  float value = 0;  // For a float parameter.
  Text text;
};

// The content of such a line.
struct CallableFunction {
  const char* compilerText;  // The compiler's own spelling, which contains the function's name.
  bool (*belongsTo)(const Component&);
  void (*call)(Component&, const CallArguments&);

  // Returns null when there is none.
  static const CallableFunction* find(const Component& component, std::string_view name);

  // These two look at all components of the object that have a function of this name.
  static bool isOn(const SceneObject& object, std::string_view name);
  static void callOn(const SceneObject& object, std::string_view name, const CallArguments& arguments);
};

// A call that a designer has set up: {"target": "#Popup:InformationPopup", "function": "ClosePopup"}.
struct Binding {
  Ref<Component> target;
  Text function;

  void check() const;  // Throws NotFoundError when there is no such target or function.
  void call() const;   // Does nothing when the target is gone.
};

template <auto Method>
struct Callable {
  static reflect::Listed<CallableFunction> entry;

 private:
  template <class Parameter>
  static Parameter argument(const CallArguments& given) {
    if constexpr (std::is_integral_v<Parameter>)
      return given.number;
    else if constexpr (std::is_floating_point_v<Parameter>)
      return given.value;
    else if constexpr (std::is_same_v<Parameter, Text>)
      return given.text;
    else
      return dynamic_cast<decltype(Parameter().get())>(given.object.get());
  }

  template <class T, class Result, class... P>
  static CallableFunction make(Result (T::*)(P...)) {
    return {reflect::textOf<Method>(),
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
            [](Component& component, [[maybe_unused]] const CallArguments& given) {
              (dynamic_cast<T&>(component).*Method)(argument<std::remove_cvref_t<P>>(given)...);
            }};
  }
  template <class T, class Result, class... P>
  static CallableFunction make(Result (T::*)(P...) const) {
    return make(static_cast<Result (T::*)(P...)>(nullptr));
  }
};
template <auto Method>
reflect::Listed<CallableFunction> Callable<Method>::entry{make(Method)};

}  // namespace engine

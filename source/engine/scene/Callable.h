#pragma once
#include "engine/scene/Component.h"

namespace engine {

// A call that a designer has set up: {"target": "#Popup:InformationPopup", "function": "ClosePopup"}.
//
// The function takes no arguments. One line in its class's .cpp, outside every namespace, lets authored data name
// it, also for derived classes:
//
//   template struct engine::Callable<&Tessarin::InformationPopup::ClosePopup>;
struct Binding {
  Ref<Component> target;
  Text function;
};

template <auto Method>
struct Callable {};

}  // namespace engine

#pragma once
#include "engine/reflection/Type.h"

namespace DataModels {
using namespace engine;

// A text with which one record names another one, a T. Usually it is the key in a table of GameContent. An
// empty text means none. It is used like any text:
//
//   Id<EffectList> effectsArrayId;
//   if (auto* effects = content.Effects.find(ability.effectsArrayId)) …
template <class T>
struct Id : Text {
  using Text::Text;
};

template <class T>
constexpr reflect::Type describe(reflect::Tag<Id<T>>) {
  return reflect::plainType<Id<T>>(reflect::Kind::Text);
}

}  // namespace DataModels

namespace Tessarin {
using namespace DataModels;
}

#pragma once
#include "engine/reflection/Type.h"

namespace Aldoran::UserExperience {

// The texts by which statements and conditions name things. They are used like any text; by their types a test finds
// all that the game's sequences name, and looks it up.
template <class T>
struct IdOf : Text {
  using Text::Text;
};
using SequenceId = IdOf<class Sequence>;
using EventId = IdOf<class EventDirector>;
using ElementId = IdOf<class UXInterfaceElement>;
using ElementTag = IdOf<struct UXInterfaceElementFields>;

template <class T>
constexpr reflect::Type describe(reflect::Tag<IdOf<T>>) {
  return reflect::plainType<IdOf<T>>(reflect::Kind::Text);
}

}  // namespace Aldoran::UserExperience

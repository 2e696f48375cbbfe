#pragma once
#include "engine/reflection/Type.h"

namespace Aldoran::UserExperience {

// The texts with which statements and conditions name things. They are used like any text. Their types allow
// a test to collect all names in the game's sequences and to look them up.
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

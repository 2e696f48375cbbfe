#pragma once
#include "engine/core/Error.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/UI/UIDirector.h"

// Functions with which statements find elements of the interface and their components.
namespace Tessarin {

using Aldoran::UserExperience::ElementId;
using Aldoran::UserExperience::EventId;
using Aldoran::UserExperience::SequenceId;
using Aldoran::UserExperience::UXInterfaceElement;

// Waits until there is an element with this id. If there never is one, it waits for ever.
template <std::derived_from<UXInterfaceElement> T = UXInterfaceElement>
Task<Ref<T>> WaitForElement(Ref<Aldoran::UserExperience::SequencePlayer> sequencePlayer, Text id) {
  while (true) {
    if (T* element = sequencePlayer->GetUIDirector().GetById<T>(id)) co_return element;
    co_await sequencePlayer->NextFrame();
  }
}

template <std::derived_from<UXInterfaceElement> T = UXInterfaceElement>
T& GetElement(const Aldoran::UserExperience::SequencePlayer& sequencePlayer, const Text& id) {
  if (T* element = sequencePlayer.GetUIDirector().GetById<T>(id)) return *element;
  throw NotFoundError("no element of the interface is called \"" + id + "\"");
}

// Waits until the object raises its event or is destroyed.
template <class T>
Task<> WaitForEventOf(Ref<Aldoran::UserExperience::SequencePlayer> sequencePlayer, Ref<T> object,
                      Event<T&> T::* event) {
  struct Listener : Tracked {
    bool hasHeard = false;
  } listener;
  ((*object).*event).add(&listener, [&listener](T&) { listener.hasHeard = true; });
  while (object && !listener.hasHeard) co_await sequencePlayer->NextFrame();
}

}  // namespace Tessarin

/*
 * When a spawned element is created, it searches the objects above it for a wave spawn and takes
 * that object's name as its track id.
 */
#include "Game/Missions/Room/ScriptedSequenceElement.h"

#include "Game/Missions/Encounters/WaveSpawn.h"

template struct reflect::Class<Tessarin::ScriptedSequenceElement, Tessarin::BridgedComponent,
                               Tessarin::ScriptedSequenceElementFields>;
template struct reflect::Class<Tessarin::ScriptedSequenceSpawnedElement, Tessarin::ScriptedSequenceElement>;

namespace Tessarin {

void ScriptedSequenceSpawnedElement::onCreated() {
  ScriptedSequenceElement::onCreated();
  // Without a wave spawn, the id from the field stays.
  if (const auto* spawn = object().findAbove<WaveSpawn>()) SetTrackId(spawn->object().name());
}

}  // namespace Tessarin

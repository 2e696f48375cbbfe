#include "Game/Missions/Room/ScriptedSequenceElement.h"

template struct reflect::Class<Tessarin::ScriptedSequenceElement, Tessarin::BridgedComponent,
                               Tessarin::ScriptedSequenceElementFields>;
template struct reflect::Class<Tessarin::ScriptedSequenceSpawnedElement, Tessarin::ScriptedSequenceElement>;

namespace Tessarin {

void ScriptedSequenceSpawnedElement::onCreated() {
  ScriptedSequenceElement::onCreated();
  // Open place: the name of the nearest WaveSpawn at or above it becomes the track id.
}

}  // namespace Tessarin

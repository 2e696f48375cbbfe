#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

struct ScriptedSequenceElementFields {
  Text _trackId;
};

// Gives an object of a room the name by which scripted sequences find it.
class ScriptedSequenceElement : public BridgedComponent, ScriptedSequenceElementFields {
 public:
  const Text& GetTrackId() const { return _trackId; }
  void SetTrackId(Text newId) { _trackId = std::move(newId); }
};

// For the template of a mob: it takes the name of the wave spawn that places it.
class ScriptedSequenceSpawnedElement : public ScriptedSequenceElement {
 protected:
  void onCreated() override;
};

}  // namespace Tessarin

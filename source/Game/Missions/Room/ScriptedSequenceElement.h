#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

struct ScriptedSequenceElementFields {
  Text _trackId;
};

// Gives an object of a room the id by which scripted sequences refer to it.
class ScriptedSequenceElement : public BridgedComponent, ScriptedSequenceElementFields {
 public:
  const Text& GetTrackId() const { return _trackId; }
  void SetTrackId(Text newId) { _trackId = std::move(newId); }
};

// For the template of a mob. It gets the id from the wave spawn that creates it.
class ScriptedSequenceSpawnedElement : public ScriptedSequenceElement {
 protected:
  void onCreated() override;
};

}  // namespace Tessarin

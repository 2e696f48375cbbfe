#pragma once
#include <typeindex>

#include "framework/IDisposable.h"

namespace Tessarin {

// The player's way through the tutorial, one for each session. Whoever is given none acts as if the player had
// nothing left to learn.
class IFTUEController : public IDisposable {
 public:
  virtual bool IsLastMainFTUESequenceCompleted() const = 0;
  virtual bool IsSquadMissionLockSequenceCompleted() const = 0;
  virtual bool IsWaveEventLockSequenceCompleted() const = 0;
  // Whether a sequence is guiding the player right now.
  virtual bool IsAnyFTUEFlowSequencePlaying() const = 0;

  virtual void SetSaveEnabled(bool isEnabled) = 0;  // Whether the player's progress is sent to the backend.

  // What the sequences work with, one of each type.
  virtual void RegisterDependency(std::type_index type, Ref<Tracked> dependency) = 0;
  virtual void UnregisterDependency(std::type_index type) = 0;
};

}  // namespace Tessarin

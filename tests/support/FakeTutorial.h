#pragma once
#include "Data/Tutorial/IFTUEController.h"

namespace Tessarin {

// A tutorial that is over, until a test says otherwise.
struct FakeTutorial final : Service, IFTUEController {
  bool isFinished = true;
  bool knowsSquadMissions = true;
  bool knowsWaveEvents = true;
  bool isPlaying = false;

  bool isSaveEnabled = false;
  std::map<std::type_index, Ref<Tracked>> dependencies;

  bool IsLastMainFTUESequenceCompleted() const override { return isFinished; }
  bool IsSquadMissionLockSequenceCompleted() const override { return knowsSquadMissions; }
  bool IsWaveEventLockSequenceCompleted() const override { return knowsWaveEvents; }
  bool IsAnyFTUEFlowSequencePlaying() const override { return isPlaying; }
  void SetSaveEnabled(bool isEnabled) override { isSaveEnabled = isEnabled; }
  void RegisterDependency(std::type_index type, Ref<Tracked> dependency) override {
    dependencies[type] = std::move(dependency);
  }
  void UnregisterDependency(std::type_index type) override { dependencies.erase(type); }
  void Dispose() override {}
};

}  // namespace Tessarin

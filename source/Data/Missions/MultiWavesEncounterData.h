#pragma once

namespace Tessarin {

enum class EncounterStatus { Initialized, Started, Completed };

// The progress of an encounter with several waves.
struct MultiWavesEncounterData {
  std::int32_t CurrentWave = 0;  // Counted from 1.
  std::int32_t TotalWaves = 0;
  EncounterStatus Status = EncounterStatus::Initialized;
};

}  // namespace Tessarin

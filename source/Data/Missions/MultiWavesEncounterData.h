#pragma once

namespace Tessarin {

enum class EncounterStatus { Initialized, Started, Completed };

// How far an encounter of several waves is.
struct MultiWavesEncounterData {
  std::int32_t CurrentWave = 0;  // Counts from 1.
  std::int32_t TotalWaves = 0;
  EncounterStatus Status = EncounterStatus::Initialized;
};

}  // namespace Tessarin

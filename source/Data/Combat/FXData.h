#pragma once
#include "Data/Combat/CameraShakeTemplate.h"
#include "Data/Combat/PlayBarkData.h"
#include "Data/Combat/VFXPlayerData.h"

namespace Tessarin {

enum class FXBarkMode { Ignore, PlayBark, StopBark };

// Everything that an effect shows, plays and says.
struct FXData {
  bool IsFXOrphan = false;  // The effect has no parent, so it continues when a projectile ends.
  bool ShouldSpawnOnGround = false;
  Text SoundEventToTrigger;
  AssetReference VFXToTrigger;
  Ref<VFXPlayerData> VFXPlayerDataToTrigger;  // Plays on a part of the character's body.
  Ref<CameraShakeTemplate> CameraShake;
  AssetReference InteractiveObjectPrefab;
  FXBarkMode BarkMode = FXBarkMode::Ignore;
  Tessarin::PlayBarkData PlayBarkData;
};

}  // namespace Tessarin

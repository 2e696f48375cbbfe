#pragma once
#include "Data/Combat/CameraShakeTemplate.h"
#include "Data/Combat/PlayBarkData.h"
#include "Data/Combat/VFXPlayerData.h"

namespace Tessarin {

enum class FXBarkMode { Ignore, PlayBark, StopBark };

// All that happens for one effect: what is seen, heard and said.
struct FXData {
  bool IsFXOrphan = false;  // Without a parent, so that it goes on when a projectile ends.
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

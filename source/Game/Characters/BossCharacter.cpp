/*
 * Gives a boss a lower limit for its health and the power-ups it gains from loop to loop. The
 * limit needs both the loaded character data and the fight's definition, so it is worked out
 * whenever one of them arrives. Each spawn restores the innate effects and applies power-ups.
 * After a completed loop it also renews the limit and starts the boss at exactly that health.
 */
#include "Game/Characters/BossCharacter.h"

#include "Data/Missions/BossLoopDraws.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Missions/CharactersController.h"
#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::BossCharacter, Tessarin::AICharacter>;

namespace Tessarin {

void BossCharacter::LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                                      const CharacterSurroundings& surroundings,
                                      std::span<const AnimationClipSelector> spawningClips) {
  AICharacter::LoadCharacterData(loadingParameters, surroundings, spawningClips);
  SetLowestReachableHealth();
}

bool BossCharacter::TrySetBossFightData(const BossFight* bossFightData) {
  _bossFightData = bossFightData;
  SetLowestReachableHealth();
  return true;
}

void BossCharacter::SetLowestReachableHealth() {
  if (!GetCharacterData() || !_bossFightData) return;
  // With a percentage of 30 the share is 0.3, so a maximum health of 1000 gives a limit of 300.
  const float share =
      static_cast<float>(_bossFightData->bossLowestHealthPercentage) * MathUtils::kPercentageToRatio;
  GetCharacterData()->LowestReachableHealth = roundToInt(GetMaxHealth() * clamp01(share));
}

bool BossCharacter::IsPowerUpApplicable(const PowerUp& powerUp) const {
  return DrawPowerUp(powerUp, PowerUpLevel);
}

void BossCharacter::ApplyPowerUpEffects() {
  if (!_bossFightData) return;
  for (const PowerUp& powerUp : _bossFightData->powerUps) {
    if (!IsPowerUpApplicable(powerUp)) continue;
    // Persistent effects are only listed here and applied after the loop, so a newly drawn one
    // already counts in this call, together with those of earlier calls.
    if (powerUp.isPersistent)
      _persistentPowerUpEffectArrayIds.emplace_back(powerUp.effectsArrayId);
    else
      ApplyEffectsArray(powerUp.effectsArrayId);
  }
  for (const Text& id : _persistentPowerUpEffectArrayIds) ApplyEffectsArray(id);
}

void BossCharacter::ApplyEffectsArray(std::string_view effectsArrayId) {
  GetCharactersController()->GetActionModeDataLoader().ApplyEffectsArrayId(
      effectsArrayId, *GetEffectsController(), GetCharacterData().get());
}

Task<> BossCharacter::SpawnAsync(std::optional<Vec3> position) {
  RestoreInnateEffects();
  ApplyPowerUpEffects();
  if (PowerUpLevel > 0) {
    // The power-ups may have changed the maximum health, so the limit must be renewed before it
    // becomes the starting health.
    SetLowestReachableHealth();
    ActionModeCharacterData& data = *GetCharacterData();
    data.SetCurrentHealth(static_cast<float>(data.LowestReachableHealth));
    NotifyHealthChanged(/*isInitializingHealth=*/false, {.TargetCharacterData = &data});
  }
  return AICharacter::SpawnAsync(position);
}

}  // namespace Tessarin

#pragma once
#include "Game/AI/AICharacter.h"

namespace DataModels {
struct BossFight;
struct PowerUp;
}  // namespace DataModels

namespace Tessarin {

// The boss of a boss fight. Its health can't fall below a limit. Between the fight's loops it is despawned,
// and it returns with more power-ups.
class BossCharacter : public AICharacter {
 public:
  int PowerUpLevel = 0;  // The number of completed loops. Set by the boss fight.

  // The definition belongs to the content, which outlives the mission. Always returns true.
  bool TrySetBossFightData(const BossFight* bossFightData);
  void SetLowestReachableHealth();
  void ApplyPowerUpEffects();
  // Draws a random number for a power-up with a probability.
  bool IsPowerUpApplicable(const PowerUp& powerUp) const;

  void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                         const CharacterSurroundings& surroundings,
                         std::span<const AnimationClipSelector> spawningClips) override;
  Task<> SpawnAsync(std::optional<Vec3> position) override;

 protected:
  bool IsCulledOffScreen() const override { return false; }
  bool HealsWhenDespawned() const override { return false; }

 private:
  void ApplyEffectsArray(std::string_view effectsArrayId);

  const BossFight* _bossFightData = nullptr;
  // A power-up that was granted twice is in the list twice.
  std::vector<Text> _persistentPowerUpEffectArrayIds;
};

}  // namespace Tessarin

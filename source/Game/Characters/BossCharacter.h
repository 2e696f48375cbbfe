#pragma once
#include "Game/AI/AICharacter.h"

namespace DataModels {
struct BossFight;
struct PowerUp;
}  // namespace DataModels

namespace Tessarin {

// The enemy that a boss fight is built around. Its health stops at a floor, and between the fight's loops it is
// despawned and comes back with more power-ups.
class BossCharacter : public AICharacter {
 public:
  int PowerUpLevel = 0;  // The number of completed loops; the boss fight sets it.

  // The definition belongs to the content, which outlives the mission. Always true.
  bool TrySetBossFightData(const BossFight* bossFightData);
  void SetLowestReachableHealth();
  void ApplyPowerUpEffects();
  bool IsPowerUpApplicable(const PowerUp& powerUp) const;  // Draws for a power-up that isn't certain.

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
  std::vector<Text> _persistentPowerUpEffectArrayIds;  // One that was granted twice stands here twice.
};

}  // namespace Tessarin

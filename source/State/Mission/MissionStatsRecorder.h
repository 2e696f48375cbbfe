#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/maths/Vec3.h"

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
class MissionHelper;

// Records statistics of the fight while it exists: how much damage each side deals, who is defeated, and how
// far the hero runs. It includes only characters that existed when it was created.
class MissionStatsRecorder final : public Tracked {
 public:
  explicit MissionStatsRecorder(MissionHelper& mission);

  void Update(float deltaTime);
  void RecordRemainingHealth();  // Call it when the fight is over.

 private:
  void HandleEffectApplied(const EffectDataPtr& effect, bool);
  void HandleCharacterKnockedOut(CharacterBase& character, const ActionModeCharacterData* attackerData);
  void RecordDamage(const ActionModeCharacterData* source, const ActionModeCharacterData& target,
                    float damage);
  void UpdateHeroTravelDistance(Vec3 heroPosition);

  MissionHelper& _mission;
  const Text& _heroId;
  Vec3 _previousHeroPosition;
  bool _isRecordingDistanceTravelled = false;
};

}  // namespace Tessarin

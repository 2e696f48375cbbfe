#pragma once
#include "Game/AI/AICharacter.h"
#include "Game/Combat/ActionModeCompanionData.h"

namespace Tessarin {

struct CompanionFields {
  std::optional<FXData> _onDespawnFX;
};

// A creature that the hero can summon. It is loaded at the start of the mission and hidden until then. While
// it is in the fight, it loses health over time. It is never knocked out: without health it leaves the screen
// and is despawned, and can then be summoned again.
class Companion : public AICharacter, CompanionFields {
 public:
  // Call it once, right after LoadCharacterData(). Throws NotFoundError if the content has no such companion.
  void Initialize(Ref<Camera> camera, int summonIndex, std::string_view companionDataId);
  const ActionModeCompanionData& GetCompanionData() const { return _companionData; }
  int GetSummonIndex() const { return _summonIndex; }  // The index of its slot.

  bool IsSpawned() const { return object().activeSelf(); }
  bool IsAlive() const override { return AICharacter::IsAlive() && IsSpawned(); }
  bool StaysValidTargetWhenKilled() const override { return true; }

  Task<> SpawnAsync(std::optional<Vec3> position) override;
  void Despawn() override;
  void Kill() override;  // Makes it leave the screen.
  void EvaluateSettingAttackerAsTarget(CharacterBase& attacker) override;

 protected:
  void HandleHealthModifyingEffectReceived(const EffectDataPtr& effect) override;
  bool StartsUnaware() const override { return false; }
  void onCreated() override;
  void onUpdate() override;

 private:
  ActionModeCompanionData _companionData;
  int _summonIndex = 0;
};

}  // namespace Tessarin

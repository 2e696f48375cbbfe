#pragma once
#include "Game/AI/AICharacter.h"
#include "Game/Combat/ActionModeCompanionData.h"

namespace Tessarin {

struct CompanionFields {
  std::optional<FXData> _onDespawnFX;
};

// A creature that the hero summons. It waits hidden from the start of the mission, and its health drains while it
// is out. It is never knocked out: without health it leaves the screen, is despawned, and can be summoned again.
class Companion : public AICharacter, CompanionFields {
 public:
  // Called once, right after LoadCharacterData. Throws NotFoundError when the content has no such companion.
  void Initialize(Ref<Camera> camera, int summonIndex, std::string_view companionDataId);
  const ActionModeCompanionData& GetCompanionData() const { return _companionData; }
  int GetSummonIndex() const { return _summonIndex; }  // The slot that it fills.

  bool IsSpawned() const { return object().activeSelf(); }
  bool IsAlive() const override { return AICharacter::IsAlive() && IsSpawned(); }
  bool StaysValidTargetWhenKilled() const override { return true; }

  Task<> SpawnAsync(std::optional<Vec3> position) override;
  void Despawn() override;
  void Kill() override;  // Sends it off the screen.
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

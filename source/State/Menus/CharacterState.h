#pragma once
#include "State/Menus/RosterStateBase.h"

namespace Tessarin {

class CharacterView;

// The screen of the heroes. The player unlocks them, and raises their levels and those of their equipment.
// The target's focus is the hero that is shown first.
class CharacterState final : public RosterStateBase {
 public:
  StateContext GetBackStateData() const override { return {ContextType::Character, ""}; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  RosterView* GetView() const override;

 private:
  void HandleLevelUpRequested(const Character& character, const CharacterSplinteredState& state,
                              const CostList& costs);
  void HandleUpgradeEquipmentRequested(const CharacterSplinteredState& state, const Text& equipmentId,
                                       const CostList& costs);
  void HandleCharacterUnlockRequested(const Character& character, const CharacterSplinteredState* state);
  void ConfirmUnlock(const Character& character, const Cost& cost);
  void TellWhatIsMissing(const CostList& price);
  void UnlockCharacter(const Text& characterId);
  Task<> DoUnlockCharacterAsync(Text characterId);

  Ref<CharacterView> _characterView;
};

}  // namespace Tessarin

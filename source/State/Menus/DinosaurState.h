#pragma once
#include "State/Menus/RosterStateBase.h"

namespace Tessarin {

class DinosaurView;

// The screen of the creatures. The target's focus is the one that is shown first.
class DinosaurState final : public RosterStateBase {
 public:
  // Every request for a creature uses this lock, so that they run one after the other.
  static inline const Aldoran::Network::Lock kCompanionLock{"CompanionLock"};

  StateContext GetBackStateData() const override { return {.Type = ContextType::Dinosaur, .Focus = ""}; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  RosterView* GetView() const override;
  void HandleGoingToShop() override;

 private:
  void ShowView();
  void HandleBuyCharacterRequested(const Character& character);
  Task<> UnlockAsync(Text characterId);
  void HandleLevelUpRequested(const Character& character, const CostList& costs);
  void HandleRankUpRequested(const Character& character, const CostList& costs);
  const CharacterSplinteredState* FindOwned(const Character& character) const;
  // Raises the creature's level or rank. The functions update the screen at the start and at the end.
  template <class TRequest>
  void Raise(const Character& character, const CostList& costs, std::int32_t CharacterServerData::* number,
             void (DinosaurView::*start)(const Character&),
             void (DinosaurView::*complete)(const Character&, bool));

  Ref<DinosaurView> _dinosaurView;
};

}  // namespace Tessarin

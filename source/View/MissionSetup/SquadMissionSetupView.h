#pragma once
#include "GameData/SquadMissions.h"
#include "View/MissionSetup/MissionSetupViewBase.h"

namespace DataModels {
struct ActionDefinition;
}

namespace Tessarin {

class CostWidget;
class InformationPopupTemplate;
struct InformationPopupData;

struct SquadMissionSetupViewFields {
  Ref<Label> _titleText, _durationText;
  Ref<CostWidget> _cost;
  Ref<UITimer> _resetTimer;  // Counts down to the end of the mission's offer.
  Ref<InformationPopupTemplate> _timerExpiredPopupDefinition;
};

// The line-up for a squad mission. Only the slots for which the mission has requirements can be filled.
class SquadMissionSetupView final : public MissionSetupViewBase, SquadMissionSetupViewFields {
 public:
  struct Parameters : ParamsBase {
    const DataModels::SquadMission* SquadMission = nullptr;
    const DataModels::ActionDefinition* ActionDefinition = nullptr;
    std::int64_t NextRefreshTime = 0;  // Unix seconds.
  };

  Event<const std::shared_ptr<InformationPopupData>&> OnResetTimerExpired;  // Passes the popup to show.
  Event<Character> OnBusyCharacterSelected;

  void SetSelectedHero(Character hero) override;
  void SetSelectedCompanions(const Companions& companions) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void HandleHeroSwapListCharacterClicked(Character hero) override;
  void SelectCompanion(const CharacterSplinteredState& companion) override;
  std::optional<int> TryGetLeftmostEmptySlot() const override;

 private:
  bool IsSelectable(int slotId) const;
  void EvaluateButton();

  Parameters _params;
};

}  // namespace Tessarin

#pragma once
#include "View/MissionSetup/SquadMissionActionWidget.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class SquadMissionPoolingScrollHandler;
class SquadMissionWidget;
class UITimer;

struct SquadMissionListViewFields {
  Ref<SquadMissionPoolingScrollHandler> _squadMissionPoolingScrollHandler;
  Ref<UITimer> _resetTimer;  // Counts down to the next set of missions from the backend.
  Ref<SceneObject> _noSquadMissionContainer;
  Ref<Label> _noSquadMissionText;
  Ref<SceneObject> _refreshContainer;
  Ref<Button> _backButton;
};

// The list of the squad missions that are on offer or in progress. It only reports the player's requests; its
// state handles them and updates the list after each change.
class SquadMissionListView final : public TessarinView,
                                   public ILocalizedView,
                                   public ISessionSpriteView,
                                   public IUserDataView,
                                   public IGameContentView,
                                   public IRewardView,
                                   public ITimeView,
                                   public ITooltipControllerView,
                                   SquadMissionListViewFields {
 public:
  using Mission = SquadMissionActionWidget::Mission;
  struct Parameters {
    std::vector<Mission> SquadMissions;
    Ref<const Tessarin::CharacterDatabase> CharacterDatabase;
    Ref<Tessarin::PopupController> PopupController;
    std::int64_t NextRefreshTime = 0;  // Unix seconds.
    Text LockKey = "";                 // What has to be done first. Empty when there are missions.
    // Ids of missions, separated by commas. They are highlighted, and the list scrolls to the first of them.
    Text InitialFocusId = "";
  };

  Event<const Mission&> OnGoRequested;
  Event<const ActionInstance&> OnClaimRequested;
  Event<const std::shared_ptr<SkipSquadMissionPopupData>&> OnPurchaseSkipPopupRequested;
  Event<const std::shared_ptr<PopupData>&> OnTryCancelPopupRequested;
  Event<> OnResetTimerExpired;
  Event<const Text&> OnDinoRosterRequested;  // Passes the creature's id.

  void SetButtonsInteractability(bool areInteractable);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // Closes the tooltip first, if one is open.

 protected:
  void onCreated() override;
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void ShowSquadMission(SquadMissionWidget& card, int index);
  void HideSquadMission(SquadMissionWidget& card) const;
  void ScrollToFocus() const;

  Parameters _parameters;
  std::vector<Text> _focusIds;
  bool _areButtonsInteractable = true;
};

}  // namespace Tessarin

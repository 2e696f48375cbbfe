#pragma once
#include "View/MissionSetup/SquadMissionActionWidget.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/canvas/CanvasGroup.h"

namespace Tessarin {

class RewardDetailWidget;
class SquadMissionCharacterWidget;

struct SquadMissionWidgetFields {
  Ref<Label> _missionTitleText;
  List<Ref<SquadMissionCharacterWidget>> _characterWidgets;  // As many as a mission can require.
  Ref<SquadMissionActionWidget> _squadMissionActionWidget;
  Ref<RewardDetailWidget> _oddsWidget;
  Ref<SceneObject> _claimableOverlay, _highlightOverlay;
  Ref<Label> _obstacleText;  // Says why the squad can't go yet.
};

// The card of a squad mission: the creatures that it requires, its rewards, and its progress. It passes on
// the events of its parts.
class SquadMissionWidget final : public Component, SquadMissionWidgetFields {
 public:
  Event<const SquadMissionActionWidget::Mission&> OnGoRequested;
  Event<const ActionInstance&> OnClaimRequested;
  Event<const std::shared_ptr<SkipSquadMissionPopupData>&> OnPurchaseSkipPopupRequested;
  Event<const std::shared_ptr<PopupData>&> OnTryCancelPopupRequested;
  Event<const Text&> OnDinoRosterRequested;

  void Setup(const SquadMissionActionWidget::Mission& mission, const SquadMissionServices& services,
             bool isHighlighted);
  void Teardown();
  void HighlightCharacter(std::string_view characterId) const;
  const SquadMissionActionWidget& GetActionWidget() const { return *_squadMissionActionWidget; }

 protected:
  void onCreated() override;

 private:
  void HandleStateChanged(SquadMissionActionWidget::ActionState state);
};

struct SquadMissionPoolingScrollHandlerFields {
  Ref<CanvasGroup> _canvasGroup;
};

class SquadMissionPoolingScrollHandler final : public PoolingScrollHandler<SquadMissionWidget>,
                                               SquadMissionPoolingScrollHandlerFields {
 public:
  // Passes the item and its index.
  Event<SquadMissionWidget&, int> OnShowSquadMissionWidget, OnHideSquadMissionWidget;

  void FillScroll(int count) { SetCount(count); }  // Also scrolls back to the start.
  void SetInteractive(bool isInteractable) {
    _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractable;
  }

 protected:
  void UpdateShownItem(SquadMissionWidget& card, int index) override {
    OnShowSquadMissionWidget(card, index);
  }
  void UpdateHiddenItem(SquadMissionWidget& card, int index) override {
    OnHideSquadMissionWidget(card, index);
  }
};

}  // namespace Tessarin

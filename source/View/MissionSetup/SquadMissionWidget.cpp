/*
 * Shows one squad mission on a reusable card and forwards the events of its parts. onCreated
 * connects those events once; Setup then fills the card for a mission, and Teardown clears the
 * action widget and the creatures. The state of the action widget drives the rest: Setup reads it
 * for the creatures, and HandleStateChanged applies later changes to them and to the overlay.
 */
#include "View/MissionSetup/SquadMissionWidget.h"

#include "Data/Player/UserDataController.h"
#include "GameData/GameDefinitions.h"
#include "View/MissionSetup/SquadMissionCharacterWidget.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SquadMissionWidget, engine::Component,
                               Tessarin::SquadMissionWidgetFields>;
template struct reflect::Class<Tessarin::SquadMissionPoolingScrollHandler, Tessarin::UniformPoolingScroll,
                               Tessarin::SquadMissionPoolingScrollHandlerFields>;

namespace Tessarin {

void SquadMissionWidget::onCreated() {
  SquadMissionActionWidget& action = *_squadMissionActionWidget;
  // The target is captured by reference. It is one of this card's own events, so the handler must
  // not outlive the card.
  const auto pass = [this](auto& from, auto& to) {
    from.add(this, [&to](const auto& argument) { to(argument); });
  };
  pass(action.OnGoRequested, OnGoRequested);
  pass(action.OnClaimRequested, OnClaimRequested);
  pass(action.OnPurchaseSkipPopupRequested, OnPurchaseSkipPopupRequested);
  pass(action.OnTryCancelPopupRequested, OnTryCancelPopupRequested);
  for (const Ref<SquadMissionCharacterWidget>& character : _characterWidgets)
    pass(character->OnDinoRosterRequested, OnDinoRosterRequested);
  action.OnActionStateChanged.add(this, &SquadMissionWidget::HandleStateChanged);
}

void SquadMissionWidget::Setup(const SquadMissionActionWidget::Mission& mission,
                               const SquadMissionServices& services, bool isHighlighted) {
  _missionTitleText->setText(services.Localization->GetText(mission->Data->titleLocalizationKey));
  List<Reward> rewards;
  List<Text> perkSources;
  SquadMissionUtils::ApplyVIPPerksToSquadMission(*mission->Data, rewards, perkSources, *services.UserData,
                                                 *services.GameDefinitions);
  _oddsWidget->InitializeWidget(
      {services.Localization, services.Sprites, services.Rewards, services.Tooltips});
  _oddsWidget->FillRewards(rewards, perkSources);
  _highlightOverlay->setActive(isHighlighted);

  // One creature that isn't playable makes this false; without any entries it is true.
  const bool isEverybodyReady = std::ranges::all_of(mission->SquadCharacterStates,
                                                    [](const auto& entry) { return entry.value.IsPlayable; });
  _squadMissionActionWidget->Initialize(mission, services, isEverybodyReady);
  // Must follow Initialize, otherwise the state could still be that of the card's previous
  // mission.
  const bool isInProgress =
      _squadMissionActionWidget->GetState() != SquadMissionActionWidget::ActionState::Playable;
  const List<DinoRequirement>& asked = mission->Data->dinoRequirements;
  std::string obstacle;
  // Runs over the widgets, not the requirements: with three widgets and two required creatures,
  // the third is hidden and cleared, so it keeps nothing of an earlier mission.
  for (std::size_t i = 0; i < _characterWidgets.size(); ++i) {
    _characterWidgets[i]->object().setActive(i < asked.size());
    if (i >= asked.size())
      _characterWidgets[i]->Clear();
    else
      _characterWidgets[i]->Initialize(asked[i], mission->SquadCharacterStates.at(asked[i].characterId),
                                       isInProgress, services);
    // The leftmost obstacle wins: if only the second and third creatures have one, the second's is
    // shown.
    if (obstacle.empty()) obstacle = _characterWidgets[i]->GetObstacle();
  }
  _obstacleText->setText(obstacle);
}

void SquadMissionWidget::Teardown() {
  _squadMissionActionWidget->Teardown();
  for (const Ref<SquadMissionCharacterWidget>& character : _characterWidgets) character->Clear();
}

void SquadMissionWidget::HandleStateChanged(SquadMissionActionWidget::ActionState state) {
  using enum SquadMissionActionWidget::ActionState;
  _claimableOverlay->setActive(state == Completed);
  // A completed mission still counts as in progress for the creatures, until the state is Playable
  // again.
  for (const Ref<SquadMissionCharacterWidget>& character : _characterWidgets)
    character->UpdateState(/*isMissionInProgress=*/state != Playable);
}

void SquadMissionWidget::HighlightCharacter(std::string_view characterId) const {
  // Widgets without a requirement are passed over. An id that no widget has changes nothing.
  for (const Ref<SquadMissionCharacterWidget>& character : _characterWidgets)
    if (const DinoRequirement* asked = character->GetDinoRequirement();
        asked && asked->characterId == characterId)
      return character->Highlight();
}

}  // namespace Tessarin

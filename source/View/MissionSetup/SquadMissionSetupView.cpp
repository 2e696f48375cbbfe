/*
 * Runs the screen where a squad is picked for a squad mission, on top of the base view's line-up.
 * PrepareOpening reads the arguments into _params, which the other methods rely on, and settles
 * which slots can be filled. When the hero or the companions change, the base takes the choice
 * first and the play button is then set from the slot requirements. Clicks on busy characters
 * bypass the base's handling and leave as an event.
 */
#include "View/MissionSetup/SquadMissionSetupView.h"

#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "GameData/Actions.h"
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/CostWidgets.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"

template struct reflect::Class<Tessarin::SquadMissionSetupView, Tessarin::MissionSetupViewBase,
                               Tessarin::SquadMissionSetupViewFields>;

namespace Tessarin {

// ---- Opening and closing

void SquadMissionSetupView::PrepareOpening(const Aldoran::Args& args) {
  MissionSetupViewBase::PrepareOpening(args);
  _params = args.Read<Parameters>();
  PrepareLineUp(_params);
  _durationText->setText(
      LocalizationUtils::FormatRemainingTime(Duration::fromSeconds(_params.ActionDefinition->duration),
                                             *GetLocalizationProvider(), LocalizationUtils::kTwoUnits)
          .text);
  _cost->ShowPrice(_params.ActionDefinition->costs, *GetSessionSpritesContainer(), GetLocalizationProvider());
  // The popup is built only when the timer runs out. The event hands it to the listener; the view
  // doesn't show it itself.
  Listen(_resetTimer->OnTimerExpired,
         [this] { OnResetTimerExpired(_timerExpiredPopupDefinition->CreateInformationPopupData()); });
  _resetTimer->Initialize(_params.NextRefreshTime, GetLocalizationProvider(), GetVantorTime(), {},
                          LocalizationUtils::kTwoUnits);
  EvaluateButton();
  _heroWidget->SetIsSelectable(IsSelectable(0));
  // Slot id 0 is the hero, so the companion at index 0 is checked with id 1.
  int slotId = 1;
  for (const Ref<MissionSetupCharacterWidget>& slot : _companionWidgets)
    slot->SetIsSelectable(IsSelectable(slotId++));
}

void SquadMissionSetupView::OnStartOpening() {
  MissionSetupViewBase::OnStartOpening();
  _titleText->setText(GetLocalizationProvider()->GetText(_params.SquadMission->titleLocalizationKey));
}

// ---- The slots

bool SquadMissionSetupView::IsSelectable(int slotId) const {
  return SquadMissionUtils::HasAnySlotRequirementforSlotId(_params.SlotRequirements, slotId);
}

// Returns an index into _companionWidgets, not a slot id, which is one higher. If index 0 is
// filled and id 2 has no requirement, but index 2 is empty and id 3 has one, the result is 2.
std::optional<int> SquadMissionSetupView::TryGetLeftmostEmptySlot() const {
  for (std::size_t i = 0; i < _companionWidgets.size(); ++i)
    if (!_companionWidgets[i]->HasCharacter() && IsSelectable(static_cast<int>(i) + 1))
      return static_cast<int>(i);
  return std::nullopt;
}

void SquadMissionSetupView::SetSelectedHero(Character hero) {
  MissionSetupViewBase::SetSelectedHero(hero);
  // Comes after the base call, because the check has to see the new hero.
  EvaluateButton();
}

void SquadMissionSetupView::SetSelectedCompanions(const Companions& companions) {
  MissionSetupViewBase::SetSelectedCompanions(companions);
  EvaluateButton();
}

void SquadMissionSetupView::EvaluateButton() { _playButton->setInteractable(AreSlotRequirementsSatisfied()); }

// ---- Busy characters can be clicked as well: the state then explains where they are.

void SquadMissionSetupView::SelectCompanion(const CharacterSplinteredState& companion) {
  // A busy companion isn't put into a slot: the swap is called off and only the event goes out.
  if (!IsCharacterBusy(companion)) return MissionSetupViewBase::SelectCompanion(companion);
  CancelCompanionSwap();
  OnBusyCharacterSelected(&companion);
}

void SquadMissionSetupView::HandleHeroSwapListCharacterClicked(Character hero) {
  if (!IsCharacterBusy(*hero)) return MissionSetupViewBase::HandleHeroSwapListCharacterClicked(hero);
  CancelHeroSwap();
  OnBusyCharacterSelected(hero);
}

}  // namespace Tessarin

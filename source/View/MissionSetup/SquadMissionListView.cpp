/*
 * Lists the squad missions in a pooled scroll view and passes the events of its cards on as its
 * own. UpdateData stores the parameters and fills the scroll with a count only; the scroll handler
 * then asks for single cards by index, and ShowSquadMission binds the mission at that index.
 * HideSquadMission undoes this binding when a card leaves. The ids to focus decide both where the
 * list scrolls and which cards are highlighted, and the state of the buttons is remembered for
 * cards that appear later.
 */
#include "View/MissionSetup/SquadMissionListView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Time/UITimer.h"
#include "View/MissionSetup/SquadMissionWidget.h"
#include "View/Popups/PopupController.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::SquadMissionListView, Tessarin::TessarinView,
                               Tessarin::SquadMissionListViewFields>;

namespace Tessarin {

void SquadMissionListView::onCreated() {
  TessarinView::onCreated();
  _squadMissionPoolingScrollHandler->OnShowSquadMissionWidget.add(this,
                                                                  &SquadMissionListView::ShowSquadMission);
  // The handler also passes an index, which hiding doesn't need, so the lambda drops it.
  _squadMissionPoolingScrollHandler->OnHideSquadMissionWidget.add(
      this, [this](SquadMissionWidget& card, int) { HideSquadMission(card); });
  _resetTimer->OnTimerExpired.add(this, [this] { OnResetTimerExpired(); });
}

void SquadMissionListView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_backButton->onClicked, &SquadMissionListView::RequestBack);
}

void SquadMissionListView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _squadMissionPoolingScrollHandler->EmptyScroll();
}

// ---- The missions

void SquadMissionListView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  // Stored before the scroll is filled, since ShowSquadMission looks up its missions here by
  // index.
  _parameters = args.Read<Parameters>();
  _focusIds.clear();
  // Takes a list separated by commas: "a,b" highlights both missions and scrolls to "a". A blank
  // string leaves the list of ids empty.
  if (!isBlank(_parameters.InitialFocusId))
    for (const std::string_view id : split(_parameters.InitialFocusId, ",")) _focusIds.emplace_back(id);

  const int count = static_cast<int>(_parameters.SquadMissions.size());
  _noSquadMissionContainer->setActive(count == 0);
  const bool isLocked = !_parameters.LockKey.empty();
  // The lock decides the wording, while the container's visibility above depends on the number of
  // missions alone.
  _noSquadMissionText->setText(
      isLocked ? GetLocalizationProvider()->GetText("squadMission_lockedList",
                                                    {GetLocalizationProvider()->GetText(_parameters.LockKey)})
               : GetLocalizationProvider()->GetText("squadMission_none"));
  _refreshContainer->setActive(!isLocked);
  // Emptied before it is filled, because cards from earlier data would still be bound to the old
  // missions.
  _squadMissionPoolingScrollHandler->EmptyScroll();
  _squadMissionPoolingScrollHandler->FillScroll(count);
  // Needs the filled scroll, since it passes the index of an item.
  ScrollToFocus();
  _resetTimer->Initialize(_parameters.NextRefreshTime, GetLocalizationProvider(), GetVantorTime(), {},
                          LocalizationUtils::kTwoUnits);
}

void SquadMissionListView::ScrollToFocus() const {
  if (_focusIds.empty()) return;
  const std::vector<Mission>& missions = _parameters.SquadMissions;
  const auto first = std::ranges::find_if(
      missions, [this](const Mission& mission) { return mission->Data->id == _focusIds.front(); });
  // If the first id isn't in the list, the scroll position stays as it is; the other ids aren't
  // tried.
  if (first != missions.end())
    _squadMissionPoolingScrollHandler->ScrollTo(static_cast<int>(first - missions.begin()),
                                                /*shouldBeCentered=*/false);
}

void SquadMissionListView::ShowSquadMission(SquadMissionWidget& card, int index) {
  const Mission& mission = _parameters.SquadMissions.at(index);
  card.Setup(mission,
             {.Localization = GetLocalizationProvider(),
              .Sprites = GetSessionSpritesContainer(),
              .Characters = _parameters.CharacterDatabase,
              .UserData = GetUserDataController(),
              .GameDefinitions = GetGameDefinitionDataController(),
              .Time = GetVantorTime(),
              .Popups = _parameters.PopupController,
              .Rewards = GetRewardController(),
              .Tooltips = GetTooltipController()},
             /*isHighlighted=*/std::ranges::count(_focusIds, mission->Data->id) > 0);
  // Removing first keeps one subscription per event, so a card shown twice in a row doesn't
  // forward a click twice. The lambda holds a reference to this view's event, so the view must
  // outlive the subscription.
  const auto pass = [this](auto& from, auto& to) {
    from.remove(this);
    from.add(this, [&to](const auto& argument) { to(argument); });
  };
  pass(card.OnGoRequested, OnGoRequested);
  pass(card.OnClaimRequested, OnClaimRequested);
  pass(card.OnPurchaseSkipPopupRequested, OnPurchaseSkipPopupRequested);
  pass(card.OnTryCancelPopupRequested, OnTryCancelPopupRequested);
  pass(card.OnDinoRosterRequested, OnDinoRosterRequested);
  // A card that scrolls into view after SetButtonsInteractability was called takes over the
  // remembered setting here.
  card.GetActionWidget().SetButtonsInteractable(_areButtonsInteractable);
}

void SquadMissionListView::HideSquadMission(SquadMissionWidget& card) const {
  // Has to match the events passed on in ShowSquadMission: one left out here would still be
  // forwarded after the card is hidden. Unsubscribing comes before Teardown, so nothing raised
  // during it reaches the listeners of this view.
  card.OnGoRequested.remove(this);
  card.OnClaimRequested.remove(this);
  card.OnPurchaseSkipPopupRequested.remove(this);
  card.OnTryCancelPopupRequested.remove(this);
  card.OnDinoRosterRequested.remove(this);
  card.Teardown();
}

void SquadMissionListView::SetButtonsInteractability(bool areInteractable) {
  // Remembered as well as applied, because the loop reaches only the cards that are shown now.
  _areButtonsInteractable = areInteractable;
  for (const auto& shown : _squadMissionPoolingScrollHandler->GetShownItems())
    Ref(shown.Item->find<SquadMissionWidget>())->GetActionWidget().SetButtonsInteractable(areInteractable);
}

bool SquadMissionListView::BackRequested(bool isFTUECurrentlyPlaying) {
  // The first back request closes an open tooltip, and only the next one leaves the view.
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin

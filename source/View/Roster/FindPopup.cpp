/*
 * Fills a popup that lists the places where a currency can be got, and the rows of that list.
 * PrepareOpening() stores the request, writes the amounts and builds the filtered, sorted list.
 * OnEndOpening() then hands the types of these places to the scroll handler, which reports rows as
 * they are shown. A row passes a tap through OnGoToRequested to GoTo(), which forwards it to the
 * event in the popup's data and asks to close. A row's index is a position in
 * _filteredFindDefinitions, so that list has to stay unchanged while rows are in use.
 */
#include "View/Roster/FindPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Rules/FindDefinitions.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FindPopup, Tessarin::Popup, Tessarin::FindPopupFields>;
template struct reflect::Class<Tessarin::FindWidget, engine::Component, Tessarin::FindWidgetFields>;

namespace Tessarin {

// ---- The popup

void FindPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _popupData = args.Read<Parameters>();
  Listen(_closeButton->onClicked, &FindPopup::RequestClose);
  ShowAmounts();
  ShowPlaces();
}

void FindPopup::ShowAmounts() const {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const Text& currency = _popupData->CurrencyId;
  _title->setText(texts.GetText("find_title", {texts.GetText(format("{0}_desc", currency))}));
  _currencyImage->setSprite(GetSessionSpritesContainer()->GetCurrencySprite(currency));
  const Ref<Sprite> background = GetSessionSpritesContainer()->GetCurrencyBackgroundSprite(currency);
  ShowOrHide(*_currencyBackgroundImage, background);

  // Without a goal, the amount gets the format for not enough, and the text for the highest rank
  // takes the place of the price. With a goal of 50, an owned 30 gets that same format, while 50
  // or more gets the format for enough.
  const std::optional<Cost>& goal = _popupData->Cost;
  const int owned = UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), currency);
  const std::string numerator = InjectCssUtils::InjectCssText(
      texts.GetText("int_number", {owned}),
      goal && owned >= goal->amount ? _numeratorCssText : _numeratorUnaffordableCssText);
  const std::string denominator = InjectCssUtils::InjectCssText(
      goal ? texts.GetText("int_number", {goal->amount}) : texts.GetText("characterScreen_MaxRank"),
      _denominatorCssText);
  const std::string fraction = InjectCssUtils::InjectCssText(
      texts.GetText("genericProgressBar_GoalFraction_desc", {numerator, denominator}), _slashCssText);
  _leftSubtitle->setText(texts.GetText("find_left_subtitle"));
  _rightSubtitle->setText(texts.GetText("find_right_subtitle", {fraction}));
}

void FindPopup::ShowPlaces() {
  // The copy below appends, so places from an earlier opening would otherwise remain in the list.
  _filteredFindDefinitions.clear();
  std::ranges::copy_if(_popupData->FindDefinitions, std::back_inserter(_filteredFindDefinitions),
                       [](const auto& place) { return place->AreVisibilityRequirementsMet(); });
  MergeSort(std::span(_filteredFindDefinitions),
            [](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
  const bool areThereAny = !_filteredFindDefinitions.empty();
  _findDataParent->setActive(areThereAny);
  _noFindDataParent->setActive(!areThereAny);
  if (!areThereAny) _noFindDataText->setText(GetLocalizationProvider()->GetText("find_no_dna_title"));
}

void FindPopup::OnEndOpening() {
  Popup::OnEndOpening();
  if (_filteredFindDefinitions.empty()) return;
  // Listening starts before SetupScroll(), so that no row is shown without HandleRowShown()
  // filling it.
  Listen(_poolingScrollHandler->OnShowPoolingScrollElement, &FindPopup::HandleRowShown);
  // A hidden row drops its listeners, because a pooled row may come back for another place.
  Listen(_poolingScrollHandler->OnHidePoolingScrollElement,
         [](SceneObject& row, int) { Ref(row.find<FindWidget>())->OnGoToRequested = {}; });
  std::vector<Text> types;
  types.reserve(_filteredFindDefinitions.size());
  for (const auto& place : _filteredFindDefinitions) types.emplace_back(place->GetType());
  _poolingScrollHandler->EmptyScroll();
  _poolingScrollHandler->SetupScroll(std::move(types));
}

void FindPopup::HandleRowShown(SceneObject& row, int index) {
  auto& widget = *Ref(row.find<FindWidget>());
  widget.Setup(_filteredFindDefinitions.at(index), GetLocalizationProvider(), GetVantorTime());
  // Removing first keeps a row that is shown again at one listener; otherwise one tap would call
  // GoTo() twice.
  widget.OnGoToRequested.remove(this);
  widget.OnGoToRequested.add(this, &FindPopup::GoTo);
}

void FindPopup::GoTo(const FindDefinition& place) {
  // OnStartClosing() resets _popupData, so this shared pointer keeps the event alive while it is
  // still being called.
  const Parameters data = _popupData;  // Whoever leads the player there may close the popup.
  data->OnGoToRequested(GoToData(place.GetGoToData()));
  RequestClose();
}

void FindPopup::OnStartClosing() {
  Popup::OnStartClosing();
  _poolingScrollHandler->EmptyScroll();
  _popupData = nullptr;
}

// ---- A source

void FindWidget::Setup(std::shared_ptr<const FindDefinition> findDefinition,
                       Ref<const ILocalizationProvider> localizationProvider,
                       Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime) {
  _findDefinition = std::move(findDefinition);
  _findTitle->setText(_findDefinition->GetLocalizedTitle());
  // Stops the routine of the place that the row showed before, so that two routines don't write to
  // the same subtitle. The new one reads _findDefinition, which is therefore set first.
  stopRoutine(std::exchange(_waitBeforeUpdatingSubtitle, nullptr));
  _waitBeforeUpdatingSubtitle = startRoutine(KeepSubtitleCurrent());

  const std::int64_t end = _findDefinition->GetTimerEndTime();
  const bool isTimed = end != FindDefinition::kNoTimer;
  if (_timerParent) _timerParent->setActive(isTimed);
  if (_expirationTimer && isTimed)
    _expirationTimer->Initialize(end, std::move(localizationProvider), std::move(vantorTime), {},
                                 LocalizationUtils::kTwoUnits);

  const bool isUnlocked = _findDefinition->AreUnlockRequirementsMet();
  _unlockedStateTranform->setActive(isUnlocked);
  _lockedStateTranform->setActive(!isUnlocked);
  if (isUnlocked) _goToButton->setInteractable(_findDefinition->AreGoToRequirementsMet());
}

// The subtitle may show a time, such as when a mission can be played again.
Steps FindWidget::KeepSubtitleCurrent() {
  while (true) {
    const FindDefinition::Subtitle subtitle = _findDefinition->GetLocalizedSubtitle();
    _findSubtitle->setText(subtitle.Text);
    // Ends when the place announces no further change. A time of zero or less ends it too, as the
    // loop would otherwise go on without a real wait. With 90 seconds, the text is fetched anew 90
    // seconds later.
    if (!subtitle.TimeUntilNextUpdate || subtitle.TimeUntilNextUpdate->ticks() <= 0) co_return;
    co_yield seconds(subtitle.TimeUntilNextUpdate->totalSeconds());
  }
}

void FindWidget::onEnabled() {
  // The place is looked up at the time of the tap, so a later Setup() with another place needs no
  // new listener.
  _goToButton->onClicked.add(this, [this] { OnGoToRequested(*_findDefinition); });
}

void FindWidget::onDisabled() {
  _goToButton->onClicked.remove(this);
  stopRoutines();
}

}  // namespace Tessarin

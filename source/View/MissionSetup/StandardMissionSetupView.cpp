/*
 * Fills the screen for choosing a line-up for a world map mission and decides which ways of doing
 * it are open. PrepareOpening reads _params first, then works out the costs, counts and timers
 * that later steps use; OnStartOpening adds the listeners and the banner, and OnEndOpening sets
 * the buttons. From then on, timers and changes of the line-up lead to EvaluateButtons, which
 * combines the requirements, the event's end, the mission history and the line-up. The free
 * attempt arrives asynchronously and is checked against _openings first.
 */
#include "View/MissionSetup/StandardMissionSetupView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/UIColorTemplate.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Store/IStoreOffer.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "GameData/GameContent.h"
#include "Utilities/Time/UITimer.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "Utilities/Widgets/MultiCounterWidget.h"
#include "View/Mission/MissionObjectiveBannerWidget.h"
#include "View/MissionSetup/FreeAttemptButtonWidget.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "View/Roster/CharacterSwapListWidget.h"
#include "View/Widgets/EnemyTypesWidget.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::StandardMissionSetupView, Tessarin::MissionSetupViewBase,
                               Tessarin::StandardMissionSetupViewFields>;

namespace Tessarin {
namespace {

// Whom or what the mission's first objective is about.
Text GetMainObjectiveTarget(const DataModels::Mission& mission) {
  // Only the first objective of the first tag counts. For an empty result, ShowBanner passes on an
  // empty text without looking up a translation.
  if (mission.tagObjectives.empty() || mission.tagObjectives[0].missionObjectives.empty()) return "";
  return mission.tagObjectives[0].missionObjectives[0].objectiveTargetLocalizationKey;
}

}  // namespace

// ---- Opening and closing

void StandardMissionSetupView::PrepareOpening(const Aldoran::Args& args) {
  MissionSetupViewBase::PrepareOpening(args);
  // Makes an answer still awaited for an earlier opening stale before _params is overwritten.
  ++_openings;
  _params = args.Read<Parameters>();
  PrepareLineUp(_params);

  const bool isSkippable = ShowCosts();
  _playcountWidget->Setup(GetLocalizationProvider());
  ShowEnemyTypes();
  // This count and the requirements below must be set before ShowRepetitions, which reads both,
  // and before the free attempt, whose button depends on them.
  _missionRepetitionCount = CountRepetitions();
  _areMissionRequirementsSatisfied =
      RequirementsUtils::Evaluate(_params.Mission->requirements, *GetUserDataController(),
                                  GetGameDefinitionDataController()->GetGameContent());
  ShowRepetitions();
  StartEventTimer();
  _missionPowerText->setText(GetLocalizationProvider()->GetInt(_params.MissionPowerLevel));
  SetPowerSetupData();

  // Hidden until the answer about adverts is in. A mission with a skip button doesn't get the free
  // attempt, even while skipping is still locked.
  _freeAttemptButton->object().setActive(false);
  if (!isSkippable) Catch(ShowFreeAttemptAsync());
  _missionForcedHandlerId = _params.Mission->forceEquipHandlerId;
  _missionRequiredCompanionFactionSynergyTag =
      RequirementsUtils::GetRequiredCompanionFaction(*_params.Mission, _params.MissionFactionTag);
}

void StandardMissionSetupView::OnStartOpening() {
  MissionSetupViewBase::OnStartOpening();
  Listen(_skipButton->onClicked, [this] { OnSkipRequested(); });
  Listen(_freeAttemptButton->OnButtonPressed, [this] { OnFreeAttemptRequested(); });
  Listen(_freeAttemptButton->OnTimerExpired,
         [this] { _freeAttemptButton->SetDisplayedValues(HasRepetitionsLeft() && CanPlay()); });
  Listen(_timer->OnTimerExpired, [this] {
    ShowRepetitions();
    EvaluateButtons();
  });
  Listen(_eventExpiredTimer->OnTimerExpired, [this] {
    // Outside an event the flag stays false, so this timer can't close such a mission.
    _isEventTimerExpired = _isCurrentlyInEvent;
    EvaluateButtons();
  });
  ShowBanner();
  ShowDifficulty();
}

void StandardMissionSetupView::OnEndOpening() {
  MissionSetupViewBase::OnEndOpening();
  EvaluateButtons();
}

void StandardMissionSetupView::OnStartClosing() {
  MissionSetupViewBase::OnStartClosing();
  // An advert answer that arrives after this finds a different number and is dropped.
  ++_openings;
  _enemyTypesWidget->Teardown();
  _eventExpiredTimer->StopTimer();
  _timer->StopTimer();
  _freeAttemptButton->Cleanup();
}

// ---- The mission

void StandardMissionSetupView::FillRewards(const ParamsBase& params) {
  List<Text> vipPerkSources;
  RewardsUtils::FillVIPPerkSources(vipPerkSources, _params.Mission->identifier,
                                   GetGameDefinitionDataController()->GetGameContent());
  _oddsWidget->FillRewards(params.Rewards, vipPerkSources);
}

void StandardMissionSetupView::ShowEnemyTypes() {
  const List<Text>& types = _params.Mission->enemyTypeTags;
  _enemyTypesWidget->object().setActive(!types.empty());
  _enemyTypesWidget->Teardown();
  _enemyTypesWidget->Setup(std::span<const Text>(types.begin(), types.end()), *GetSessionSpritesContainer(),
                           *_params.Classes);
}

void StandardMissionSetupView::ShowBanner() {
  const Text target = GetMainObjectiveTarget(*_params.Mission);
  // The numerator stands for the attempt about to be made: after two of five repetitions, the
  // banner gets 3 and 5. PrepareOpening has to have counted them by now.
  _bannerWidget->Initialize(
      {.Mission = _params.Mission,
       .IsEventMission = _params.IsEventMission,
       .MainObjectiveTemplate = _params.MainObjective,
       .MainObjectiveDetailString = isBlank(target) ? "" : GetLocalizationProvider()->GetText(target),
       .MissionBannerSpriteController = _params.MissionBannerSpriteController,
       .SessionSpritesContainer = GetSessionSpritesContainer(),
       .Difficulty = _params.Difficulty->type,
       .LocalizationProvider = GetLocalizationProvider(),
       .MissionCountNumerator = _missionRepetitionCount + 1,
       .MissionCountDenominator = _params.Mission->maxRepetitions});
}

void StandardMissionSetupView::ShowDifficulty() {
  const Text& type = _params.Difficulty->type;
  _missionDifficultyText->setText(GetLocalizationProvider()->GetText(format("difficulties_{0}", type)));
  // Without a template, or an entry for this type, both labels keep the colours they have.
  const ColorData* colors = _powerColorTemplate ? _powerColorTemplate->ColorData.find(type) : nullptr;
  if (!colors) return;
  _missionPowerText->setColor(colors->Number);
  _missionDifficultyText->setColor(colors->Text);
}

// The slots and both swap lists get the same power data, so that a character is measured alike in
// a list and in its slot. Only the slots are told the enemy types.
void StandardMissionSetupView::SetPowerSetupData() {
  const CharacterPowerSetupData data{_params.MissionPowerLevel, _params.MissionFactionTag};
  const auto setUp = [&](MissionSetupCharacterWidget& slot) {
    slot.PowerSetupData = data;
    slot.SetMissionEnemyTypes(_params.Mission->enemyTypeTags);
  };
  setUp(*_heroWidget);
  for (const Ref<MissionSetupCharacterWidget>& slot : _companionWidgets) setUp(*slot);
  _companionSwapListWidget->PowerSetupData = data;
  _heroSwapListWidget->PowerSetupData = data;
}

void StandardMissionSetupView::StartEventTimer() {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  // A link leads here past the map of the events.
  const TessarinEvent* event =
      content.TryGetAssociatedEvent(content.TryGetChapterGroupFromMissionId(_params.Mission->identifier));
  // Both flags are set anew on each opening; otherwise an event that ended during an earlier one
  // would lock a mission outside events.
  _isCurrentlyInEvent = event != nullptr;
  _isEventTimerExpired = false;
  if (!event) return;
  const auto end = GetUserDataController()->GetEventDataController().GetEventDates(*event).EndDate;
  // Checked at once, so that a mission opened after the event's end can't be played while waiting
  // for the timer. The exact end counts as over: an end at 1000, seen at 1000, leaves 0 seconds.
  _isEventTimerExpired = VantorTimeExtensions::SecondsUntil(*GetVantorTime(), static_cast<double>(end)) <= 0;
  _eventExpiredTimer->Initialize(end, GetVantorTime());
}

// ---- Costs

bool StandardMissionSetupView::AreSkipRequirementsSatisfied(Text* failureKey) const {
  return RequirementsUtils::Evaluate(_params.Mission->skipRequirements, *GetUserDataController(),
                                     GetGameDefinitionDataController()->GetGameContent(), failureKey);
}

bool StandardMissionSetupView::ShowCosts() {
  const Cost* cost = _params.Costs.empty() ? nullptr : &_params.Costs[0];
  // An empty list of skip requirements means that the mission can't be skipped at all, not that
  // skipping is unconditional. A mission without a cost can't be skipped either.
  const bool isSkippable = cost && !_params.Mission->skipRequirements.empty();
  _costImageParent->setActive(cost != nullptr);
  _skipButton->object().setActive(isSkippable);
  _skipRequirementsText->object().setActive(false);
  if (!cost) {
    _costText->setText(GetLocalizationProvider()->GetText("btn_Free"));
    return false;
  }

  const Ref<Sprite> icon = GetSessionSpritesContainer()->GetCurrencySprite(cost->id);
  const std::string amount = GetLocalizationProvider()->GetText("int_number", {cost->amount});
  _costImage->setSprite(icon);
  _costText->setText(amount);
  if (!isSkippable) return false;

  _skipCostImage->setSprite(icon);
  _skipCostText->setText(amount);
  Text failureKey;
  const bool isSatisfied = AreSkipRequirementsSatisfied(&failureKey);
  // Judged by the skip requirements alone for now; EvaluateButtons later also asks whether the
  // mission is open.
  _skipButton->setInteractable(isSatisfied);
  _skipRequirementsText->object().setActive(!isSatisfied);
  if (!isSatisfied) _skipRequirementsText->setText(GetLocalizationProvider()->GetText(failureKey));
  return true;
}

Task<> StandardMissionSetupView::ShowFreeAttemptAsync() {
  // Both values are copied before the wait, since the members can change during it. If this
  // opening has number 1 and the view closes meanwhile, _openings is 2 when the answer comes, and
  // the button stays as it is.
  const int opening = _openings;
  const FreeAttemptParams freeAttempt = _params.FreeAttempt;
  if (!freeAttempt.FreeAttemptStoreOffer) co_return;
  const bool areAdsAvailable = co_await *freeAttempt.AreAdsAvailableAsync;
  // A paid attempt is shown even when no adverts are available, because nothing has to be watched
  // any more.
  if ((!areAdsAvailable && !freeAttempt.IsPaid) || opening != _openings) co_return;
  _freeAttemptButton->object().setActive(true);
  _freeAttemptButton->Setup(freeAttempt.FreeAttemptStoreOffer, freeAttempt.IsPaid,
                            HasRepetitionsLeft() && CanPlay(), GetVantorTime(), GetLocalizationProvider());
}

// ---- Repetitions

int StandardMissionSetupView::CountRepetitions() const {
  const MissionHistoryDataController& histories = GetUserDataController()->GetMissionHistoryDataController();
  return histories.GetRepetitionsCount(histories.GetMissionHistory(_params.Mission->identifier),
                                       *_params.Mission);
}

void StandardMissionSetupView::ShowRepetitions() {
  const DataModels::Mission& mission = *_params.Mission;
  // The counter needs met requirements and a positive limit. With a limit of 3 it appears; with -1
  // or 0 the counter and its timer are hidden.
  const bool isCounted = _areMissionRequirementsSatisfied && mission.maxRepetitions > 0;
  _playcountParentObject->setActive(isCounted);
  _timer->StopTimer();
  _timer->object().setActive(isCounted);
  if (!isCounted) return;
  _playcountWidget->SetValue(_missionRepetitionCount, mission.maxRepetitions);
  _timer->Initialize(mission.GetNextResetTime(VantorTimeExtensions::NowInSeconds(*GetVantorTime())),
                     GetLocalizationProvider(), GetVantorTime(), {}, LocalizationUtils::kTwoUnits);
}

void StandardMissionSetupView::DEBUGRefreshPlaycountAndButton() {
  // The count is kept in a member, so it has to be taken from the history again before the counter
  // and the buttons are updated.
  _missionRepetitionCount = CountRepetitions();
  ShowRepetitions();
  EvaluateButtons();
}

// ---- The buttons

void StandardMissionSetupView::SetSelectedHero(Character hero) {
  MissionSetupViewBase::SetSelectedHero(hero);
  // CanPlay asks about the hero and the slots, so the base must have the new choice first.
  EvaluateButtons();
}

void StandardMissionSetupView::SetSelectedCompanions(const Companions& companions) {
  MissionSetupViewBase::SetSelectedCompanions(companions);
  EvaluateButtons();
}

bool StandardMissionSetupView::IsOpen() const {
  const MissionHistoryDataController& histories = GetUserDataController()->GetMissionHistoryDataController();
  // Says nothing about the line-up, which CanPlay adds. The limit is looked up in the history on
  // each call, while HasRepetitionsLeft compares the stored count.
  return _areMissionRequirementsSatisfied && !_isEventTimerExpired &&
         !histories.IsMissionMaxRepetitionsCompleted(*_params.Mission);
}

void StandardMissionSetupView::EvaluateButtons() {
  // Comes before the early return, so that this button stays up to date even while the play button
  // is hidden.
  if (_freeAttemptButton->object().active())
    _freeAttemptButton->SetDisplayedValues(HasRepetitionsLeft() && CanPlay());
  if (!_playButton->object().active()) return;
  const bool isOpen = IsOpen();
  // Skipping needs no line-up, so a player without a selected hero can still skip an open mission.
  const bool canSkip = isOpen && AreSkipRequirementsSatisfied();
  _playButton->setInteractable(CanPlay());
  _skipButton->setInteractable(canSkip);
  // While the mission is closed, the hint stays as it was. Otherwise it shows only beside a
  // visible skip button that can't be used.
  if (isOpen) _skipRequirementsText->object().setActive(_skipButton->object().active() && !canSkip);
}

void StandardMissionSetupView::DisplayFloatingText(std::string_view localizationKey) {
  _errorMessageWidget->ShowText(GetLocalizationProvider()->GetText(localizationKey));
}

}  // namespace Tessarin

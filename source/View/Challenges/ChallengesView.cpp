/*
 * Fills and runs a screen with two tabs, the daily objectives and the achievements. UpdateData()
 * turns the given definitions and the player's progress into ordered vectors of entries. The
 * scroll lists get only the number of entries and ask for each one by index through
 * ShowAchievement() and ShowDailyObjective(), so a list and its vector must stay in step. Claims
 * and "go to" clicks are passed on as events, and new progress comes back through another
 * UpdateData(). The flag AreDailyObjectivesOpen decides which section is visible and which entries
 * the claim-all button stands for.
 */
#include "View/Challenges/ChallengesView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Looks/RarityMaterials.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "View/Widgets/NavigationTabWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/animation/NameHash.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Callable.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::ChallengesView, Tessarin::TessarinView,
                               Tessarin::ChallengesViewFields>;
template struct engine::Callable<&Tessarin::ChallengesView::HandleClaimAllRequested>;
template struct engine::Callable<&Tessarin::ChallengesView::HandleRefreshDailyObjectivesRequested>;

namespace Tessarin {

// The daily list takes an element name for each entry. All its entries use this one, see
// FillLists().
static constexpr const char* kDailyObjectiveElement = "DailyObjectiveBaseWidget";

// Connects what stays the same for the life of the view. The events of a single entry are
// connected when it is shown and removed when it is hidden.
void ChallengesView::onCreated() {
  TessarinView::onCreated();
  _achievementPoolingScrollHandler->OnShowChallengeWidget.add(this, &ChallengesView::ShowAchievement);
  // A pooled widget can be used for a different entry next, so it must not keep the handlers of
  // this one.
  _achievementPoolingScrollHandler->OnHideChallengeWidget.add(this, [this](AchievementWidget& widget, int) {
    widget.Teardown();
    widget.OnClaimRequested.remove(this);
    widget.OnGoToRequest.remove(this);
  });
  _dailyObjectivePoolingScrollHandler->OnShowPoolingScrollElement.add(this,
                                                                      &ChallengesView::ShowDailyObjective);
  // This list passes plain scene objects, so the widget has to be looked up in the item first.
  _dailyObjectivePoolingScrollHandler->OnHidePoolingScrollElement.add(
      this, [this](const SceneObject& item, int) {
        const Ref widget = item.find<DailyObjectiveWidget>();
        widget->Teardown();
        widget->OnClaimRequested.remove(this);
        widget->OnGoToRequest.remove(this);
      });
  _backButton->onClicked.add(this, &ChallengesView::RequestBack);
  _achievementButton->OnTabButtonClicked.add(this, [this](int) { ActivateAchievementTab(); });
  _dailyObjectiveButton->OnTabButtonClicked.add(this, [this](int) { ActivateDailyObjectiveTab(); });
}

// ---- What the tabs list

void ChallengesView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  const Parameters& given = args.Read<Parameters>();
  // Both lists are emptied before the vectors change, because their items were filled by index
  // from the old contents.
  _achievementPoolingScrollHandler->EmptyScroll();
  _dailyObjectivePoolingScrollHandler->EmptyScroll();
  // Until the last main FTUE sequence is completed, the achievements win whatever focus was asked
  // for. With Focus "DailyObjectives" and an unfinished sequence, _focusAchievements becomes true
  // and _focusDailyObjectives false, so the two flags are never true together.
  _focusAchievements = given.Focus == kAchievementsFocus || !given.IsLastMainFTUESequenceCompleted;
  _focusDailyObjectives = given.IsLastMainFTUESequenceCompleted && given.Focus == kDailyObjectivesFocus;
  _nextExpirationTime = GetUserDataController()->GetDailyObjectiveDataController().GetEndsAt();
  _resetCountdown.Reset();
  // Cleared even when no achievements are given, so that the entries of the last update don't stay
  // in the list.
  _achievements.clear();
  if (given.Achievements)
    _achievements = ArrangeAchievements(FindListedAchievements(*given.Achievements, /*eventId=*/""),
                                        GetUserDataController()->GetAchievementDataController());
  CollectDailyObjectives(given);
  // A full setup puts the bar straight on the new value and makes that the last shown one. To see
  // the bar move, leave this flag false and call UpdateTrackerWidget() afterwards.
  if (given.ShouldSetupTracker)
    _dailyObjectiveTrackerWidget->Setup(_dailyObjectiveTrackers, GetWidgetServices(),
                                        /*usePreviousValue=*/false);
  FillLists();
  ShowBackgrounds();
  ShowRefreshButton();
  if (!IsOpen()) return;  // The tabs are set up when it opens.
  // An update of an open view leaves AreDailyObjectivesOpen alone, so the player stays on the same
  // tab and only the notifiers and the claim-all button follow the new data.
  _dailyObjectiveButton->SetNotifier(IsAnyDailyObjectiveClaimable());
  _achievementButton->SetNotifier(IsAnyAchievementClaimable());
  UpdateClaimAllButton();
}

// Splits the definitions into the tracker's objectives and the entries of the list. The entries
// keep pointers into the given map, not copies of the definitions.
void ChallengesView::CollectDailyObjectives(const Parameters& given) {
  _dailyObjectives.clear();
  _dailyObjectiveTrackers.clear();
  if (!given.DailyObjectives) return;
  const UserDataController& userData = *GetUserDataController();
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  const auto& progresses = userData.GetDailyObjectiveDataController().GetDailyObjectivesProgresses();
  for (const auto& [id, definition] : *given.DailyObjectives) {
    const auto* progress = progresses.find(id);
    // Tracker objectives are kept without progress and also when they are claimed, because the
    // tracker widget needs exactly one for each of its cells. The list drops both kinds.
    if (definition.set == kTrackerSet)
      _dailyObjectiveTrackers.push_back({&definition, progress ? *progress : nullptr});
    else if (progress && (*progress)->GetDailyObjectiveState() != DailyObjectiveState::Claimed)
      _dailyObjectives.push_back({&definition, *progress});
  }
  // The sort key of a list entry. False sorts before true, so completed objectives come first,
  // then those whose requirements are met, then the lower sortPriority, and the id settles ties. A
  // completed objective with priority 9 starts with false and so precedes a pending one with
  // priority 1, which starts with true. The key reads Progress without a null check, so it suits
  // only _dailyObjectives, where each entry has one.
  const auto placeOf = [&](const TrackerObjective& each) {
    const DailyObjectiveGameSpecificData& game = each.Definition->gameSpecificData;
    return std::tuple(each.Progress->GetDailyObjectiveState() != DailyObjectiveState::Completed,
                      !RequirementsUtils::Evaluate(game.requirements, userData, content), game.sortPriority,
                      each.Definition->id.view());
  };
  MergeSort(std::span(_dailyObjectives),
            [&](const TrackerObjective& a, const TrackerObjective& b) { return placeOf(a) < placeOf(b); });
  // Ascending goals are a precondition of the tracker widget: it takes the last objective for the
  // length of the bar and gives the objective at index i to the cell at index i. Goals of 5, 1 and
  // 3 become 1, 3 and 5, with a bar of length 5.
  MergeSort(std::span(_dailyObjectiveTrackers), [](const TrackerObjective& a, const TrackerObjective& b) {
    return a.Definition->completion.goal.amount < b.Definition->completion.goal.amount;
  });
}

void ChallengesView::ShowBackgrounds() {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  const GameConstants& constants = content.GetGameConstants();
  const auto show = [&](Picture& character, const Text& spriteId, Picture& background, const Text& dinoId) {
    const Ref<Sprite> sprite = GetSessionSpritesContainer()->GetSprite(spriteId);
    ShowOrHide(character, sprite);
    // The character is looked up only for its rarity, which chooses the material behind the
    // picture. The picture itself comes from the sprite id.
    const Character* dino = content.Characters.find(dinoId);
    const Ref<Material>* material =
        dino && _rarityMaterials ? _rarityMaterials->TryGetMaterial(dino->rarity) : nullptr;
    // With an unknown character, or no material for its rarity, the background keeps the material
    // it has.
    if (material) background.setMaterial(*material);
  };
  show(*_dailyObjectiveCharacterImage, constants.dailyObjectiveBackgroundId, *_dailyObjectiveBackgroundImage,
       constants.dailyObjectiveDinoId);
  show(*_achievementCharacterImage, constants.achievementBackgroundId, *_achievementBackgroundImage,
       constants.achievementDinoId);
}

void ChallengesView::ShowRefreshButton() const {
  if (_refreshButton)
    _refreshButton->setActive(!GetUserDataController()
                                   ->GetDailyObjectiveDataController()
                                   .FindExchangeable(*GetUserDataController())
                                   .empty());
}

// Uses the vectors as they are, so they must be complete and sorted before this call.
void ChallengesView::FillLists() {
  _achievementPoolingScrollHandler->FillScroll(static_cast<int>(_achievements.size()));
  // Three open objectives give a vector with three copies of the same element name. The index that
  // comes back in ShowDailyObjective() is the place in _dailyObjectives.
  _dailyObjectivePoolingScrollHandler->SetupScroll(
      std::vector<Text>(_dailyObjectives.size(), kDailyObjectiveElement));
  if (_allDoneText) _allDoneText->setActive(_dailyObjectives.empty());
}

// ---- Opening and closing

void ChallengesView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_dailyObjectiveTrackerWidget->OnClaimRequested, &ChallengesView::HandleClaimDailyObjective);
  const bool hasDailyNotifier = IsAnyDailyObjectiveClaimable(), hasNotifier = IsAnyAchievementClaimable();
  // Chooses the tab in this order: forced achievements, asked-for daily objectives, then whatever
  // can be claimed, with the daily objectives preferred. Without a focus, the achievements open
  // only if they alone have something to claim. If neither has, !hasNotifier is true and the daily
  // objectives open.
  AreDailyObjectivesOpen = !_focusAchievements && (_focusDailyObjectives || hasDailyNotifier || !hasNotifier);
  // The view can open more than once, so each tab button is torn down before it is set up again.
  _dailyObjectiveButton->Teardown();
  _dailyObjectiveButton->Setup(
      {.Index = 0, .IsSelected = AreDailyObjectivesOpen, .ShowNotifier = hasDailyNotifier});
  _achievementButton->Teardown();
  _achievementButton->Setup(
      {.Index = 1, .IsSelected = !AreDailyObjectivesOpen, .IsLast = true, .ShowNotifier = hasNotifier});
  // Must follow the choice of the tab above, since it shows the sections by that flag.
  UpdateTabElements();
  startRoutine(
      DoAnimationAsync(nameHash(AreDailyObjectivesOpen ? _animatorDailyObjectivesInStateAndTriggerName
                                                       : _animatorAchievementsInStateAndTriggerName)));
}

// The lists have their final place on the screen only now.
void ChallengesView::OnEndOpening() {
  TessarinView::OnEndOpening();
  // UpdateData() may have filled the lists already. They are emptied and built again from the same
  // vectors.
  _achievementPoolingScrollHandler->EmptyScroll();
  _dailyObjectivePoolingScrollHandler->EmptyScroll();
  FillLists();
}

void ChallengesView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // Only the shown items go. The vectors keep their entries until the next UpdateData().
  _achievementPoolingScrollHandler->EmptyScroll();
  _dailyObjectivePoolingScrollHandler->EmptyScroll();
}

bool ChallengesView::IsAnyDailyObjectiveClaimable() const {
  // The null check is needed for tracker objectives, which may have no progress. They count here
  // too, so a tracker reward alone is enough for the notifier and the claim-all button.
  const auto isCompleted = [](const TrackerObjective& each) {
    return each.Progress && each.Progress->GetDailyObjectiveState() == DailyObjectiveState::Completed;
  };
  return std::ranges::any_of(_dailyObjectives, isCompleted) ||
         std::ranges::any_of(_dailyObjectiveTrackers, isCompleted);
}

bool ChallengesView::IsAnyAchievementClaimable() const {
  return std::ranges::any_of(_achievements, &AchievementEntry::IsClaimable);
}

// ---- The tabs

void ChallengesView::ActivateDailyObjectiveTab() {
  AreDailyObjectivesOpen = true;
  UpdateTabElements();
}

void ChallengesView::ActivateAchievementTab() {
  AreDailyObjectivesOpen = false;
  UpdateTabElements();
}

// Brings everything that depends on the open tab in line with the flag, so set the flag before
// calling it. Exactly one of the two sections is active afterwards.
void ChallengesView::UpdateTabElements() {
  _dailyObjectiveButton->SetSelected(AreDailyObjectivesOpen);
  _achievementButton->SetSelected(!AreDailyObjectivesOpen);
  _dailyObjectiveSection->setActive(AreDailyObjectivesOpen);
  _achievementSection->setActive(!AreDailyObjectivesOpen);
  UpdateClaimAllButton();
}

// Looks at the open tab only: claimable achievements don't enable the button while the daily
// objectives are shown. It has to run after a change of tab as well as after a change of data.
void ChallengesView::UpdateClaimAllButton() const {
  if (_claimAllButton)
    _claimAllButton->setInteractable(AreDailyObjectivesOpen ? IsAnyDailyObjectiveClaimable()
                                                            : IsAnyAchievementClaimable());
}

// ---- The entries

DailyObjectiveServices ChallengesView::GetWidgetServices() const {
  return {RewardServicesOf(*this), GetUserDataController(),
          &GetGameDefinitionDataController()->GetGameContent()};
}

void ChallengesView::ShowAchievement(AchievementWidget& widget, int index) {
  // An index beyond the vector throws here instead of reading past its end.
  const AchievementEntry& entry = _achievements.at(static_cast<std::size_t>(index));
  widget.Setup(*entry.Definition, entry.Progress, GetWidgetServices(), &GetUserDataController()->GetWallet());
  // Removing first keeps a widget that is shown twice without being hidden between from reporting
  // one click twice.
  widget.OnClaimRequested.remove(this);
  widget.OnClaimRequested.add(this, [this](const std::shared_ptr<AchievementProgress>& progress) {
    OnClaimAchievementRequested(progress);
  });
  widget.OnGoToRequest.remove(this);
  widget.OnGoToRequest.add(this, [this](const GoToData& goTo) { OnGoToRequested(goTo); });
}

void ChallengesView::ShowDailyObjective(SceneObject& item, int index) {
  const TrackerObjective& entry = _dailyObjectives.at(static_cast<std::size_t>(index));
  const Ref widget = item.find<DailyObjectiveWidget>();
  // The entry shows its value at once. Only the tracker's bar moves from an earlier value.
  widget->Setup(*entry.Definition, entry.Progress, GetWidgetServices(), /*usePreviousValue=*/false);
  widget->OnClaimRequested.remove(this);
  widget->OnClaimRequested.add(this, &ChallengesView::HandleClaimDailyObjective);
  widget->OnGoToRequest.remove(this);
  widget->OnGoToRequest.add(this, [this](const GoToData& goTo) { OnGoToRequested(goTo); });
}

void ChallengesView::HandleClaimDailyObjective(const std::shared_ptr<DailyObjectiveProgress>& progress,
                                               const SceneObject& startTarget, bool isFromTracker) {
  // Serves the entries of the list and the tracker alike. The explicit Ref gives both branches of
  // the conditional the same type.
  OnClaimDailyObjectiveRequested(progress, &startTarget.transform(),
                                 isFromTracker ? nullptr : Ref<const Transform>(_dooberEndTarget),
                                 isFromTracker);
}

// Shows the objectives that the last UpdateData() collected, so call that first when the progress
// has changed.
void ChallengesView::UpdateTrackerWidget() {
  _dailyObjectiveTrackerWidget->Setup(_dailyObjectiveTrackers, GetWidgetServices(),
                                      /*usePreviousValue=*/true);
}

// Follows the same flag as UpdateClaimAllButton(), so the request concerns the entries that
// enabled the button.
void ChallengesView::HandleClaimAllRequested() {
  AreDailyObjectivesOpen ? OnClaimAllDailyObjectivesRequested() : OnClaimAllAchievementsRequested();
}

// Covers both lists, whichever tab is open, because the player can change tabs while a claim runs.
// Calls aren't counted: a single false undoes any number of true.
void ChallengesView::BlockAllClaimInput(bool isBlocked) {
  _achievementPoolingScrollHandler->SetInteractive(!isBlocked);
  _dailyObjectivePoolingScrollHandler->SetInteractive(!isBlocked);
  _loadingSpinner->setActive(isBlocked);
}

// ---- The time until the next objectives

void ChallengesView::onUpdate() {
  // Without a time source the timer keeps its last text.
  if (!GetVantorTime()) return;
  const double now = VantorTimeExtensions::NowInSeconds(*GetVantorTime());
  // The first argument is the time left in seconds: an end at 1000 and a present time of 940.5
  // give 59.5. It turns negative once the end has passed and stays so until UpdateData() brings a
  // new end.
  _resetCountdown.Update(static_cast<double>(_nextExpirationTime) - now, now, *_resetTimerText,
                         *GetLocalizationProvider());
}

bool ChallengesView::BackRequested(bool isFTUECurrentlyPlaying) {
  // If a tooltip was hidden, the request ends there and the base class isn't asked. It takes
  // another one to leave the view.
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin

/*
 * Plays the opening of reward crates as a timeline and shows the rewards as cards, page by page,
 * then as a list. OpenCratesAsync() stores the rewards and plays the sequence, whose clips call
 * back into DisplayRewards(), HideRewards() and AutoSkip(), while the view's arrows turn the
 * pages. Afterwards ShowRewardList() opens the list, and its event leads to the unfreezing and,
 * when no crates remain, to GachaSequenceDone(). The page methods share _rewardsToShow,
 * _currentIndex and _pageTurns. Init() with the view and the state machine has to come before an
 * opening, which uses both.
 */
#include "State/Sequences/GachaSequenceManager.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "State/Sequences/Clips/ManagerClips.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/TessarinStateMachine.h"
#include "State/WorldMap/MainMenuState.h"
#include "Utilities/FTUEEvents.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Sanctuary/GachaLootWidget.h"
#include "View/Sanctuary/GachaView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/canvas/Button.h"
#include "engine/rendering/Renderer.h"
#include "engine/timelines/TimelineDirector.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/Analytics/Events.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::GachaSequenceManager, Tessarin::SequenceManager,
                               Tessarin::GachaSequenceManagerFields>;
template struct engine::Callable<&Tessarin::GachaSequenceManager::DisplayRewards>;
template struct engine::Callable<&Tessarin::GachaSequenceManager::PassAutoSkipPoint>;

namespace Tessarin {

void GachaSequenceManager::onCreated() {
  SequenceManager::onCreated();
  for (const GachaLootWidgetOrder& each : _gachaLootWidget) {
    each.GachaLootWidget->SetIsVisible(false);
    const Vec3 place = each.GachaLootWidget->transform().localPosition();
    // Records the cards' original curve, height by x, for GetArchHeight(). It has to happen here,
    // before ShowWidgetsFor() changes the heights.
    _arch[place.x] = place.y;
  }
  for (SkinnedRenderer* renderer : _gachaObject->findAllBelow<SkinnedRenderer>())
    _gachaRenderers.emplace_back(renderer);
}

void GachaSequenceManager::Init(Ref<GachaView> gachaView, TessarinStateMachine& tessarinStateMachine) {
  _stateMachine = &tessarinStateMachine;
  _gachaView = std::move(gachaView);
  _gachaView->OnOpenCrate.add(this, &GachaSequenceManager::OpenOneCrateAsync);
  _gachaView->OnOpenAllCrates.add(this, &GachaSequenceManager::OpenAllCratesAsync);
  _gachaView->OnContinue.add(this, [this] { HandleContinue(); });
  _gachaView->OnNextRewards.add(this, &GachaSequenceManager::NextRewards);
  _gachaView->OnPreviousRewards.add(this, &GachaSequenceManager::PreviousRewards);
  _gachaView->OnSkip.add(this, &GachaSequenceManager::HandleSkip);
  _gachaView->OnRefreshGachaRequested.add(
      this, [this](const Reward& gacha) { OnLoadMaterialsRequested(*this, gacha); });
  Init();
}

void GachaSequenceManager::Init() {
  SequenceManager::Init();
  _autoSkipPoints.Read(*GetDirector(), _autoSkipTrackName);
}

// ---- The opening

Task<> GachaSequenceManager::OpenCratesAsync(ReceivedRewards rewardsToShow, Text gachaOrigin, bool areAll) {
  _skipSequence = areAll;
  _rewardsToShow = std::move(rewardsToShow);
  const Task<> opening = PlaySequenceAsync(std::move(gachaOrigin));
  Catch(opening);
  co_await opening.settled();  // The player gets to see what he has got, whatever has failed.
  ShowRewardList();
}

Task<> GachaSequenceManager::PlaySequenceAsync(Text gachaOrigin) {
  _autoSkipPoints.Restart();
  _currentIndex = 0;
  SendGachaOpenedAnalytics(gachaOrigin);
  ShowWidgetsFor(_rewardsToShow.size());
  // The colours come before the things themselves.
  auto next = _rewardsToShow.begin();
  for (const GachaLootWidgetOrder& each : _gachaLootWidget) {
    each.GachaLootWidget->SetIsVisible(false);
    // ShowWidgetsFor() picks the cards by Order, but the rewards go to them in the order of the
    // card list. With 3 rewards and Orders 0 to 4, the cards 0, 1 and 2 get a colour.
    if (each.GachaLootWidget->object().activeSelf() && next != _rewardsToShow.end())
      each.GachaLootWidget->SetRarity((next++)->Rarity.value_or(""));
  }
  co_await PlayAsync(_openCrateSequence);
}

void GachaSequenceManager::SendGachaOpenedAnalytics(const Text& gachaOrigin) {
  // One event for each group: rewards of groups A, A, B send two. This method doesn't clear the
  // set, so a later opening doesn't report the same group again.
  for (const ReceivedRewardRarity& reward : _rewardsToShow)
    if (_analyticsUniqueIdSend.insert(reward.GetGroupUniqueId()).second)
      _stateMachine->GetServices().analyticsDispatcher->LogEvent(
          GachaEvent({.gacha_name = reward.GetGroupId(), .gacha_origin = gachaOrigin}));
}

void GachaSequenceManager::HandleSkip() {
  _gachaView->LogAnalyticsEvent(
      Aldoran::UI::Analytics::ButtonInteractionEvent("gacha_skip", "gacha_sequence", "reward_summary"));
  Skip();
}

void GachaSequenceManager::AutoSkip() {
  if (_skipSequence) _autoSkipPoints.TrySkip(*GetDirector());
}

void GachaSequenceManager::PrepareWaitContinue(const Tracked& owner,
                                               std::function<Task<>()> onContinuePressed) {
  PrepareWaitContinue(owner, std::move(onContinuePressed), _gachaView->ContinueButton());
  // Arrows appear only when the rewards need a second page: with 5 cards, 5 rewards show none and
  // 6 do.
  _gachaView->AreArrowsActive(_gachaLootWidget.size() < _rewardsToShow.size());
}

void GachaSequenceManager::EndWaitContinue(const Tracked& owner) {
  if (!_gachaView) return SequenceManager::EndWaitContinue(owner);
  EndWaitContinue(owner, _gachaView->ContinueButton());
  _gachaView->AreArrowsActive(false);
}

// ---- The pages

void GachaSequenceManager::DisplayRewards() {
  Catch(DisplayRewardsAsync(_currentIndex, /*isSwitching=*/false));
}

void GachaSequenceManager::HideRewards() {
  // Makes a page turn that still waits in DisplayRewardsAsync() give up; otherwise its cards would
  // appear after the hiding.
  ++_pageTurns;
  HideWidgets();
}

void GachaSequenceManager::HideWidgets() {
  for (const GachaLootWidgetOrder& each : _gachaLootWidget) {
    each.GachaLootWidget->SetIsVisible(false);
    each.GachaLootWidget->object().setActive(false);
  }
}

void GachaSequenceManager::ShowWidgetsFor(std::size_t rewardCount) {
  float sum = 0, shown = 0;
  for (const GachaLootWidgetOrder& each : _gachaLootWidget) {
    const bool isShown = std::cmp_less(each.Order, rewardCount);
    each.GachaLootWidget->object().setActive(isShown);
    if (isShown) sum += each.GachaLootWidget->transform().localPosition().x;
    shown += isShown ? 1 : 0;
  }
  if (shown == 0) return;
  // A page that isn't full stands in the middle of the screen, too.
  Transform& page = _gachaLootWidget.front().GachaLootWidget->object().parent()->transform();
  const Vec3 place = page.localPosition();
  // Moves the page by minus the mean x of the shown cards. With cards at -200, 0 and 200 and the
  // first two shown, the mean is -100, so the page goes to 100 and the two cards appear at -100
  // and 100.
  page.setLocalPosition({-sum / shown, place.y, place.z});
  for (const GachaLootWidgetOrder& each : _gachaLootWidget) {
    Transform& card = each.GachaLootWidget->transform();
    const Vec3 own = card.localPosition();
    // Takes the height that belongs to the shifted place; in that example x is -200 + 100 = -100.
    // The card's own x stays, so repeated calls start from the same values and don't drift.
    card.setLocalPosition({own.x, GetArchHeight(own.x - sum / shown), own.z});
  }
}

// Interpolates between the two recorded cards around x and keeps the outermost height beyond them.
// With heights 0 at -200 and 50 at 0, an x of -100 gives 25. _arch must not be empty, since
// std::prev() needs an element.
float GachaSequenceManager::GetArchHeight(float x) const {
  const auto right = _arch.lower_bound(x);
  if (right == _arch.end()) return std::prev(right)->second;
  if (right == _arch.begin()) return right->second;
  const auto left = std::prev(right);
  return std::lerp(left->second, right->second, (x - left->first) / (right->first - left->first));
}

Task<> GachaSequenceManager::DisplayRewardsAsync(std::size_t beginIndex, bool isSwitching) {
  // Each call takes a new number, and a call whose number is outdated after the delay stops. Of
  // two quick presses, only the second one fills the cards.
  const int turn = ++_pageTurns;
  if (isSwitching) {
    HideWidgets();
    co_await delay(_switchingItemsTime);
    if (turn != _pageTurns) co_return;
  }
  // The limit keeps the unsigned subtraction below from wrapping around. With 12 rewards and a
  // start at 10, 2 remain, so the cards with Order 0 and 1 are shown.
  std::size_t next = std::min(beginIndex, _rewardsToShow.size());
  ShowWidgetsFor(_rewardsToShow.size() - next);
  for (const GachaLootWidgetOrder& each : _gachaLootWidget)
    if (each.GachaLootWidget->object().active() && next < _rewardsToShow.size())
      ShowReward(*each.GachaLootWidget, _rewardsToShow[next++]);
}

void GachaSequenceManager::ShowReward(GachaLootWidget& widget, const ReceivedRewardRarity& reward) const {
  const Text& id = reward.ReceivedReward.id;
  const SpritesContainer& sprites = *_gachaView->GetSessionSpritesContainer();
  widget.SetLootImage(sprites.GetCurrencySprite(id));
  widget.SetBackgroundDino(sprites.GetCurrencyBackgroundSprite(id));
  widget.SetLootAmountText(_stateMachine->GetServices().localizationProvider->GetText(
      "int_number", {reward.ReceivedReward.amount}));
  widget.SetRarity(reward.Rarity.value_or(""));
  widget.SetIsVisible(true);
}

void GachaSequenceManager::NextRewards() {
  _currentIndex += _gachaLootWidget.size();
  // Past the end it returns to the first page: 12 rewards on 5 cards give 0, 5, 10, then 0.
  if (_currentIndex >= _rewardsToShow.size()) _currentIndex = 0;
  Catch(DisplayRewardsAsync(_currentIndex, /*isSwitching=*/true));
}

void GachaSequenceManager::PreviousRewards() {
  const std::size_t page = _gachaLootWidget.size();
  // Keeps size() - 1 from wrapping around and the division by page from meeting zero.
  if (_rewardsToShow.empty() || page == 0) return;
  // Before the first page comes the last one: (12 - 1) / 5 * 5 = 10. The -1 matters for full
  // pages, as 10 rewards give 5 and not an empty page at 10.
  _currentIndex = _currentIndex >= page ? _currentIndex - page : (_rewardsToShow.size() - 1) / page * page;
  Catch(DisplayRewardsAsync(_currentIndex, /*isSwitching=*/true));
}

// ---- The end

void GachaSequenceManager::ShowRewardList() {
  List<GenericRewardsView::ReceivedReward> rewards = noItems;
  for (const ReceivedRewardRarity& each : _rewardsToShow) rewards.push_back(each.ReceivedReward);
  // Going back stays blocked until HandleUnfreezeRewardsAsync() has unfrozen the rewards.
  _gachaView->CanRequestBackAction = false;
  _genericView = _stateMachine->GetServices().sessionUI->ShowView<GenericRewardsView>(
      {.Rewards = GenericRewardsView::ToRewards(rewards), .OpenGacha = true});
  // Without a list no event would come, so the rewards are unfrozen at once.
  if (!_genericView) return Catch(HandleUnfreezeRewardsAsync(GenericRewardsView::ToRewards(rewards)));
  _genericView->OnUnfreezeRewards.add(this, [this](const List<Reward>& displayed, const List<Reward>&) {
    _genericView->OnUnfreezeRewards.remove(this);
    Catch(HandleUnfreezeRewardsAsync(displayed));
  });
}

Task<> GachaSequenceManager::HandleUnfreezeRewardsAsync(List<Reward> displayedRewards) {
  const SessionServices& services = _stateMachine->GetServices();
  // New creatures are presented on the world map. When the player isn't there yet, they wait for him.
  const bool isOnWorldMap = _stateMachine->IsInState<MainMenuState>();
  services.frozenCurrenciesManager->UnfreezeCurrencies(displayedRewards, /*skipSequence=*/false,
                                                       /*isReturningFromMission=*/!isOnWorldMap);
  _gachaView->CanRequestBackAction = true;
  if (_gachaView->IsRemainingGachas()) co_return;
  // Elsewhere the presentation has yet to come, and waiting for it would delay the end of the
  // sequence.
  if (isOnWorldMap) co_await services.unlockDinoManager->WaitForPresentationAsync();
  GachaSequenceDone();
}

void GachaSequenceManager::GachaSequenceDone() {
  const SessionServices& services = _stateMachine->GetServices();
  _gachaView->HandleQuit();
  FTUEEvents::SendEvent(services.databaseController->GetDatabases()->FTUEDatabase->GachaSequenceDoneEvent);
}

// ---- The clips of the opening. Only timelines name these classes.

struct DisplayGachaLootPlayableFields {
  bool IsLootVisible = false;
};

class DisplayGachaLootPlayableBehaviour final : public GetManagerPlayableBehaviour,
                                                DisplayGachaLootPlayableFields {
  void FirstFrame() override {
    // Throws std::bad_cast when the manager beside the director is of another type.
    auto& manager = dynamic_cast<GachaSequenceManager&>(*Manager);
    IsLootVisible ? manager.DisplayRewards() : manager.HideRewards();
  }
};

// Unlike the inherited clip, which calls Skip() directly, this one jumps only when the latest
// opening was one of all crates.
class SkipPartGachaPlayableBehaviour final : public SkipPartPlayableBehaviour {
  void FirstFrame() override { dynamic_cast<GachaSequenceManager&>(*Manager).AutoSkip(); }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::DisplayGachaLootPlayableBehaviour, engine::ClipBehaviour,
                               Tessarin::DisplayGachaLootPlayableFields>;
template struct reflect::Class<Tessarin::SkipPartGachaPlayableBehaviour, engine::ClipBehaviour>;

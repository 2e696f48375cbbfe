/*
 * Leads the player back to the world map and then runs its header. On entry, popups, purchased
 * rewards and a new level are shown one after the other, each step starting the next through an
 * event or a wait, until Setup creates the header. GetTransition holds back the IdleState until
 * then, so no menu opens over this sequence. Afterwards the header's requests become context
 * changes, and data events update its badges and counters. Spent currency is shown at once, while
 * rewards wait in the header until their icons land.
 */
#include "State/WorldMap/MainMenuState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/CurrencyUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "GameData/Currencies.h"
#include "GameData/GameContent.h"
#include "State/Menus/RosterStateBase.h"
#include "State/Menus/WelcomeBackState.h"
#include "State/Notice.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/StoreController.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/WorldMap/IdleState.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/LevelUpView.h"
#include "View/Rewards/ShownRewards.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

// ---- Waiting popups

void MainMenuState::OnEnter() {
  const SessionServices& services = GetServices();
  services.contentUnlockController->ShowContentUnlockPopups();
  // Creatures that the player has just got may add their popups to the list.
  UnlockDinoManager& creatures = *services.unlockDinoManager;
  // With no unlock running, no event would come to continue the sequence, so the list is shown
  // directly.
  if (!creatures.IsDinoUnlockInProgress()) return ShowPopupList();
  creatures.OnDinoUnlocked.add(this, [this](const UnlockDinoManager::Characters&, bool) {
    if (GetServices().unlockDinoManager->IsDinoUnlockInProgress()) return;  // Another one comes.
    // Removed once the last unlock has ended, or a later unlock on the map would start the whole
    // sequence again.
    GetServices().unlockDinoManager->OnDinoUnlocked.remove(this);
    ShowPopupList();
  });
}

void MainMenuState::ShowPopupList() {
  PopupController& popups = *GetServices().popupController;
  // Listens before it resumes the list, so that a list which empties during that call is noticed
  // too.
  popups.OnPopupListEmptied.add(this, &MainMenuState::HandlePopupListEmptied);
  popups.ResumeWaitingList(PopupListType::ReturnToWorldMap);
}

void MainMenuState::HandlePopupListEmptied(PopupListType listType) {
  // The event reports every kind of list, and only this one continues the sequence.
  if (listType != PopupListType::ReturnToWorldMap) return;
  PopupController& popups = *GetServices().popupController;
  // Removed on both paths below. If a popup comes back, ShowPopupList adds the handler again, so
  // it is never registered twice.
  popups.OnPopupListEmptied.remove(this);
  // The last one has only made way for a more urgent one.
  if (const Popup* current = popups.GetCurrentPopup();
      current && current->Data && popups.WillComeBack(*current->Data))
    return forget(ShowPopupListAfterAsync(current->Data));
  // The list is paused again before the sequence goes on, so that popups added to it later don't
  // appear over the next steps.
  popups.PauseWaitingList(PopupListType::ReturnToWorldMap);
  forget(GoOnAsync());
}

// The popup may also be withdrawn before it comes back, and no event tells of that.
Task<> MainMenuState::ShowPopupListAfterAsync(std::shared_ptr<PopupData> popup) {
  while (GetServices().popupController->IsShownOrWaiting(*popup)) co_await nextFrame();
  // Goes through the list again instead of straight on, because other popups may have joined it
  // during the wait.
  ShowPopupList();
}

// The last popup may have been an offer. What the player has bought there comes before everything else.
Task<> MainMenuState::GoOnAsync() {
  // Both conditions are checked again each frame, since opened crates may lead to rewards and the
  // other way round.
  while (AreRewardsShown(*GetServices().sessionUI) || GetServices().gachaManager->IsOpeningCrates())
    co_await nextFrame();
  ShowNewLevel();
}

// Only for the level of the last mission. The header reports levels that the player reaches here.
void MainMenuState::ShowNewLevel() {
  const SessionServices& services = GetServices();
  const LastPlayedMissionData* lastPlayed = GetOuterState<WorldMapState>()->GetLastPlayedMissionData();
  const std::int32_t before = lastPlayed ? lastPlayed->PlayerLevelBefore : 0;
  const std::int32_t level = services.userDataController->GetPlayerDataController().GetLevel();
  // Zero means that there is no last mission or no known level before it. With 4 before and 6 now,
  // one view shows the rewards of the whole rise; with 6 before and 6 now, the sequence goes
  // straight to Setup.
  if (before <= 0 || level <= before) return Setup();
  List<Reward> rewards = noItems;
  LevelProgressionUtils::FillPlayerLevelUpRewards(before, level,
                                                  services.gameDefinitionDataController->GetGameContent(),
                                                  *services.userDataController, rewards);
  // Filled into a member, because the list is needed after this function has returned: for
  // unfreezing when the view closes, and in Setup for the icons.
  services.rewardController->GetRewardsToDisplay(rewards, _levelRewards, /*openGacha=*/false);
  auto* view = services.sessionUI->ShowView<LevelUpView>({.Rewards = _levelRewards});
  // The sequence must go on even without the view, or the header would never appear.
  if (!view) return Setup();
  // Shared by the close and back requests. Both handlers are removed first, so that Setup can't
  // run twice. The currencies are unfrozen before Setup, which creates the header that shows them.
  const auto goOn = [this, view] {
    view->OnCloseRequested.remove(this);
    view->OnBackRequested.remove(this);
    GetServices().sessionUI->CloseView(view);
    GetServices().frozenCurrenciesManager->UnfreezeCurrencies(_levelRewards);
    Setup();
  };
  view->OnCloseRequested.add(this, goOn);
  view->OnBackRequested.add(this, [goOn] {
    goOn();
    return true;
  });
}

// ---- The header

void MainMenuState::Setup() {
  const SessionServices& services = GetServices();
  const LastPlayedMissionData* lastPlayed = GetOuterState<WorldMapState>()->GetLastPlayedMissionData();
  // A copy, so that adding the level's rewards leaves the data of the last mission unchanged.
  List<Reward> collectedRewards = lastPlayed ? lastPlayed->CollectedRewards : List<Reward>();
  for (const Reward& reward : _levelRewards) {
    // Rewards with the same id become one entry: 100 from the mission and 50 from the level give a
    // single 150. An id that the mission didn't give is appended.
    const auto same = std::ranges::find(collectedRewards, reward.id, &Reward::id);
    same == collectedRewards.end() ? collectedRewards.push_back(reward) : void(same->amount += reward.amount);
  }
  _doobersView = services.sessionUI->FindView<DoobersView>();
  // From here on GetTransition lets the IdleState in. The header is told of the received rewards
  // so that it can hold them back until ShowDoobers or the first landed icon clears them.
  _worldMapHeaderView = services.sessionUI->ShowView<WorldMapHeaderView>(
      {.DoobersView = _doobersView,
       .UI = services.sessionUI.get(),
       .StoreOffers = &services.storeController->GetStoreOffers(),
       .ReceivedRewards = collectedRewards});
  ListenToHeader();
  ListenToData();
  // The events report only later changes, so the present values are fetched once by hand.
  HandleChapterSelectionUpdated();
  UpdateInboxNotifier();
  UpdateWelcomeBackNotifier();
  // Level rewards exist only after a mission, so this covers them too. Without a mission the
  // header has received no rewards to hold back.
  if (lastPlayed) ShowDoobers(collectedRewards);
}

// The menus aren't opened here. GoTo asks for another context, and the IdleState below answers
// with the matching inner state.
void MainMenuState::ListenToHeader() {
  WorldMapHeaderView& header = *_worldMapHeaderView;
  header.OnShopRequested.add(this, &MainMenuState::GoToShop);
  header.OnInboxRequested.add(this, [this] { GoTo(ContextType::Inbox); });
  header.OnWelcomeBackRequested.add(this, [this] {
    UpdateWelcomeBackNotifier();  // The tap has taken the badge away, but the gift still waits.
    GoTo(ContextType::WelcomeBack);
  });
  header.OnNewDay.add(this, &MainMenuState::UpdateWelcomeBackNotifier);
  header.OnNewsRequested.add(this, [this] { GoTo(ContextType::News); });
  header.OnSettingsRequested.add(this, [this] { GoTo(ContextType::MapSettings); });
  header.OnSanctuaryRequested.add(this, [this] { GoTo(ContextType::Sanctuary); });
  header.OnRefillStaminaRequested.add(this, &MainMenuState::HandleStaminaRefillRequested);
  header.OnLevelUpViewClosed.add(
      this, [this](const Text& origin, const List<Reward>& displayed, const List<Reward>& all) {
        forget(HandleLevelUpViewClosedAsync(origin, displayed, all));
      });
}

void MainMenuState::ListenToData() {
  const UserDataController& userData = *GetServices().userDataController;
  GetOuterState<WorldMapState>()->GetMap().GetChapterSetupController()->OnSelectionUpdated.add(
      this, &MainMenuState::HandleChapterSelectionUpdated);
  // Stays registered while the header is in use, unlike HandleDooberFinished, which listens to the
  // same event only until the first icon.
  _doobersView->OnDooberFinished.add(this, &MainMenuState::UpdateCurrency);
  // Each currency reports its own foreseen balance. TryUpdateCurrency then decides whether the
  // change may be seen at once.
  for (const auto& currency : userData.GetWallet().GetAllCurrencies(/*enabled=*/true))
    currency->GetBalance().OnForeseenValueUpdated.add(this, &MainMenuState::TryUpdateCurrency);
  userData.GetMessageDataController().OnDataUpdated.add(this, &MainMenuState::UpdateInboxNotifier);
  userData.GetMessageDataController().OnUnreadCountUpdated.add(this, &MainMenuState::UpdateInboxNotifier);
  userData.GetWelcomeBackController().OnDataUpdated.add(this, &MainMenuState::UpdateWelcomeBackNotifier);
}

// The header also serves as the sign that the opening sequence has ended.
Transition MainMenuState::GetTransition() {
  return _worldMapHeaderView ? Transition::InnerEntry<IdleState>() : Transition::None();
}

void MainMenuState::OnExit() { GetServices().sessionUI->CloseView(_worldMapHeaderView.get()); }

void MainMenuState::HandleChapterSelectionUpdated() {
  const ChapterSetupController& chapters =
      *GetOuterState<WorldMapState>()->GetMap().GetChapterSetupController();
  // A null event means that no event is selected, and the header must then drop the one it showed
  // before.
  if (const DataModels::TessarinEvent* event = chapters.GetSelectedEvent())
    _worldMapHeaderView->SetEvent(*event);
  else
    _worldMapHeaderView->ClearEvent();
}

void MainMenuState::UpdateInboxNotifier() {
  _worldMapHeaderView->SetInboxNotifier(
      GetServices().userDataController->GetMessageDataController().GetNewMessageCount() > 0);
}

void MainMenuState::UpdateWelcomeBackNotifier() {
  _worldMapHeaderView->SetWelcomeBackNotifier(WelcomeBackState::IsGiftWaiting(GetServices()));
}

// ---- The counters

void MainMenuState::TryUpdateCurrency(const EconomicAmount& amount, EconomicAmount::Value oldValue,
                                      EconomicAmount::Value newValue) {
  const auto show = [&] {
    // An unknown new value is shown as 0. The sound is left out while a roster screen is open.
    _worldMapHeaderView->UpdateCurrencyTexts(amount.GetId(), newValue.value_or(0),
                                             /*shouldPlaySFX=*/!IsInInnerState<RosterStateBase>());
  };
  // Without both values there is no telling a payment from a gain, so the change is shown
  // directly.
  if (!oldValue || !newValue) return show();
  if (*newValue < *oldValue) {
    // Remembers the balance after a payment, so that a later rise can be recognised as money
    // coming back. From 100 to 60 stores 60 and shows it.
    _currentlyUpdatingCurrencies[amount.GetId()] = *newValue;
    return show();
  }
  // What was paid comes back, as when a purchase fails. Rewards are shown when their icons land.
  const std::int32_t* shown = _currentlyUpdatingCurrencies.find(amount.GetId());
  // With 60 stored, a return to 100 is shown at once. With nothing stored, a rise from 100 to 150
  // is a reward and is left to UpdateCurrency, which runs when its icon lands.
  if (!shown || *shown >= *newValue) return;
  // The entry serves for one return. The next rise waits for its icon again, unless another
  // payment comes first.
  _currentlyUpdatingCurrencies.erase(amount.GetId());
  show();
}

// Uses the configuration of the currency's group when the currency has none of its own.
void MainMenuState::UpdateCurrency(const Text& dooberId) {
  const SessionServices& services = GetServices();
  // The loop doesn't stop at the first match, because one icon can stand for a group with several
  // currencies.
  for (const auto& currency : services.gameDefinitionDataController->GetCurrencies())
    if (currency.id == dooberId || currency.currencyGroup == dooberId)
      _worldMapHeaderView->UpdateCurrencyTexts(
          currency.id,
          UserDataUtils::GetForeseenBalance(services.userDataController->GetWallet(), currency.id),
          /*shouldPlaySFX=*/true);
}

// The header shows the rewards only when the first icon has landed.
void MainMenuState::ShowDoobers(const List<Reward>& rewards) {
  // The method is named because UpdateCurrency listens to the same event for the same object and
  // must stay. Removing it first avoids a double entry when new icons start before the first of
  // the old ones has landed.
  _doobersView->OnDooberFinished.remove(this, &MainMenuState::HandleDooberFinished);
  if (_doobersView->ShowDoobers(rewards)) {
    _doobersView->OnDooberFinished.add(this, &MainMenuState::HandleDooberFinished);
    return;
  }
  // No icon is on its way, so nothing would ever end the holding back. The header is cleared and
  // its counters are updated at once.
  _worldMapHeaderView->ClearReceivedRewards();
  _worldMapHeaderView->UpdateAllCurrencyTexts();
}

void MainMenuState::HandleDooberFinished(const Text&) {
  // Only the first icon matters here. For the later ones UpdateCurrency alone brings the counters
  // up to date.
  _doobersView->OnDooberFinished.remove(this, &MainMenuState::HandleDooberFinished);
  _worldMapHeaderView->ClearReceivedRewards();
}

// Takes copies of the lists, because the header empties its own after the event.
Task<> MainMenuState::HandleLevelUpViewClosedAsync(Text origin, List<Reward> displayedRewards,
                                                   List<Reward> allRewards) {
  // Done before both ways of showing the rewards, so that the counters can move when the icons
  // land.
  GetServices().frozenCurrenciesManager->UnfreezeCurrencies(displayedRewards);
  if (GetServices().gachaManager->TryLoadScene(origin, displayedRewards, allRewards))
    co_return;  // It shows the icons too.
  co_await GetServices().unlockDinoManager->WaitForPresentationAsync();
  // The state may have been left during the wait, and its header closed with it.
  if (IsActive()) ShowDoobers(displayedRewards);
}

// ---- Stamina

void MainMenuState::HandleStaminaRefillRequested(const Text& staminaId) {
  const SessionServices& services = GetServices();
  const auto currency = services.userDataController->GetWallet().GetCurrency(staminaId);
  // The missing currency is tested first, because the second check needs the object. Both cases
  // end with the same notice and no offer.
  if (!currency || !CanPurchaseCurrency(*currency)) {
    const auto popup =
        MakeNotice("stamina_already_maxed_title", "stamina_already_maxed_desc", "btn_Continue");
    popup->Priority = kStaminaPopupPriority;
    services.popupController->ShowPopup<InformationPopup>(popup);
    return;
  }
  TryOfferStamina(
      {.StaminaId = staminaId, .TitleKey = "stamina_refill_title", .DescriptionKey = "stamina_refill_desc"});
}

}  // namespace Tessarin

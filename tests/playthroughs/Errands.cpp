/*
 * Does what a player does between missions, by touches, and checks what it brings. An errand
 * typically notes the balances, opens a screen, acts, waits for the change and ends with finish,
 * which returns to the map and compares the header with the profile. Shared steps such as open,
 * collect and chooseOffer return a Result for the caller to assert. Methods without a result
 * assert for themselves, and since a failed ASSERT leaves only its own method, callers must check
 * for fatal failures before they go on.
 */
#include "playthroughs/Errands.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/GameContent.h"
#include "State/Menus/ChallengeState.h"
#include "State/Menus/CreditsState.h"
#include "State/Menus/InboxState.h"
#include "State/Menus/MapSettingsState.h"
#include "State/Menus/NewsState.h"
#include "State/Menus/SanctuaryState.h"
#include "State/Menus/ShopReadyState.h"
#include "State/Menus/WelcomeBackState.h"
#include "State/Mission/MissionState.h"
#include "State/MissionSetup/SquadMissionListState.h"
#include "State/Store/GachaManager.h"
#include "State/Store/StoreController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Constants/Missions.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Challenges/WelcomeBackDayWidget.h"
#include "View/Events/EventView.h"
#include "View/Inbox/MessagePreviewWidget.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Settings/SettingsToggleButton.h"
#include "View/Shop/ShopItemWidget.h"
#include "View/Shop/ShopPurchasePopup.h"
#include "View/Shop/ShopRewardDetailPopup.h"
#include "View/Shop/ShopView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/TextInput.h"
#include "engine/device/Preferences.h"
#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "engine/services/PurchaseStore.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/Screen.h"
#include "support/MapHeader.h"
#include "support/MapNodes.h"

namespace Tessarin {

using player::Screen;

static constexpr const char *storm = "Event_Storm", *tide = "Event_Tide";

// The code brings 25 HC, the amount that claimACode expects; the two must change together.
Errands::Errands() : PersonAtPlay({.promoCodes = {{"LANDFALL", {{{"currency", 25, "HC"}}}}}}) {}

// ---- What he owns

Errands::Balances Errands::balances() {
  // Each currency of the game definition gets an entry, also one that he has none of, so the
  // errands can look them up with at.
  Balances all;
  for (const Currency& currency : services().gameDefinitionDataController->GetCurrencies())
    all[currency.id] = balance(currency.id);
  return all;
}

// One currency must have grown by at least two: from 10, 11 isn't enough and 12 is. One may have
// been refilled by the passing time, which would otherwise look like a reward.
bool Errands::hasMoreThan(const Balances& before) {
  constexpr int refilledMeanwhile = 1;
  return std::ranges::any_of(
      balances(), [&](const auto& now) { return now.second > before.at(now.first) + refilledMeanwhile; });
}

// The errands' last step. Besides bringing him back to the map it catches a header that wasn't
// told of a change.
void Errands::finish() {
  ASSERT_TRUE(returnToTheMap());
  for (const char* currency : {"SC", "HC"}) {
    // The header is compared as text, so the number is formatted by the game's own localization.
    // It gets time to catch up with the profile.
    const auto isRight = [&] {
      return shownInHeader(currency) == services().localizationProvider->GetInt(balance(currency));
    };
    EXPECT_TRUE(waitUntil(isRight, 10)) << currency << " is " << shownInHeader(currency)
                                        << " in the header, and he has " << balance(currency);
  }
}

// ---- Steps that several errands share

template <class State>
Errands::Result Errands::open(std::string_view element) {
  // A failed touch is returned as it is, so that the caller's assertion tells what was wrong with
  // the element and not that the state didn't come.
  Result isThere = touch(element);
  if (!isThere) return isThere;
  isThere = waitUntil([] { return isIn<State>(); }, 15);
  wait(1);  // The screen has slid in.
  return isThere;
}

Errands::Result Errands::openCrates() {
  // When no crate is being opened this holds at once, so it can follow any reward.
  return playUntil([] { return !services().gachaManager->IsOpeningCrates(); }, 120);
}

Errands::Result Errands::collect() {
  const auto* rewards = services().sessionUI->FindView<GenericRewardsView>();
  // While the view is closed the finder returns null, so the touch has time to wait until the
  // rewards show up.
  const Result isCollected =
      touch([=] { return rewards->IsOpen() ? rewards->object().findChild("Collect") : nullptr; }, 30);
  if (!isCollected) return isCollected;
  const Result isClosed = waitUntil([=] { return !rewards->IsOpen(); }, 5);
  // Rewards may hold crates, which open after the view has closed. Only when they are through is
  // the screen free for the next step.
  return isClosed ? openCrates() : isClosed;
}

// ---- The shop

static const SceneObject* findOfferButton(const std::string& offerId) {
  // Depending on the offer, its button has one of two ids: for "Offer_Coins" that is
  // "BuyOffer_Offer_Coins" or "OpenOffer_Offer_Coins".
  for (const auto* each : Scenes::findAll<TessarinUXInterfaceElement>())
    if (each->GetId() == "BuyOffer_" + offerId || each->GetId() == "OpenOffer_" + offerId)
      return &each->object();
  return nullptr;
}

// The list makes only the cards that are near.
Errands::Result Errands::chooseOffer(const char* offerId) {
  const auto* offer = services().storeController->GetStoreOffers().find(offerId);
  if (!offer) return testing::AssertionFailure() << "there is no " << offerId;
  if (const Result isOpen = open<ShopReadyState>("ShopButton"); !isOpen) return isOpen;
  if (shows("sale_title"))  // He may be offered something as he enters.
    if (const Result isClosed = touchIcon("close"); !isClosed) return isClosed;
  // The offer's category makes the key of its tab, which must be open before the list can have the
  // card.
  if (const Result isThere = press(format("shop_tab_{0}", (*offer)->GetCategory())); !isThere) return isThere;
  wait(1);
  const auto find = [=] { return findOfferButton(offerId); };
  const SceneObject& list = *Ref(services().sessionUI->FindView<ShopView>()->object().findChild("Offers"));
  // Each swipe drags the list to the left by 70 % of its middle's x: from 500 to 150. It stops
  // once the card exists, and after eight swipes seekAndTouch reports the offer that wasn't found.
  for (int swipes = 0; swipes < 8 && !find(); ++swipes) {
    const Vec2 middle = Ref(list.find<Rectangle>())->screenRect().center();
    swipe(middle, middle - Vec2{middle.x * 0.7f, 0});
  }
  return seekAndTouch(find) << " for " << offerId;
}

// Returns null until the popup is open and has a card, so it can be handed to touch as a finder
// while the popup is still on its way.
template <class Popup>
static const SceneObject* findBuyButtonOf() {
  const auto* popup = Scenes::find<Popup>();
  const auto* card =
      popup && popup->IsOpen() ? popup->object().template findBelow<ShopItemWidget>() : nullptr;
  return card ? card->object().findChild("Buy") : nullptr;
}

// Until the phone has asked him, nothing is paid. If the server fails by then, he presses the offer again.
void Errands::payWithMoney(const char* offerId) {
  // An error ends the wait, too; otherwise he would stand before its popup until the time is up.
  // If neither comes, the press on the phone's dialog fails and reports it.
  const auto hasFailed = [] { return shows("error_PurchaseFailed_title"); };
  (void)waitUntil([&] { return shows("phone_purchase_yes") || hasFailed(); }, 60);
  // He tries again once. The popup must go first, as the offer lies behind it.
  if (hasFailed()) {
    ASSERT_TRUE(press("btn_OK"));
    ASSERT_TRUE(touch([=] { return findOfferButton(offerId); }));
  }
  ASSERT_TRUE(press("phone_purchase_yes"));
}

// Works out all balances beforehand. With 120 HC and 300 SC, an offer of 500 SC for 20 HC must
// leave 100 HC and 800 SC. Other kinds of cost and reward are left out, and a currency that the
// offer doesn't name must stay as it was.
void Errands::buy(const char* offerId) {
  const StoreOffer& offer = *services().storeController->GetStoreOffers().at(offerId);
  Balances expected = balances();
  for (const Cost& cost : offer.GetCosts())
    if (cost.type == Constants::RewardTypes::kCurrency) expected.at(cost.id) -= cost.amount;
  for (const Reward& reward : offer.GetRewards())
    if (reward.type == Constants::RewardTypes::kCurrency) expected.at(reward.id) += reward.amount;

  // Must be set before the offer is pressed, because payWithMoney waits for this dialog to ask
  // him.
  phone<PurchaseStore>().dialog = "ui/phone/PurchaseDialog.json";
  // Read before the shop opens. From there on only this, the id and the expected balances are
  // used, not the offer itself.
  const bool isPremium = offer.IsPremium();
  ASSERT_TRUE(chooseOffer(offerId));
  if (isPremium)
    ASSERT_NO_FATAL_FAILURE(payWithMoney(offerId));
  else
    ASSERT_TRUE(touch(&findBuyButtonOf<ShopPurchasePopup>));
  // Stamina grows with time, so an exact number wouldn't hold for it.
  for (const auto& [id, amount] : expected)
    if (id != "Stamina" && id != "SquadFreeSkip")
      EXPECT_TRUE(waitUntil([&] { return balance(id) == amount; }, 20)) << id << " after buying " << offerId;
  wait(2);  // What he has bought flies to the counters.
  finish();
}

void Errands::takeTheFreeOffer() {
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Daily_Gift"));
  // He is back on the map here, where the shop's button would still show its hint if the offer
  // hadn't been used up.
  EXPECT_FALSE(shows("btn_Free")) << "the shop's button still promises something for free";
}

// With a key he opens the crate that costs one, without a key the one that an advert pays for, so
// the errand works whatever he has found before.
void Errands::openACrate() {
  const Balances before = balances();
  const bool hasKey = before.at("GachaKey") > 0;
  const char* offerId = hasKey ? "Offer_Crate_Harbour" : "Offer_Store_Crate_Ads";
  phone<AdvertNetwork>().videoDialog = "ui/phone/AdvertDialog.json";
  ASSERT_TRUE(chooseOffer(offerId));
  ASSERT_TRUE(touch(&findBuyButtonOf<ShopRewardDetailPopup>));
  if (!hasKey) ASSERT_TRUE(press("phone_advert_yes"));
  // Waits for the opening to begin. Without this, openCrates further down could find that nothing
  // is being opened yet and return too early.
  ASSERT_TRUE(waitUntil([] { return services().gachaManager->IsOpeningCrates(); }, 20));
  for (const char* button : {"btn_OpenCrate", "btn_Continue", "btn_Collect"})
    ASSERT_TRUE(press(button)) << button;
  ASSERT_TRUE(openCrates());  // What he has found may bring him a new creature.
  // The key must be gone if he had one, and the advert's crate must not cost any.
  EXPECT_EQ(balance("GachaKey"), before.at("GachaKey") - (hasKey ? 1 : 0));
  EXPECT_GE(balance("SC"), before.at("SC") + 100) << "there are coins in each of them";
  finish();
}

void Errands::joinTheClub() {
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Subscription"));
  // The subscription isn't a currency, so the balances that buy checks can't tell whether it has
  // become active.
  EXPECT_EQ(services().userDataController->GetSubscriptionDataController().GetActiveSubscriptionIds().size(),
            1);
}

void Errands::earnAtTheOfferWall() {
  const std::int32_t amber = balance("HC");
  phone<AdvertNetwork>().offerWallDialog = "ui/phone/OfferWallDialog.json";
  ASSERT_TRUE(chooseOffer("Offer_Offerwall"));
  ASSERT_TRUE(press("phone_offerwall_yes"));
  // He answers the dialog first, and the amber comes some time later, so the balance is waited for
  // and not read at once.
  EXPECT_TRUE(waitUntil([&] { return balance("HC") == amber + 5; }, 60));
  finish();
}

// ---- Gifts and rewards

void Errands::claimTheDaysGifts() {
  // Counts the calendars that gave something. One without a tab or without a gift is passed over,
  // so only this number shows that any was claimed at all.
  int claims = 0;
  const Balances before = balances();
  ASSERT_TRUE(open<WelcomeBackState>("WelcomeBackButton"));
  // Finds a day in the calendar that is open at the time, so the tab must be pressed before.
  const auto findGift = []() -> const SceneObject* {
    for (const auto* day : Scenes::findAll<WelcomeBackDayWidget>())
      if (day->GetState() == WelcomeBackDayState::CanBeCollected) return &day->object();
    return nullptr;
  };
  for (const auto& [id, calendar] :
       services().gameDefinitionDataController->GetGameContent().WelcomeBackCalendars) {
    const std::string tab = format("WelcomeBack_{0}_tab", id);
    if (!shows(tab)) continue;
    ASSERT_TRUE(press(tab));
    wait(0.5);
    if (!findGift()) continue;
    ASSERT_TRUE(touch(findGift));
    ASSERT_TRUE(collect());
    EXPECT_FALSE(findGift()) << "there is one a day in " << id.view();
    ++claims;
  }
  EXPECT_GT(claims, 0) << "no calendar has a gift for him";
  EXPECT_TRUE(hasMoreThan(before));
  finish();
}

// Takes the first reward by its own button and the rest by the button for all of them. The
// callback asks the profile, not the screen, whether anything is left.
void Errands::claimAllOf(const char* tab, const std::function<bool()>& isAnyClaimable) {
  const Balances before = balances();
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 10));
  ASSERT_TRUE(press(tab));
  wait(1);
  // The errand must come late enough in the story for something to be completed by then.
  ASSERT_TRUE(isAnyClaimable()) << "nothing is done";
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(collect());
  while (isAnyClaimable()) {  // Claims may themselves complete a step.
    ASSERT_TRUE(press("challenges_claim_all"));
    ASSERT_TRUE(collect());
  }
  EXPECT_TRUE(hasMoreThan(before));
  // The profile has nothing left by now; the screen may take a moment longer to remove its last
  // button.
  EXPECT_TRUE(waitUntil([] { return !Screen::findButton(Screen::wording("btn_Claim")); }, 5));
  finish();
}

void Errands::claimTheTasks() {
  claimAllOf("challenges_today", [] {
    return services().userDataController->GetDailyObjectiveDataController().AreAnyDailyObjectivesClaimable();
  });
}

void Errands::claimTheAchievements() {
  claimAllOf("challenges_achievements", [] {
    return services().userDataController->GetAchievementDataController().AreAnyAchievementsClaimable();
  });
}

// Tries the title first and swipes only if it isn't within reach, up to 15 times. The last failure
// is returned, also when the inbox shows no message to swipe at.
Errands::Result Errands::openMessage(const std::string& title) {
  Result opened = press(title);
  for (int swipes = 0; !opened && swipes < 15; ++swipes) {
    const auto* message = Scenes::find<MessagePreviewWidget>();
    if (!message) return opened;
    const Rect list = message->object().findAbove<ScrollView>()->viewport().screenRect();
    // Moves by a third of the visible list, for example by 300 of 900, so that what is seen before
    // and after overlaps and no message is passed by.
    swipe(list.center(), list.center() + Vec2{0, list.height / 3});
    wait(0.5);
    opened = press(title);
  }
  return opened;
}

void Errands::claimTheMessages() {
  const MessageDataController& inbox = services().userDataController->GetMessageDataController();
  // Finds the first message with a reward that he hasn't claimed; null means that nothing is left
  // to claim.
  const auto findGift = [&]() -> const InboxMessage* {
    for (const auto& message : inbox.GetAllMessages())
      if (message->GetReward() && !message->GetReward()->IsClaimed()) return message.get();
    return nullptr;
  };
  const Balances before = balances();
  ASSERT_TRUE(open<InboxState>("InboxButton"));
  // The messages may arrive only after the inbox has opened.
  ASSERT_TRUE(waitUntil(findGift, 10)) << "; no message has anything for him";
  // Kept as a copy, since the message is deleted further down and its title is still needed to see
  // that it has gone.
  const std::string title = findGift()->GetTitleLocalizationKey();
  ASSERT_TRUE(openMessage(title));
  ASSERT_TRUE(touch("MessageAction"));
  ASSERT_TRUE(collect());
  // The button for all is needed only if the first message wasn't the last with a gift.
  if (findGift()) {
    ASSERT_TRUE(touch("ClaimAllMessages"));
    ASSERT_TRUE(collect());
  }
  EXPECT_FALSE(findGift());
  EXPECT_TRUE(hasMoreThan(before));

  // The message with the gift has been opened, so it counts as read and must go with the others.
  ASSERT_TRUE(touch("DeleteReadMessages"));
  ASSERT_TRUE(press("btn_Delete"));
  EXPECT_TRUE(waitUntil([&] { return !shows(title); }, 5));
  finish();
}

void Errands::claimACode() {
  const std::int32_t amber = balance("HC");
  // The link reaches the game from outside, so there is no screen to open first: the reward must
  // appear wherever he is.
  phone<Attribution>().openLink("https://tessarin.example/open?action=promocode&code=LANDFALL");
  ASSERT_TRUE(collect());
  EXPECT_EQ(balance("HC"), amber + 25);
  finish();
}

// Each leads somewhere.
void Errands::readTheNews() {
  ASSERT_TRUE(open<NewsState>("NewsButton"));
  ASSERT_TRUE(touch("NewsAction"));
  // Where the news leads depends on its content, so leaving the screen is all that is checked.
  EXPECT_TRUE(waitUntil([] { return !isIn<NewsState>(); }, 5));
  finish();
}

// ---- Squads

void Errands::sendASquad() {
  // Used twice, since finish and the new launch in between take him away from the list.
  const auto openList = [this] {
    const Result isThere = press("hub_squads");
    return isThere ? waitUntil([] { return isIn<SquadMissionListState>(); }, 10) : isThere;
  };
  ASSERT_TRUE(openList());
  ASSERT_TRUE(press("squadMission_go")) << "; nobody is ready";
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_onItsWay"); }, 10));
  ASSERT_NO_FATAL_FAILURE(finish());
  // Nine hours later the squad must be back, so a longer squad mission would need more here.
  ASSERT_TRUE(comeBackLater(9));

  // Noted only after the nine hours; what they have refilled would otherwise pass for the squad's
  // reward.
  const Balances before = balances();
  ASSERT_TRUE(openList());
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_Reward_Completion_title"); }, 10));
  ASSERT_TRUE(press("btn_Collect"));
  EXPECT_TRUE(waitUntil([&] { return hasMoreThan(before); }, 10));
  EXPECT_FALSE(shows("squadMission_isBack"));
  finish();
}

// ---- The live events

const SceneObject* Errands::findNode(const std::string& missionId) {
  // The qualified name is needed: without it the method would find itself. What is returned is the
  // node's button, as that is what takes the touch, or null when the map doesn't show the mission.
  const Node* node = Tessarin::findNode(missionId);
  return node ? &node->object().findBelow<Button>()->object() : nullptr;
}

// Comes back when the event has at least three hours left. If it starts in two hours, he returns
// in three, one hour after the start. If it runs and has time left, untilThen is negative and he
// stays.
void Errands::waitForEvent(const char* eventId) {
  constexpr double longEnough = 3 * 3600;
  const auto& events = services().userDataController->GetEventDataController();
  const DataModels::TessarinEvent& event =
      services().gameDefinitionDataController->GetGameContent().Events.at(eventId);
  const double now = VantorTimeExtensions::NowInSeconds(*services().vantorTime);
  const EventDates dates = events.GetEventDates(event);
  double untilThen = static_cast<double>(dates.StartDate) - now;
  // Too little is left of this round, so the next one counts. Begun 20 hours ago, with one hour to
  // go and repeated after 168, the event starts again in 148 hours, and he returns in 149.
  if (now + longEnough > static_cast<double>(dates.EndDate)) untilThen += event.repetitionOffset;
  if (untilThen > 0) ASSERT_TRUE(comeBackLater(untilThen / 3600 + 1));
}

// The state alone isn't enough: the view must have finished opening and the pointers must be on
// again, or the next touch would come too early.
bool Errands::isInTheEvents() {
  const auto* events = Scenes::find<EventView>();
  return events && events->GetState() == Aldoran::UI::ViewState::Opened && isIn<MissionSelectionState>() &&
         Pointers::enabled();
}

void Errands::openEvent(const char* eventId) {
  ASSERT_NO_FATAL_FAILURE(waitForEvent(eventId));
  // Read after waitForEvent, since its new launch loads the content anew.
  const Text name =
      services().gameDefinitionDataController->GetGameContent().Events.at(eventId).nameLocalizationKey;
  ASSERT_TRUE(press("hub_events"));
  ASSERT_TRUE(waitUntil(&isInTheEvents, 10));
  wait(1);
  // Without a button of that name, the event is the one already shown, and there is nothing to
  // choose.
  if (!Screen::findButton(Screen::wording(name))) return;
  ASSERT_TRUE(press(name));  // Another event is more urgent.
  wait(2);
}

// He has chosen the event's mission. Afterwards its ranking opens by itself, and he is in it.
void Errands::fightForARank(const char* leaderboardId) {
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return isIn<MissionState>(); }, 30));
  // A fight from an event leads back to the events and not to the plain map, so fight in the
  // story's test couldn't wait for its end.
  ASSERT_TRUE(playUntil(&isInTheEvents, 900));
  (void)playUntil([] { return false; }, 5);  // He may have reached another league.

  const auto& leaderboards = services().userDataController->GetLeaderboardsController().GetLeaderboards();
  // The ranking may not be loaded yet; until it is, and he is in it, the answer is no.
  const auto isRanked = [&] {
    const auto* scores = leaderboards.find(leaderboardId);
    return scores && (*scores)->ScoreByUserId.contains(userId());
  };
  ASSERT_TRUE(waitUntil(isRanked, 10)) << "; his fight has no score";
  EXPECT_TRUE(shows("leaderboard_toMe"));
}

// Buys only if he can and still has a use for it. How many tokens he has depends on his play, so
// returning without a purchase isn't a failure. The offer's first cost is taken as its price in
// tokens.
void Errands::spendTheStormsTokens() {
  const StoreOffer& offer = *services().storeController->GetStoreOffers().at("Offer_Storm_Raptor");
  if (balance("StormToken") < offer.GetCosts().front().amount) return;
  if (ShopOfferUtils::FindWhoNeedsNoMore(offer, *services().userDataController,
                                         services().gameDefinitionDataController->GetGameContent()))
    return;
  ASSERT_NO_FATAL_FAILURE(buy("Offer_Storm_Raptor"));
}

void Errands::playTheStorm() {
  ASSERT_NO_FATAL_FAILURE(openEvent(storm));
  // Noted after openEvent, which may have let days pass and launched anew.
  const Balances before = balances();
  ASSERT_TRUE(press("events_ranking"));
  ASSERT_TRUE(press("leagues_play"));
  ASSERT_NO_FATAL_FAILURE(fightForARank("Leaderboard_Storm"));

  ASSERT_TRUE(press("events_goals"));
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(collect());
  // At least 20 for the goal; the fight itself may have brought more.
  EXPECT_GE(balance("StormToken"), before.at("StormToken") + 20);
  ASSERT_NO_FATAL_FAILURE(finish());
  spendTheStormsTokens();
}

void Errands::playTheTide() {
  ASSERT_NO_FATAL_FAILURE(openEvent(tide));
  // Taken before the fight but after the event has opened, so that the gain is the fight's own.
  const std::int32_t shells = balance("TideShell");
  const auto find = [] { return findNode("Mission_Tide_01"); };
  ASSERT_TRUE(waitUntil([&] { return find() != nullptr; }, 30));  // The backend tells what is open.
  // It explains itself first, perhaps under an error popup.
  if (waitUntil([] { return Screen::findIconButton("close").has_value(); }, 5))
    ASSERT_TRUE(touchIcon("close"));
  wait(1);
  // The event has its own map, and the node may be off the screen.
  ASSERT_TRUE(seekAndTouch(find));
  ASSERT_NO_FATAL_FAILURE(fightForARank("Leaderboard_Tide"));
  EXPECT_GT(balance("TideShell"), shells);
  finish();
}

void Errands::claimThePrizeOfTheStorm() {
  constexpr double week = 7 * 24;
  // The ranking must have closed for its prize to be sent, and a week, 168 hours, is taken as
  // enough for that. He must have fought in the storm before.
  ASSERT_TRUE(comeBackLater(week));
  ASSERT_TRUE(open<InboxState>("InboxButton"));
  EXPECT_TRUE(openMessage("inbox_leaderboard_title"));
  // claimTheMessages opens the inbox itself and needs the map for it. It takes the gifts in the
  // inbox's order, so the prize needn't be the first.
  ASSERT_TRUE(returnToTheMap());
  claimTheMessages();
}

// ---- The settings

static const SceneObject* findSwitch(const char* labelKey) {
  // Switches are told apart only by their label as it is shown, so the key is turned into its
  // wording in the current language. The part to touch is the track.
  for (const auto* each : Scenes::findAll<SettingsToggleButton>())
    if (std::ranges::count(Screen::textsOf(each->object()), Screen::wording(labelKey)) > 0)
      return each->object().findChild("Track");
  return nullptr;
}

void Errands::switchSound(const char* labelKey, std::string_view storedKey) {
  // The sound must be on at first: one touch stores 0, the next 1, which leaves the setting as it
  // was. If nothing is stored, it reads as 1.
  for (const int state : {0, 1}) {
    ASSERT_TRUE(touch([=] { return findSwitch(labelKey); })) << labelKey;
    EXPECT_EQ(KeyValueStoreUtils::GetInt(storedKey, 1), state) << labelKey;
  }
}

void Errands::changeLanguage(const char* from, const char* to) {
  // The button with the current language's name opens the list, so "from" must be the language in
  // use.
  ASSERT_TRUE(press(Culture(from).GetNiceName()));
  ASSERT_TRUE(press(Culture(to).GetNiceName()));
  EXPECT_TRUE(
      waitUntil([=] { return services().localizationProvider->GetCurrentCulture().GetName() == to; }, 5));
  wait(0.5);
  ASSERT_TRUE(press("btn_OK"));  // It closes the list.
  EXPECT_TRUE(waitUntil([] { return shows("settings_title"); }, 5));
}

// Starts and ends in the settings. Each text is closed before the next is opened, and the last
// wait makes sure that he is back.
void Errands::lookAtTheTexts() {
  ASSERT_TRUE(press("settings_Privacy_title"));
  ASSERT_TRUE(press("btn_Eula"));
  ASSERT_TRUE(press("btn_Close"));
  ASSERT_TRUE(press("settings_Support_title"));
  ASSERT_TRUE(press("btn_CustomerSupport"));
  ASSERT_TRUE(waitUntil([] { return shows("helpCentre_title"); }, 10));
  ASSERT_TRUE(touchIcon("close"));
  ASSERT_TRUE(press("btn_Credits"));
  ASSERT_TRUE(waitUntil([] { return isIn<CreditsState>(); }, 5));
  ASSERT_TRUE(touchIcon("arrow-left"));
  ASSERT_TRUE(press("btn_Legal"));
  ASSERT_TRUE(waitUntil([] { return isIn<LegalState>(); }, 5));
  ASSERT_TRUE(touchIcon("arrow-left"));
  ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }, 5));
}

void Errands::changeTheSettings() {
  using namespace Constants::PlayerPrefStrings;
  ASSERT_TRUE(open<MapSettingsState>("SettingsButton"));
  ASSERT_TRUE(press("settings_Options_title"));
  ASSERT_NO_FATAL_FAILURE(switchSound("pause_effects", SFXEnabled));
  ASSERT_NO_FATAL_FAILURE(switchSound("pause_music", MusicEnabled));

  const auto* slider = Scenes::find<Slider>();
  ASSERT_TRUE(slider);
  const auto level = [] { return Device::preferences().getInt(Quality); };
  // Remembered so that the quality can be put back at the end.
  const float usual = slider->normalizedValue();
  const Rect place = Ref(slider->object().find<Rectangle>())->screenRect();
  // The usual value comes last and restores the setting.
  for (const float value : {0.f, 1.f, usual}) {
    // The touches keep away from the slider's very ends: 0 lands at 8 % of its width, 0.5 in the
    // middle and 1 at 92 %.
    touchAt(place.pointAt({lerp(0.08f, 0.92f, value), 0.5f}));
    EXPECT_EQ(level(), toInt(slider->value())) << "a weak phone has fewer levels than the slider";
  }
  EXPECT_EQ(slider->normalizedValue(), usual);

  ASSERT_NO_FATAL_FAILURE(changeLanguage("en-US", "de-DE"));
  // Back to the first language, so that what follows runs in the one he began with.
  ASSERT_NO_FATAL_FAILURE(changeLanguage("de-DE", "en-US"));
  ASSERT_NO_FATAL_FAILURE(lookAtTheTexts());
  finish();
}

void Errands::changeHisName() {
  const PlayerDataController& player = services().userDataController->GetPlayerDataController();
  // The new name must differ from the present one, or the wait for it would end at once without
  // any change.
  const std::string name = player.GetPlayerName() == "Marlow" ? "Ishmael" : "Marlow";
  ASSERT_TRUE(open<SanctuaryState>("SanctuaryButton"));
  ASSERT_TRUE(touchIcon("pencil"));
  ASSERT_TRUE(touch([]() -> const SceneObject* {
    const auto* field = Scenes::find<TextInput>();
    return field ? &field->object() : nullptr;
  }));
  // Selecting everything first makes the typing replace the old name instead of adding to it. The
  // name is widened char by char, which is right for plain ASCII only.
  Input::type(std::u32string{typedAs(EditKey::SelectAll)} + std::u32string(name.begin(), name.end()));
  ASSERT_TRUE(press("btn_Confirm"));
  EXPECT_TRUE(waitUntil([&] { return player.GetPlayerName() == name; }, 10));
  ASSERT_NO_FATAL_FAILURE(finish());
  EXPECT_TRUE(Screen::shows(name)) << "beside his level";
}

}  // namespace Tessarin

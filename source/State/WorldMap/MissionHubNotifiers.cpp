/*
 * Works out which badges the buttons on the map's screen show and hands each result to the view.
 * It reads the player's data, the shop's current offers and values kept on the device. The
 * constructor subscribes to changes of achievements, daily objectives and squad missions, while
 * the badges for characters and the shop are worked out again in UpdateAll. WatchSquads covers the
 * one change that comes with time alone, a squad whose mission ends. The static lookups need no
 * object of this class, so other screens can ask what the shop shows now.
 */
#include "State/WorldMap/MissionHubNotifiers.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "GameData/GameContent.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/StoreController.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "engine/text/Format.h"

namespace Tessarin {

using namespace Constants::PlayerPrefStrings;

// Sets no badge itself, so UpdateAll has to be called for the first values.
MissionHubNotifiers::MissionHubNotifiers(const SessionServices& services, Ref<WorldMapCenterView> view)
    : _services(services), _view(std::move(view)) {
  const UserDataController& userData = *_services.userDataController;
  userData.GetAchievementDataController().OnAchievementsUpdated.add(
      this, [this](const auto&, const auto&) { UpdateChallenges(); });
  userData.GetDailyObjectiveDataController().OnDailyObjectivesUpdated.add(
      this, [this](const auto&, const auto&) { UpdateChallenges(); });
  // Squad missions get a handler of their own because new data also changes the refresh time that
  // the view shows.
  userData.GetSquadMissionsDataController().OnDataUpdated.add(
      this, &MissionHubNotifiers::HandleSquadMissionsUpdated);
}

void MissionHubNotifiers::UpdateAll() {
  _view->SetCharactersNotifier(IsAnyCharacterNew(Constants::CharacterTypes::kHero));
  _view->SetDinosaursNotifier(IsAnyCharacterNew(Constants::CharacterTypes::kCompanion));
  UpdateSquadMissions();
  UpdateChallenges();
  UpdateShop();
}

// A character counts as new until the player has looked at it in the roster.
bool MissionHubNotifiers::IsAnyCharacterNew(std::string_view type) const {
  const auto& owned = _services.userDataController->GetOwnedCharacters();
  return std::ranges::any_of(
      _services.gameDefinitionDataController->GetGameContent().Characters, [&](const auto& entry) {
        // A missing key reads as 1, so an owned character without a stored value counts as new.
        // Any stored number other than 1 ends that.
        return entry.value.type == type && owned.contains(entry.value.id) &&
               KeyValueStoreUtils::GetInt(format(CharacterIsNewlyUpdated, entry.value.id), 1) == 1;
      });
}

void MissionHubNotifiers::UpdateChallenges() const {
  const UserDataController& userData = *_services.userDataController;
  // Both sources share one badge, so a change in either one asks both again. Otherwise claiming
  // the last achievement could hide a daily objective that is still waiting.
  _view->SetChallengesNotifier(userData.GetAchievementDataController().AreAnyAchievementsClaimable() ||
                               userData.GetDailyObjectiveDataController().AreAnyDailyObjectivesClaimable());
}

// ---- Squad missions

void MissionHubNotifiers::HandleSquadMissionsUpdated() {
  // UpdateAll redoes just the badge; the time of the next refresh reaches the view here.
  _view->SetupSquadMission(SquadMissionUtils::GetNextRefreshTime(
      *_services.userDataController, _services.gameDefinitionDataController->GetGameContent()));
  UpdateSquadMissions();
}

void MissionHubNotifiers::UpdateSquadMissions() const { _view->SetSquadMissionNotifier(HasSquadNews()); }

// The order of the checks matters: no active missions means no badge at all, then come new
// missions, and a returned squad is looked for last.
bool MissionHubNotifiers::HasSquadNews() const {
  const SquadMissionsDataController& missions =
      _services.userDataController->GetSquadMissionsDataController();
  if (missions.GetActiveSquadMissionIds().empty()) return false;
  // Without a stored time there is nothing to compare with, so the missions count as unseen.
  if (!KeyValueStoreUtils::Exists(kSquadMissionNextRefreshTime)) return true;
  // The time was stored as a float, which is off by a minute or so.
  const float seen = KeyValueStoreUtils::GetFloat(kSquadMissionNextRefreshTime, 0);
  // Both times are compared as floats, with a tolerance of one millionth of the larger one. Near
  // 1,700,000,000 neighbouring floats are 128 apart and the tolerance is 1,700, so rounding alone
  // does not light the badge, but a gap of 1,700 or more does.
  const auto now = static_cast<float>(missions.GetNextRefreshTime());
  if (std::abs(now - seen) >= 1e-6f * std::max(std::abs(now), std::abs(seen))) return true;
  return IsAnySquadBack();
}

// An action whose end has passed counts even while its claimable flag is still false. That lets
// the badge appear without an update of the data. A missing queue means that no squad is back.
bool MissionHubNotifiers::IsAnySquadBack() const {
  const ActionQueueInstance* queue = SquadMissionUtils::GetDefaultActionQueue(*_services.userDataController);
  return queue && std::ranges::any_of(queue->actions, [this](const ActionInstance& action) {
           return action.claimable ||
                  VantorTimeExtensions::SecondsUntil(*_services.vantorTime, action.computedEndDate) <= 0;
         });
}

// Can turn the badge on but not off. The view is asked first, so the queue is not searched while
// the badge shows. The change goes through UpdateSquadMissions, which keeps the rule that there is
// no badge without active missions.
void MissionHubNotifiers::WatchSquads() {
  if (!_view->IsSquadMissionNotificationOn() && IsAnySquadBack()) UpdateSquadMissions();
}

// ---- The shop

MissionHubNotifiers::StoreItems MissionHubNotifiers::FindCurrentStoreItems(const SessionServices& services) {
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, offer] : services.storeController->GetStoreOffers()) offers.push_back(offer);
  StoreItems items;
  OfferOverrides overrides;
  // The overrides are needed for this call but are not handed on; callers get the items alone.
  ShopOfferUtils::FillCurrentStoreItems(
      offers, items, overrides, *services.userDataController,
      services.gameDefinitionDataController->GetGameContent(),
      PaymentFeatures::From([&services](std::string_view feature) {
        return services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled(feature);
      }));
  return items;
}

std::vector<std::shared_ptr<IStoreOffer>> MissionHubNotifiers::FindCurrentStoreOffers(
    const SessionServices& services) {
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  // The cast gives null for an entry that is not an offer, which drops it. The kept pointers share
  // ownership, so they outlive the temporary map.
  for (const auto& [id, item] : FindCurrentStoreItems(services))
    if (auto offer = std::dynamic_pointer_cast<IStoreOffer>(item)) offers.push_back(std::move(offer));
  return offers;
}

// Takes the first current offer whose item size is "VIP".
std::shared_ptr<IStoreOffer> MissionHubNotifiers::FindClubOffer(const SessionServices& services) {
  const auto offers = FindCurrentStoreOffers(services);
  const auto club =
      std::ranges::find(offers, Text("VIP"), [](const auto& offer) { return offer->GetItemSize(); });
  return club == offers.end() ? nullptr : *club;
}

// On the first run on a device both signs go on without a look at the offers. The key is written
// at once, so the next call already judges the real offers. What counts is that the key exists,
// not its value.
void MissionHubNotifiers::UpdateShop() const {
  bool hasNews = false, hasFreeOffer = false;
  if (!KeyValueStoreUtils::Exists(FirstShopOffersLoad)) {
    KeyValueStoreUtils::SetInt(FirstShopOffersLoad, 0);
    hasNews = hasFreeOffer = true;
  } else {
    for (const auto& offer : FindCurrentStoreOffers(_services)) {
      hasNews |= ShopOfferUtils::HasNotifier(*offer);
      hasFreeOffer |= _services.storeController->IsFreeAndPurchasable(*offer);
    }
  }
  _view->SetShopNotifier(hasNews);
  _view->SetFreeBanner(hasFreeOffer);
}

}  // namespace Tessarin

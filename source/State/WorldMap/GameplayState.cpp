/*
 * Surrounds play after the login. Entering subscribes to progress updates, sets the target context
 * and informs the tutorial; GetTransition then turns the target into the first inner state. Update
 * requests new daily objectives when the current set has ended. The two handlers turn completed
 * achievements and objectives into toasts, and use values stored on the device to tell news from
 * what is already known.
 */
#include "State/WorldMap/GameplayState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ToastData.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Mission/LaunchFTUEMissionState.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/DailyObjectivesRequest.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/FTUEEvents.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/Toasts/IToastController.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Notifications/NotificationsController.h"

namespace Tessarin {
namespace {

using namespace Constants::PlayerPrefStrings;

// Counted from the start of the last request, not from its answer.
constexpr double kSecondsBetweenRefreshes = 60;

// Returns the texts of a challenge: its own, or else those that are derived from its id.
template <class GameSpecificData>
std::shared_ptr<ToastData> MakeToast(ToastData::ToastType type, const Text& id, const GameSpecificData& data,
                                     ToastData::ProgressData progress) {
  const auto toast = std::make_shared<ToastData>();
  toast->Type = type;
  toast->GroupId = id;
  // Each override replaces only its own text: the id "win_5" with just a title override still gets
  // the description key "win_5_desc".
  toast->TitleLocKey = data.titleOverridenLocKey.empty() ? Text(id + "_title") : data.titleOverridenLocKey;
  toast->DescriptionLocKey = data.descOverridenLocKey.empty() ? Text(id + "_desc") : data.descOverridenLocKey;
  toast->Progress = progress;
  return toast;
}

}  // namespace

void GameplayState::OnEnter() {
  UIInputUtils::ResetInput();
  const SessionServices& services = GetServices();
  const UserDataController& userData = *services.userDataController;
  // Subscribing comes early, so an update raised during the rest of the entry already reaches the
  // handlers.
  userData.GetAchievementDataController().OnAchievementsUpdated.add(
      this, &GameplayState::HandleAchievementsUpdated);
  userData.GetDailyObjectiveDataController().OnDailyObjectivesUpdated.add(
      this, &GameplayState::HandleDailyObjectivesUpdated);

  // The target comes before the last two events: the tutorial may answer them with another one.
  const Ref<FTUEDatabase> tutorial = services.databaseController->GetDatabases()->FTUEDatabase;
  // The tutorial database may be absent. Then only the events are left out, and the rest of the
  // entry runs as usual.
  if (tutorial) FTUEEvents::SendEvent(tutorial->BlockToastersEvent);
  // The location has to be stored before the target context lets the world map be entered, so that
  // it is already waiting there.
  DelayNotificationGoTo();
  GetTessarinStateMachine().SetTargetContext(ContextType::WorldMap);
  if (tutorial) FTUEEvents::SendEvent(tutorial->EnterGameplayEvent);
  if (tutorial) FTUEEvents::SendEvent(tutorial->EnterGameplayUIEvent);
  services.frozenCurrenciesManager->UnfreezeAllCurrencies(/*skipSequence=*/false);
}

// When the player has opened the game through a notification, its target is opened as soon as the world map
// is ready.
void GameplayState::DelayNotificationGoTo() const {
  const Text data = Aldoran::Notifications::NotificationsController::GetDataFromLastRespondedNotification();
  // Blank data leaves a location that was delayed earlier in place, whereas data that can't be
  // read clears it.
  if (isBlank(data)) return;
  if (auto goTo = GetServices().jsonSerializer->TryDeserialize<GoToData>(data))
    GetServices().goToController->DelayedGoToLocation(*std::move(goTo));
  else
    GetServices().goToController->ClearDelayedLocation();
}

// Chooses the first state inside this one. While there is any, the result has no effect.
Transition GameplayState::GetTransition() {
  // OnEnter sets WorldMap, so the map is the usual result, unless the target is changed before
  // this is asked. A target without a case, such as Event, gives no transition, and the choice
  // stays open until the target changes.
  switch (GetTessarinStateMachine().GetTargetContext().Type) {
    case ContextType::WorldMap:
    case ContextType::WelcomeBack:
      return Transition::InnerEntry<WorldMapState>({.TransitionType = WorldMapTransitionType::Boot});
    case ContextType::LaunchFTUEMission: return Transition::InnerEntry<LaunchFTUEMissionState>();
    default: return Transition::None();
  }
}

void GameplayState::Update(float) {
  const SessionServices& services = GetServices();
  // Returning before anything is marked as requested keeps the refresh possible once the login is
  // complete.
  if (services.vantorLoginHelper->GetVantorLogin().GetState() != Aldoran::Vantor::Login::LoginState::LoggedIn)
    return;
  DailyObjectiveDataController& objectives = services.userDataController->GetDailyObjectiveDataController();
  const std::int64_t endsAt = objectives.GetEndsAt();
  const double now = VantorTimeExtensions::NowInSeconds(*services.vantorTime);
  // A refresh waits while a request is marked as sent, while the set still runs, when this end
  // time was already asked about, or within 60 seconds of the last request. Say a set ended at
  // 5000 and was refreshed at 5001. If the answer ends at 5002, it is over too, but its end time
  // is new, so it can be refreshed from 5061 on, provided the mark has been cleared by then.
  if (objectives.ForcedRefreshRequestSent || endsAt > now || endsAt == _refreshedEndsAt ||
      now < _refreshedAt + kSecondsBetweenRefreshes)
    return;
  // The backend may still be busy with the change of day, and answer with a set that is over too.
  _refreshedEndsAt = endsAt;
  _refreshedAt = now;
  // Marked before the fetch starts, because Update keeps running while the request is under way
  // and would otherwise see no sign of it in the shared controller.
  objectives.ForcedRefreshRequestSent = true;
  forget(FetchDailyObjectivesAsync(services.backendCore));
}

// ---- Toasts

void GameplayState::HandleAchievementsUpdated(
    const AchievementDataController::Achievements& completedAchievements, const List<Reward>&) {
  // The first list after a login is no news.
  Preferences& preferences = Device::preferences();
  if (preferences.getInt(kAchievementsRefreshed, 0) == 0) {
    preferences.setInt(kAchievementsRefreshed, 1);
    return;
  }
  // The list can name achievements that were announced before, so each one is checked against the
  // device's stored values.
  for (const auto& progress : completedAchievements) {
    const AchievementDefinition& achievement = progress->GetAchievement();
    const auto& tier = progress->GetAchievementState().lastCompletedTier;
    // The tier is part of the key, so a second tier of the same achievement is news again. Without
    // a completed tier that part is empty, and the achievement has a single key.
    const std::string key =
        format(kAchievementTierCompleted, achievement.id, tier ? std::to_string(*tier) : std::string());
    if (!isBlank(KeyValueStoreUtils::GetString(key, {}))) continue;
    // Only whether this value is blank is ever tested here; the id serves as a text that isn't.
    KeyValueStoreUtils::SetString(key, achievement.id);
    // Amount and Total both describe the current tier, which need not be the completed one that
    // the key names.
    const auto currentTier = static_cast<std::size_t>(progress->GetCurrentTierIndex());
    GetServices().toastController->AddToastToQueue(
        MakeToast(ToastData::ToastType::AchievementCompleted, achievement.id, achievement.gameSpecificData,
                  {.Amount = static_cast<float>(progress->GetCurrentProgress()),
                   .Total = static_cast<float>(achievement.tiers[currentTier].nbRepetitions)}));
  }
}

void GameplayState::HandleDailyObjectivesUpdated(
    const DailyObjectiveDataController::Objectives& completedDailyObjectives, const List<Reward>&) {
  for (const auto& progress : completedDailyObjectives) {
    const DailyObjectiveDefinition& objective = progress->GetDailyObjective();
    // The device has not seen it pending: it is no news.
    const std::string key = format(kPlayerPrefLastSeenState, objective.id);
    // The test is the reverse of the one for achievements: there a stored value silences the
    // toast, here a missing one does.
    if (isBlank(KeyValueStoreUtils::GetString(key, {}))) continue;
    // The flag holds back only the toast. The stored state is written below in either case.
    if (objective.gameSpecificData.showToaster)
      GetServices().toastController->AddToastToQueue(
          MakeToast(ToastData::ToastType::DailyObjectiveCompleted, objective.id, objective.gameSpecificData,
                    {.Amount = static_cast<float>(progress->GetUserObjective().completion.goal),
                     .Total = static_cast<float>(objective.completion.goal.amount)}));
    KeyValueStoreUtils::SetString(key, "DailyObjectiveState");
  }
}

}  // namespace Tessarin

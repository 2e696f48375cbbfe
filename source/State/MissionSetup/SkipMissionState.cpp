/*
 * Presents a skipped mission on the view for finished missions, and sends its rewards to the world
 * map's header when the player leaves. OnEnter() takes the mission, difficulty and rewards from
 * the map's setup controller, fills the view and clears the selection. OnExit() reads the same
 * rewards again, unfreezes their currencies and starts the flying icons, and the first landing
 * updates the header.
 */
#include "State/MissionSetup/SkipMissionState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Templates/Databases.h"
#include "GameData/GameContent.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/EndMissionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

static std::vector<ObjectiveData> GetCompletedObjectives(const Mission& mission, const GameContent& content,
                                                         const ObjectivesDatabase& database) {
  std::vector<ObjectiveData> lines;
  // Only the first entry of tagObjectives is used below, and front() needs a list that isn't
  // empty.
  if (mission.tagObjectives.empty()) return lines;
  for (const MissionObjectives& each : mission.tagObjectives.front().missionObjectives) {
    // Hidden objectives, unknown ids and objectives without a template get no line.
    const Objective* objective = each.isHidden ? nullptr : content.Objectives.find(each.objectiveId);
    const ObjectiveTemplate* look = objective ? GetObjectiveTemplate(*objective, database) : nullptr;
    if (!look) continue;
    // Nothing was played, so the objective's count stands in for the progress as well: a count of
    // 5 gives 5 and 5.
    lines.push_back(
        {std::make_shared<ObjectiveProgress>(objective->count, objective->count),
         {.LocalizationKey = look->UILocalizationKey, .CountLocalizationKey = look->UICountLocalizationKey}});
  }
  return lines;
}

void SkipMissionState::OnEnter() {
  const SessionServices& services = GetServices();
  MissionSetupController& setup =
      *GetOuterState<WorldMapState>()->GetMap().GetStandardMissionSetupController();
  const Mission* mission = setup.GetSelectedMission();
  const MissionDifficulty* difficulty = setup.GetSelectedDifficulty();
  if (!mission) {  // A link leads here, not a skipped mission.
    GoBack();
    return;
  }
  // The counters don't show the rewards before they fly in.
  services.sessionUI->FindView<WorldMapHeaderView>()->SetReceivedRewards(setup.GetSkipRewards());

  _endMissionView = services.sessionUI->ShowView<EndMissionView>(
      {.Data = {.Mission = mission,
                .Difficulty = difficulty,
                .IsMissionSuccessful = true,
                .ObjectivesData =
                    GetCompletedObjectives(*mission, services.gameDefinitionDataController->GetGameContent(),
                                           *services.databaseController->GetDatabases()->ObjectivesDatabase)},
       .SkipMissionRewards = setup.GetSkipRewards()});
  _endMissionView->OnCloseRequested.add(this, [this] { GoBack(); });
  ListenForAdverts();
  // The view has its data by now. Clearing keeps the cached rewards, which OnExit() needs, and a
  // later entry without a new selection goes straight back.
  setup.ClearSelectedMission();
}

void SkipMissionState::OnExit() {
  // Null when OnEnter() found no mission and went back, so there is nothing to unfreeze or to let
  // fly.
  if (!_endMissionView) return;
  const SessionServices& services = GetServices();
  const List<Reward> rewards =
      GetOuterState<WorldMapState>()->GetMap().GetStandardMissionSetupController()->GetSkipRewards();
  services.frozenCurrenciesManager->UnfreezeCurrencies(rewards);
  const Ref header = services.sessionUI->FindView<WorldMapHeaderView>();
  const Ref doobers = services.sessionUI->FindView<DoobersView>();
  // Without icons no landing would ever update the header, so it is done at once. The held-back
  // rewards are cleared first, so that the new texts include them.
  if (!doobers->ShowDoobers(rewards)) {
    header->ClearReceivedRewards();
    header->UpdateAllCurrencyTexts();
    return;
  }
  // The first icon that lands ends the wait. This state is gone by then.
  doobers->OnDooberFinished.add(
      header.get(), [header, doobers, userData = services.userDataController](const Text& currencyId) {
        // Works on the captured references and not on the state, which is why the handler is
        // registered under the header.
        header->ClearReceivedRewards();
        // A reward that has no currency in the wallet changes no counter.
        if (const auto currency = userData->GetWallet().GetCurrency(currencyId))
          header->UpdateCurrencyTexts(currencyId, UserDataUtils::GetForeseenBalance(currency.get()),
                                      /*shouldPlaySFX=*/true);
        doobers->OnDooberFinished.remove(header.get());
      });
}

}  // namespace Tessarin

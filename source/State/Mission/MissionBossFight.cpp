/*
 * Connects the boss fight controller of the room with the boss fight screen, the mission
 * statistics and the score. Initialize fetches the controller and gives it the points, so it must
 * run before StartPlaying, which does nothing without a controller. StartPlaying opens the view
 * and subscribes to the controller. From then on each fight event goes to the view and to the
 * points, and a completed loop also sets up the interactive objects again. Close undoes the
 * subscriptions and closes the view, but leaves _points for later readers.
 */
#include "State/Mission/MissionBossFight.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Missions/BossFightScoring.h"
#include "Data/Tags/MobTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "State/Mission/MissionHelper.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/GameView.h"
#include "View/Mission/SummonButton.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void MissionBossFight::Initialize() {
  _controller = _mission.GetRoom().BossFightControllers.GetBossFightController();
  if (!_controller) return;
  // The points depend on the achievements and on this mission's identifier, and are read only when
  // there is a controller to receive them.
  BossFightScoring scoring =
      BossFightScoring::Read(_mission.GetServices().gameDefinitionDataController->GetAchievements(),
                             _mission.GetMissionController().GetMission().identifier);
  _controller->SetupBossFightPointsDatas(std::move(scoring.PointsByLoop), scoring.PointsForMissionCompletion);
}

void MissionBossFight::StartPlaying() {
  const BossFight* definition = _mission.GetMissionController().GetBossFight();
  // A room can have a controller although the mission defines no boss fight. Then _view stays
  // null, and Close has nothing to undo.
  if (!_controller || !definition) return;
  const SessionServices& services = _mission.GetServices();
  _view = services.sessionUI->ShowView<BossFightView>();
  _view->Prepare(services.spritesContainer.get(),
                 services.databaseController->GetDatabases()->MobTagDatabase->GetTemplateById(
                     definition->bossCharacterId));
  _view->GetBossFightHUDWidget()->SetLoopCount(definition->numLoops);

  // This object and the view listen to the same event separately, so Close has to remove each by
  // its own pointer.
  _controller->OnBossFightEventAdded.add(this, &MissionBossFight::HandleBossFightEventAdded);
  _controller->OnBossFightEventAdded.add(_view.get(), &BossFightView::AddBossFightEvent);
  _controller->OnHazardActivationChanged.add(_view.get(), &BossFightView::SetHazardActivation);
  _controller->OnSummonsEnabledChanged.add(this, &MissionBossFight::HandleSummonsEnabledChanged);
  _controller->BossHealthBar = _view->GetBossFightHUDWidget()->object().find<HealthBar>();
  _controller->Timer = _view->GetBossFightTimer();
  _controller->LayoutController = &_mission.GetLayoutController();
  _controller->BossFightData = definition;

  _mission.GetMissionStatsController().InitializeBossFightStats(definition->numLoops);
  // HandleBossFightEventAdded uses _view and _points without a check, so both must exist before
  // the first event arrives.
  _points = std::make_shared<BossFightPointsAggregator>(definition->numLoops);
}

void MissionBossFight::Close() {
  if (!_view) return;
  // The listeners go before the view is closed, so that the controller does not call a closed
  // view.
  if (_controller) {
    _controller->OnBossFightEventAdded.remove(this);
    _controller->OnBossFightEventAdded.remove(_view.get());
    _controller->OnHazardActivationChanged.remove(_view.get());
    _controller->OnSummonsEnabledChanged.remove(this);
  }
  _mission.GetServices().sessionUI->CloseView(_view.get());
}

void MissionBossFight::HandleBossFightEventAdded(const BossFightEvent& bossFightEvent) {
  ShowWay(bossFightEvent);
  // The next loop gets its own set-up: a LoopCount of 1 passes 2.
  if (bossFightEvent.EventType == BossFightEvent::Type::LoopCompleted)
    _mission.SetupInteractiveObjects(bossFightEvent.LoopCount + 1);
  _points->UpdatePoints(bossFightEvent);
}

// Between two areas the boss is out of sight, and after the last one he leaves with some health.
void MissionBossFight::ShowWay(const BossFightEvent& bossFightEvent) const {
  using enum BossFightEvent::Type;
  switch (bossFightEvent.EventType) {
    case LoopPaused:
      // Tested before the exits of the area, because a boss who gives up has his own message
      // wherever the area leads.
      if (_controller->IsBossGivingUp(bossFightEvent)) {
        // The health that he has left means nothing now.
        _view->GetBossFightHUDWidget()->object().setActive(false);
        return _view->ShowWay("bossFight_flees");
      }
      return _view->ShowWay(_controller->ActiveArea->ExitsToRestArea() ? "bossFight_return"
                                                                       : "bossFight_follow");
    case LoopCompleted: return _view->ShowWay(bossFightEvent.IsHeroVictorious ? "" : "bossFight_return");
    case LoopStarted:
    case LoopResumed:
    case FightCompleted: return _view->ShowWay("");
    // Other events leave the message on the screen as it is.
    default: return;
  }
}

void MissionBossFight::HandleSummonsEnabledChanged(bool areEnabled) {
  const auto* gameView = _mission.GetServices().sessionUI->FindView<GameView>();
  // Without an open GameView the change is dropped; it is not kept for buttons that appear later.
  if (!gameView) return;
  for (const Ref<SummonButton>& button : gameView->GetSummonButtons()) button->SetInteractable(areEnabled);
}

}  // namespace Tessarin

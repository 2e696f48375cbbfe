/*
 * Shows the views of a running mission, hides them for scenes and menus, and takes them down at
 * the end. StartPlayingMission() comes first: it shows the views, fills the pause menu and
 * subscribes to the events that Close() later unsubscribes from. The pause button, error popups
 * and customer support all lead to OpenPauseMenu(), which stops time and hides the fight;
 * HandlePauseClosed() undoes this on each way out of the menu. What appears afterwards depends on
 * _isFightOver, which ShowOnlyTheScene() sets. The subscriptions to the scripted sequences have
 * their own pair of methods, apart from Close().
 */
#include "State/Mission/MissionScreens.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Mission/MissionAnalytics.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionHelper.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Time/TimeController.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/GameView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/PauseView.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/DialogView.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Unicode.h"
#include "framework/Build/Version.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {
namespace {

// A null view is skipped, so callers may pass views that haven't been shown yet.
void SetShown(TessarinView* view, bool isShown) {
  if (view) isShown ? view->Show() : view->Hide();
}

}  // namespace

// ---- The start of play

void MissionScreens::StartPlayingMission(bool isScriptedSequencePlaying) {
  TessarinQualitySettingsManager::Instance().OnExtendedQualitySettingsChanged.add(
      this, &MissionScreens::HandleQualityChanged);
  _mission.GetObjectivesController().OnMissionObjectiveContributed.add(
      this, [this](const Objective& objective, int step, int finalStep) {
        _mission.GetAnalytics().HandleObjectiveContributed(objective, step, finalStep);
      });

  TessarinSessionUISubsystem& sessionUI = *_mission.GetServices().sessionUI;
  _gameView = sessionUI.ShowView<GameView>();
  _headerView = sessionUI.ShowView<GameplayHeaderView>();
  _headerView->OnPauseRequested.add(this, &MissionScreens::OpenPauseMenu);
  _mission.GetBossFight().StartPlaying();
  // The order matters from here on. PlayMissionSounds() needs _gameView, and FollowInterruptions()
  // comes last because its events can open the pause menu, which uses _pauseView without a check.
  FillPauseView();
  PlayMissionSounds();
  // The views have just been shown above, so a sequence that is already playing needs them hidden
  // again.
  if (isScriptedSequencePlaying) SetGameViewsActive(false);
  FollowInterruptions();
}

void MissionScreens::FillPauseView() {
  const SessionServices& services = _mission.GetServices();
  const MissionController& mission = _mission.GetMissionController();
  const Databases& databases = *services.databaseController->GetDatabases();
  const ILocalizationProvider& texts = *services.localizationProvider;
  const auto& contentVersion = services.vantorContent->GetCurrentVersion();
  const std::string userId = services.vantorLoginHelper->GetVantorUserId();
  // Null when the mission has no mandatory objective; the detail text is then empty.
  const MissionObjectives* objective = _mission.GetPrimaryMissionObjective();

  _pauseView = services.sessionUI->FindView<PauseView>();
  // Filled once at the start of play, so opening the menu later only has to show it. Whatever can
  // change during the fight, such as IsVictoryDecided, is set by BindPauseView() instead. The
  // login is offered only while the first mission's tutorial sequence isn't completed, and not in
  // anonymous mode.
  _pauseView->Initialize(PauseView::Setup{
      .Mission = &mission.GetMission(),
      .MissionDifficulty = mission.GetDifficulty(),
      .IsEventMission = mission.GetChapterGroup() && !isBlank(mission.GetChapterGroup()->eventId),
      .MainObjectiveTemplate =
          GetMainObjective(mission.GetMission(), services.gameDefinitionDataController->GetGameContent(),
                           *databases.ObjectivesDatabase),
      .MainObjectiveDetailString = objective && !isBlank(objective->objectiveTargetLocalizationKey)
                                       ? texts.GetText(objective->objectiveTargetLocalizationKey)
                                       : "",
      .MissionBannerSpriteController = services.missionBannerSpriteController.get(),
      .DevelopmentVersion =
          texts.GetText("vantor_gameVersion_desc", {Aldoran::Build::Version::GetBuildVersion()}),
      .VantorId = userId.empty() ? "" : texts.GetText("vantor_id_desc", {userId}),
      .VantorVersion =
          texts.GetText("vantor_contentVersion_desc", {contentVersion ? contentVersion->id : std::string()}),
      .GuestAuthenticationProviderKey = VantorLoginHelper::kGuestProviderKey,
      .AppleAuthenticationProviderKey = "apple",
      .GoogleAuthenticationProviderKey = "googlesignin",
      .FacebookAuthenticationProviderKey = "facebook",
      .IsLoginDisplayed =
          !services.ftueController->IsSequenceCompleted(databases.FTUEDatabase->FirstMissionSequence) &&
          !_mission.GetStateMachine().IsAnonymousMode()});
}

void MissionScreens::PlayMissionSounds() const {
  if (!AudioUtils::IsInstantiated()) return;
  const Text& group = AudioUtils::GetStateGroup().MissionBiomeState;
  const Text& state = AudioUtils::GetState().MissionBiomeState;
  // std::bit_width() turns the mask into the position of its highest set bit, counted from 1,
  // which is then put into the state's name. A mask of 1 gives 1, 4 gives 3, 6 also gives 3, and
  // an empty mask gives 0.
  const auto mask = static_cast<std::uint32_t>(_mission.GetRoom().Shells.GetShell().GetBiomeMask());
  if (!isBlank(group) && !isBlank(state))
    AudioController::SetState(group, format(state, std::bit_width(mask)));
  // Set on the same object as the event below and before it, so that the mission's name already
  // applies when MissionEnter is posted.
  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().MissionName,
                             _mission.GetMissionController().GetMission().identifier, &_gameView->object());
  AudioController::PostEvent(AudioUtils::GetEvent().MissionEnter, &_gameView->object());
}

void MissionScreens::FollowInterruptions() {
  const SessionServices& services = _mission.GetServices();
  // Errors and customer support open the pause menu to stop the game behind them, and close it
  // when they are done. A close request without an open menu does nothing, because
  // ForceClosePauseMenu() checks first.
  services.errorHandler->OnOpenErrorPopupRequested.add(this, &MissionScreens::OpenPauseMenu);
  services.errorHandler->OnCloseErrorPopupRequested.add(this, &MissionScreens::ForceClosePauseMenu);
  CustomerSupportController& support = *services.customerSupportController;
  support.OnOpenRequested.add(this, &MissionScreens::OpenPauseMenu);
  support.OnCloseRequested.add(this, &MissionScreens::ForceClosePauseMenu);
}

// ---- Hiding

void MissionScreens::SetGameViewsActive(bool shouldBeActive) {
  // Can run while the room is only partly there, so the cameras and the widgets are checked for
  // null one by one.
  const LayoutController& layout = _mission.GetLayoutController();
  if (const CamerasManager* cameras = layout.GetCamerasManager().get())
    cameras->GetGameUICamera()->object().setActive(shouldBeActive);
  if (const CommonRoomContainer* widgets = layout.GetCommonRoomContainer().get())
    widgets->GetScreenUITransform()->object().setActive(shouldBeActive);

  const auto* dialogView = _mission.GetServices().sessionUI->FindView<DialogView>();
  // A visible dialog keeps the game view hidden even when the rest comes back. The header and the
  // boss fight's view don't depend on it.
  SetShown(_gameView.get(), shouldBeActive && !(dialogView && dialogView->IsVisible()));
  SetShown(_headerView.get(), shouldBeActive);
  SetShown(_mission.GetBossFight().GetView().get(), shouldBeActive);
}

// Makes the widgets transparent instead of deactivating them, so their objects stay active.
// Without a room container or a CanvasGroup nothing happens.
void MissionScreens::SetWorldWidgetsShown(bool isShown) const {
  const CommonRoomContainer* widgets = _mission.GetLayoutController().GetCommonRoomContainer().get();
  if (auto* group = widgets ? widgets->object().find<CanvasGroup>() : nullptr) group->alpha = isShown ? 1 : 0;
}

// The flag outlasts this call: when a pause menu is closed later, ShowFight() reads it and returns
// to the bare scene instead of the fight.
void MissionScreens::ShowOnlyTheScene() {
  _isFightOver = true;
  ShowFight();
}

void MissionScreens::ShowFight() {
  SetGameViewsActive(!_isFightOver);
  SetWorldWidgetsShown(!_isFightOver);
  if (!_isFightOver) return;
  // Must follow SetGameViewsActive(false), which has just switched off the camera that is switched
  // on again here. Unlike that method, this part requires the cameras and the room container to
  // exist.
  const LayoutController& layout = _mission.GetLayoutController();
  layout.GetCamerasManager()->GetGameUICamera()->object().setActive(true);  // It shows what the hero says.
  layout.GetCommonRoomContainer()->GetFloorUITransform()->object().setActive(
      false);  // The rings are no canvases.
}

// Entries that are null are skipped and count as not playing.
bool MissionScreens::IsAnyScriptedSequencePlaying() const {
  return std::ranges::any_of(_mission.GetScriptedSequenceManagers(),
                             [](const auto& manager) { return manager && manager->IsPlaying(); });
}

// OpenPauseMenu() refuses to open during a sequence; this covers the opposite case, a sequence
// that starts while the menu is open. Closing the menu also resumes the time.
void MissionScreens::SubscribeToSequenceManagers() {
  for (const Ref<ScriptedSequenceManager>& manager : _mission.GetScriptedSequenceManagers())
    manager->OnSequenceStarted.add(this, [this] { ForceClosePauseMenu(); });
}

void MissionScreens::UnsubscribeFromSequenceManagers() {
  // Managers may be gone by the time this is called, hence the check.
  for (const Ref<ScriptedSequenceManager>& manager : _mission.GetScriptedSequenceManagers())
    if (manager) manager->OnSequenceStarted.remove(this);
}

// ---- The pause menu

bool MissionScreens::IsPauseMenuOpen() const { return _pauseView && _pauseView->IsOpen(); }

// Does nothing during a scripted sequence or while the tutorial shows a call to action. Otherwise
// it needs a prepared room, because the characters controller is null before that. The hero
// himself may be missing.
void MissionScreens::OpenPauseMenu() {
  if (IsAnyScriptedSequencePlaying() || _mission.GetServices().ftueController->IsFTUECallToActionShowing())
    return;
  _mission.GetServices().sessionUI->ShowView<PauseView>();
  TimeController::Instance().PauseGame();
  SetGameViewsActive(false);
  SetWorldWidgetsShown(false);
  if (Hero* hero = _mission.GetCharactersController()->GetHero().get()) hero->Interrupt();
  BindPauseView();
}

void MissionScreens::BindPauseView() {
  // The menu can be asked to open while it is already open, for example by an error. Removing the
  // old handlers first keeps each of them from being added twice.
  UnbindPauseView();
  _pauseView->OnRequestPopup.add(this, &MissionScreens::HandlePopupRequested);
  _pauseView->OnRequestClosePopup.add(
      this, [this](const auto& popup) { _mission.GetServices().popupController->TryToCancelPopup(popup); });
  _pauseView->IsVictoryDecided = _mission.IsVictoryDecided();
  // Asks again at the moment of leaving, so a victory decided since the menu was bound still
  // counts. Leaving then goes through OnLeftAfterVictory() and doesn't abandon the mission.
  _pauseView->OnGameAbandoned.add(this, [this] {
    _mission.IsVictoryDecided() ? OnLeftAfterVictory() : _mission.GetMissionController().AbandonMission();
  });
  _pauseView->OnClose.add(this, &MissionScreens::HandlePauseClosed);
  _pauseView->OnBackRequested.add(this, &MissionScreens::ForceClosePauseMenu);
}

void MissionScreens::UnbindPauseView() {
  _pauseView->OnRequestPopup.remove(this);
  _pauseView->OnRequestClosePopup.remove(this);
  _pauseView->OnGameAbandoned.remove(this);
  _pauseView->OnClose.remove(this);
  _pauseView->OnBackRequested.remove(this);
}

// Returns true only if a menu was open and has been closed.
bool MissionScreens::ForceClosePauseMenu() {
  if (!IsPauseMenuOpen()) return false;
  // Has to come before CloseView(): it removes the OnClose handler, so closing the view can't run
  // HandlePauseClosed() a second time.
  HandlePauseClosed();
  _mission.GetServices().sessionUI->CloseView(_pauseView.get());
  return true;
}

void MissionScreens::HandlePauseClosed() {
  UnbindPauseView();
  // A popup opened from the menu is closed along with it, or it would be left lying over the
  // running game.
  if (const PopupRecord popup = std::exchange(_popupOverMenu, nullptr))
    _mission.GetServices().popupController->TryToCancelPopup(popup);
  // Not simply SetGameViewsActive(true), because the menu may have been opened after the fight was
  // over.
  ShowFight();
  TimeController::Instance().ResumeGame();
}

// While a popup covers the menu, the back key closes the popup.
void MissionScreens::HandlePopupRequested(const PopupRecord& popup) {
  _popupOverMenu = popup;
  _pauseView->CanRequestBackAction = false;
  PopupController& popups = *_mission.GetServices().popupController;
  // Removed before it is added, so that a second popup from the same menu doesn't leave two
  // subscriptions. The handler is in place before the popup is shown.
  popups.OnPopupClosed.remove(this);
  popups.OnPopupClosed.add(this, &MissionScreens::HandlePopupClosed);
  popups.ShowPopup(Aldoran::UI::ViewType::Of<InformationPopup>(), popup);
}

void MissionScreens::HandlePopupClosed(const PopupRecord& popup) {
  PopupController& popups = *_mission.GetServices().popupController;
  // The event also reports popups that don't belong to the menu, and ones that are closed only for
  // a while. In both cases the menu keeps waiting and the back key stays with the popup.
  if (popup != _popupOverMenu || popups.WillComeBack(*popup)) return;
  popups.OnPopupClosed.remove(this);
  _popupOverMenu = nullptr;
  _pauseView->CanRequestBackAction = true;
}

// ---- The rest of the mission

void MissionScreens::HandleQualityChanged() {
  // Null when the room has no weather container. The scenario is then not applied again, and
  // ValidateRoomContext() receives null; the check of the overdraw runs either way.
  const Ref<WeatherScenarioContainer> weather = _mission.GetRoom().WeatherContainers.GetScenarioContainer();
  if (weather) weather->ApplyWeatherScenario();
  _mission.ValidateRoomContext(weather.get());
  _mission.ValidateOverdraw();
}

void MissionScreens::Close() {
  // Comes first because closing the menu resumes the time, cancels its popup and may show the
  // fight's views again. The lines below then close those views for good.
  ForceClosePauseMenu();
  const SessionServices& services = _mission.GetServices();
  services.sessionUI->CloseView(_gameView.get());
  // The header is null if play never started.
  if (_headerView) _headerView->OnPauseRequested.remove(this);
  services.sessionUI->CloseView(_headerView.get());
  _mission.GetBossFight().Close();

  // These objects belong to the session and outlive the mission. A subscription left on them would
  // call into screens that are already closed.
  services.errorHandler->OnOpenErrorPopupRequested.remove(this);
  services.errorHandler->OnCloseErrorPopupRequested.remove(this);
  services.customerSupportController->OnOpenRequested.remove(this);
  services.customerSupportController->OnCloseRequested.remove(this);
  services.popupController->OnPopupClosed.remove(this);
  TessarinQualitySettingsManager::Instance().OnExtendedQualitySettingsChanged.remove(this);
  _mission.GetObjectivesController().OnMissionObjectiveContributed.remove(this);
}

}  // namespace Tessarin

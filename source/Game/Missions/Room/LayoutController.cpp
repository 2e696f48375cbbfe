/*
 * Loads, places and releases the objects of a room. The layout is the shell's choice, while the
 * container, the character interface map and the cameras come from fixed keys; all these loads go
 * through one context. CreateInstances() needs the finished load operations and wires the
 * instances to each other and to the audio listener. ReleaseData() destroys these instances and
 * releases the loads, and Dispose() gives back the context and moves the listener away.
 */
#include "Game/Missions/Room/LayoutController.h"

#include "Core/Sound/AudioController.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Missions/Objectives/ObjectiveTrackersController.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Missions/Room/RoomLayout.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "engine/camera/Camera.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {
namespace {

constexpr const char* kCommonRoomContainerKey = "CommonRoomContainer";
constexpr const char* kCharacterMapUIKey = "CharacterUIMap";
constexpr const char* kCamerasManagerKey = "CamerasManager";
// The approximate position of the hero relative to the camera.
constexpr Vec3 kAudioListenerLocalPosition{0, 0, 21};

// Creates a pointer to the objective at the hero's underfoot widget and stores it as the
// objective's tracking object. The objective must have a tracking template, because it is
// dereferenced here; the caller filters for that. A template without the underfoot component gives
// no pointer.
void PointHeroTo(Trackable& objective, const Hero& hero) {
  const auto* pointerTemplate =
      objective.GetTrackingObjectTemplate()->object().find<TrackingUnderfootWidget>();
  if (!pointerTemplate) return;
  TrackingUnderfootWidget& pointer =
      instantiate(*pointerTemplate, &hero.GetTargetWidgets().OwnUnderfootWidget->object());
  pointer.TrackedTransform = &objective.transform();
  objective.SetTrackingObject(&pointer);
}

}  // namespace

LayoutController::LayoutController(Dependencies dependencies)
    : _dependencies(std::move(dependencies)),
      _layoutDataLoadingContext(_dependencies.AssetLoader->CreateContext()) {}

ILoadingContext& LayoutController::GetContext() const {
  if (!_layoutDataLoadingContext) throw StateError("the layout controller is disposed");
  return *_layoutDataLoadingContext;
}

// The arguments are taken by value so that they live in the coroutine's frame while it is
// suspended.
Task<> LayoutController::LoadLayoutAsync(std::shared_ptr<Random> random, List<Tag> missionTags,
                                         List<LayoutOverride> layoutOverrides, List<Tag> thematicTags) {
  if (!_layout) {
    const Ref<Shell> shell = &_dependencies.Shells->GetShell();
    _layoutLoadOperation = GetContext().Load<RoomLayout>(
        shell->PickLayout(*random, layoutOverrides, thematicTags), /*allowDownloads=*/true);
    const Ref<RoomLayout> layoutTemplate = co_await RequireLoaded(_layoutLoadOperation);
    _layout = &instantiate(*layoutTemplate, &shell->object());
  }
  co_await _layout->SpawnSetPiecesAsync(*random, missionTags, _layoutDataLoadingContext);
}

Task<> LayoutController::LoadDataAsync() {
  // All three loads start before the first wait, so they can run side by side.
  const auto container =
      GetContext().Load<CommonRoomContainer>(kCommonRoomContainerKey, /*allowDownloads=*/true);
  const auto map = GetContext().Load<CharacterUIMap>(kCharacterMapUIKey, /*allowDownloads=*/true);
  const auto cameras = GetContext().Load<CamerasManager>(kCamerasManagerKey, /*allowDownloads=*/true);
  co_await RequireLoaded(container);
  co_await RequireLoaded(map);
  co_await RequireLoaded(cameras);
  // Stored only once all three have succeeded, so CreateInstances() can tell from one of them that
  // the others are there too.
  _roomContainerLoadOperation = container;
  _characterUIMapLoadOperation = map;
  _camerasManagerLoadOperation = cameras;
  // Lets ReleaseData() work again after an earlier release.
  _isRoomDataReleased = false;
}

void LayoutController::CreateInstances() {
  if (!_roomContainerLoadOperation) throw StateError("the room's objects are not loaded");
  _commonRoomContainer = &instantiate(*_roomContainerLoadOperation->GetResult());
  _characterUIMap = &instantiate(*_characterUIMapLoadOperation->GetResult());
  _camerasManager = &instantiate(*_camerasManagerLoadOperation->GetResult());

  const CommonRoomContainer& container = *_commonRoomContainer;
  const Ref<Camera>& mainCamera = _camerasManager->GetMainCamera();
  container.GetCameraScreenFX()->Initialize(_camerasManager, _dependencies.IsCameraDesaturationFXEnabled);
  container.GetFloatingCombatTextPooler()->Initialize(container.GetFloatingCombatTextContainer(),
                                                      _dependencies.Localization);
  container.GetGameScreenCanvasController()->SetupCanvas(mainCamera);
  _camerasManager->GetGameUICamera()->object().setActive(false);
  // From here on the listener hangs on a camera that ReleaseData() destroys, which is why
  // Dispose() moves it to the interface camera.
  _dependencies.Audio->SetAudioListenerParent(mainCamera->object());
  _dependencies.Audio->SetAudioListenerLocalPosition(kAudioListenerLocalPosition);
}

void LayoutController::InitializeTrackableComponents(
    std::span<const Ref<Trackable>> trackedObjects, const Hero& hero,
    std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher, const Text& missionId) {
  std::vector<IObjective*> objectives;
  for (const Ref<Trackable>& trackable : trackedObjects) {
    auto* objective = dynamic_cast<IObjective*>(trackable.get());
    const Objective* definition = objective ? objective->GetMissionObjective() : nullptr;
    // An objective counts only if it has a definition, is mandatory and has a tracking template.
    // Others get no pointer and aren't passed to the trackers.
    if (!definition || !definition->isMandatory || !trackable->GetTrackingObjectTemplate()) continue;
    objectives.push_back(objective);
    PointHeroTo(*trackable, hero);
  }
  std::span<const Ref<Waypoint>> waypoints;
  // Without a layout the span stays empty, and the trackers are still initialised with the
  // objectives.
  if (_layout) waypoints = _layout->GetWaypoints();
  _dependencies.ObjectiveTrackers->Initialize(waypoints, objectives, std::move(analyticsDispatcher),
                                              missionId);
}

void LayoutController::ReleaseData() {
  // A second call does nothing until LoadDataAsync() has succeeded again.
  if (std::exchange(_isRoomDataReleased, true)) return;
  // The instances go before the loads that their templates came from. They are null if
  // CreateInstances() hasn't run.
  if (_commonRoomContainer) _commonRoomContainer->object().destroy();
  if (_characterUIMap) _characterUIMap->object().destroy();
  if (_camerasManager) _camerasManager->object().destroy();

  ILoadingContext* context = _layoutDataLoadingContext.get();
  ReleaseAndForget(context, _roomContainerLoadOperation);
  ReleaseAndForget(context, _characterUIMapLoadOperation);
  ReleaseAndForget(context, _camerasManagerLoadOperation);
  // The member is cleared here, so a later LoadLayoutAsync() loads a layout again instead of
  // reusing this one.
  if (const Ref<RoomLayout> layout = std::exchange(_layout, nullptr)) layout->ReleaseSetPieces();
  ReleaseAndForget(context, _layoutLoadOperation);
}

void LayoutController::Dispose() {
  _dependencies.Audio->SetAudioListenerOnUICamera();
  // The exchange releases the context only once and makes later calls of GetContext() throw.
  if (const auto context = std::exchange(_layoutDataLoadingContext, nullptr))
    _dependencies.AssetLoader->ReleaseContext(context);
  _dependencies.ObjectiveTrackers->Clear();
}

}  // namespace Tessarin

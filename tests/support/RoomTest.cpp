#include "support/RoomTest.h"

#include "Core/AssetLoader/SceneController.h"
#include "Core/Sound/AudioController.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "GameData/GameContent.h"
#include "engine/maths/Random.h"
#include "support/SampleContent.h"

namespace Tessarin {

constexpr float kRoomFrame = 1.f / 30;

RoomTest::RoomTest()
    : sceneLoader(std::make_shared<SceneController>(addressables)),
      _audio(std::make_shared<AudioController>(assetLoader, uiCamera, audioListener)) {
  Random::global() = Random(1);
  for (const auto& each : std::filesystem::directory_iterator(std::filesystem::absolute("assets")))
    std::filesystem::create_symlink(each.path(), AssetFolder::root / each.path().filename());
  Await(addressables->InitializeAsync(&_downloads, sceneLoader.get(), {}));
  sceneLoader->Initialize();
}

// The scene goes first: what stands in it points into the content.
RoomTest::~RoomTest() { Loop::reset(); }

void RoomTest::UseSampleContent() { definitions->Read(sampleDocument); }

void RoomTest::Launch(const Text& missionId) {
  const GameContent& content = definitions->GetGameContent();
  const Chapter* chapter = content.TryGetChapterFromMissionId(missionId);
  if (!chapter) throw NotFoundError("the content has no mission " + missionId);
  const List<MissionDifficulty>& difficulties = chapter->TryGetMission(missionId)->difficulties;

  collections = std::make_unique<RoomCollections>(dispatcher.get());
  trackers = std::make_shared<ObjectiveTrackersController>();
  layout =
      std::make_shared<LayoutController>(LayoutController::Dependencies{.Audio = _audio.get(),
                                                                        .AssetLoader = assetLoader,
                                                                        .Shells = &collections->Shells,
                                                                        .ObjectiveTrackers = trackers.get()});
  mission = std::make_shared<MissionController>(
      content, sceneLoader,
      MissionChoice{chapter->identifier, missionId,
                    difficulties.empty() ? Text("") : difficulties.front().id},
      layout.get());
}

void RoomTest::PrepareRoom(std::int64_t seed) {
  const Mission& definition = mission->GetMission();
  random = std::make_shared<Random>(seed);
  Await(mission->LoadShellAsync());
  Await(layout->LoadLayoutAsync(
      random, definition.tagObjectives.empty() ? List<Tag>() : definition.tagObjectives.front().missionTags,
      definition.biomeLocations.front().layoutOverrideList, {}));
  Await(layout->LoadDataAsync());
  layout->CreateInstances();
  frames(
      10,
      kRoomFrame);  // Each surface takes a frame, and the refresh that is under way is followed by another.
}

void RoomTest::ReleaseRoom() {
  layout->ReleaseData();
  layout->Dispose();
  Await(mission->UnloadShellAsync());
  collections->Dispose();
}

void RoomTest::LookAt(Vec3 place) {
  SceneObject& spot = SceneObject::create("Spot");
  spot.transform().setPosition(place);
  CamerasManager& cameras = *layout->GetCamerasManager();
  cameras.SetIsMainCameraRendering(true);
  cameras.GetDefaultVirtualCamera()->SetTargetToFollow(&spot.transform());
  cameras.GetDefaultVirtualCamera()->SetCameraConfinerCollider(
      collections->CameraConfiners.GetCameraConfiner());
  frames(30, kRoomFrame);
}

void RoomTest::Await(const Task<>& task) {
  for (int left = 100; left > 0 && !task.done(); --left) frames(1, kRoomFrame);
  task.result();
}

}  // namespace Tessarin

/*
 * Builds a mission's room through the game's own controllers and offers checks and views of it.
 * Launch() creates the controllers, and PrepareRoom() then loads the shell, the layout and its
 * data and creates the instances. Objectives, weather, cameras and the search for paths work on
 * that prepared room, until ReleaseRoom() takes it down. Asynchronous steps go through Await(),
 * which runs frames, so each of them is over before the next begins.
 */
#include "support/RoomTest.h"

#include "Core/AssetLoader/SceneController.h"
#include "Core/Sound/AudioController.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "Game/Presentation/CulledVfxCollectionController.h"
#include "Game/Presentation/FxHelper.h"
#include "GameData/GameContent.h"
#include "engine/camera/Camera.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavPath.h"
#include "engine/navigation/Navigation.h"
#include "support/GameAssets.h"
#include "support/SampleContent.h"

namespace Tessarin {

constexpr float kRoomFrame = 1.f / 30;

// Members are built in the order of their declaration, so the loaders, the camera and the listener
// that these two constructors take exist already. The global generator gets a fixed seed, which
// makes runs repeatable apart from the seed that a test gives to PrepareRoom(). The assets are
// linked before the addressables start up.
RoomTest::RoomTest()
    : sceneLoader(std::make_shared<SceneController>(addressables)),
      _audio(std::make_shared<AudioController>(assetLoader, uiCamera, audioListener)) {
  Random::global() = Random(1);
  linkGameAssets(AssetFolder::root);
  Await(addressables->InitializeAsync(&_downloads, sceneLoader.get(), {}));
  sceneLoader->Initialize();
}

// The scene must be destroyed first, because its objects point into the content.
RoomTest::~RoomTest() { Loop::reset(); }

void RoomTest::UseSampleContent() { definitions->Read(sampleDocument); }

// An unknown mission throws before any controller is replaced. A mission without difficulties is
// launched with an empty difficulty id.
void RoomTest::Launch(const Text& missionId) {
  const GameContent& content = definitions->GetGameContent();
  const Chapter* chapter = content.TryGetChapterFromMissionId(missionId);
  if (!chapter) throw NotFoundError("the content has no mission " + missionId);
  const List<MissionDifficulty>& difficulties = chapter->TryGetMission(missionId)->difficulties;
  Launch(MissionChoice{chapter->identifier, missionId,
                       difficulties.empty() ? Text("") : difficulties.front().id});
}

// The mission controller gets a pointer to this definition, so it is kept in a member and not in
// the parameter, which ends with the call.
void RoomTest::Launch(Mission definition) {
  _definition = std::move(definition);
  Launch(MissionChoice{.MissionId = _definition.identifier});
}

// The layout keeps plain pointers to the audio, the shells and the trackers, and the mission gets
// one to the layout. That is why they are members, and why the mission is created last. New
// collections also mean that the next SetWeather() counts as the first one again, in step with the
// new ambient effects.
void RoomTest::Launch(const MissionChoice& choice) {
  collections = std::make_unique<RoomCollections>(dispatcher.get());
  _ambientEffects = std::make_shared<CulledVfxCollectionController>(pools.get(), dispatcher.get());
  trackers = std::make_shared<ObjectiveTrackersController>();
  layout =
      std::make_shared<LayoutController>(LayoutController::Dependencies{.Audio = _audio.get(),
                                                                        .AssetLoader = assetLoader,
                                                                        .Shells = &collections->Shells,
                                                                        .ObjectiveTrackers = trackers.get()});
  mission =
      std::make_shared<MissionController>(definitions->GetGameContent(), sceneLoader, choice, layout.get(),
                                          Map<const Mission*>{{_definition.identifier, &_definition}});
}

// Only the first entry of the mission's objectives by tag is used. The static empty one lets a
// mission without any return a reference that stays valid.
const TagObjectives& RoomTest::GetGoals() const {
  static const TagObjectives none;
  const List<TagObjectives>& all = mission->GetMission().tagObjectives;
  return all.empty() ? none : all.front();
}

// Ids that the content doesn't define are left out, so the result can be shorter than the
// mission's list. The pointers lead into the mission and the content and own nothing.
std::vector<std::pair<const MissionObjectives*, const Objective*>> RoomTest::GetObjectives() const {
  std::vector<std::pair<const MissionObjectives*, const Objective*>> found;
  for (const MissionObjectives& each : GetGoals().missionObjectives)
    if (const Objective* definition = definitions->GetGameContent().Objectives.find(each.objectiveId))
      found.emplace_back(&each, definition);
  return found;
}

// Works on a copy, so the mission keeps its own tags. A tag that several objectives share appears
// several times.
List<Tag> RoomTest::GetMissionTags() const {
  List<Tag> tags = GetGoals().missionTags;
  for (const auto& [record, definition] : GetObjectives())
    for (const Tag& tag : definition->objectiveTags) tags.push_back(tag);
  return tags;
}

// The layout draws from this generator first and PlaceObjectives() goes on with the same one. The
// places of the objectives therefore depend on the seed and also on everything drawn before them.
// The mission must have at least one biome location, as the overrides come from the first.
void RoomTest::PrepareRoom(std::int64_t seed) {
  random = std::make_shared<Random>(seed);
  Await(mission->LoadShellAsync());
  Await(layout->LoadLayoutAsync(random, GetMissionTags(),
                                mission->GetMission().biomeLocations.front().layoutOverrideList, {}));
  Await(layout->LoadDataAsync());
  layout->CreateInstances();
  frames(
      10,
      kRoomFrame);  // Each surface takes a frame, and the refresh that is under way is followed by another.
}

// Call it after PrepareRoom(): until then random is null, and the spawn zones are read from the
// collections at this moment. The caller owns the result.
std::shared_ptr<ObjectivesController> RoomTest::PlaceObjectives() {
  ObjectivesController::Setup setup{assetLoader, collections->ObjectiveSpawnZones.GetObjectiveSpawnZones()};
  for (const auto& [record, definition] : GetObjectives())
    setup.Objectives.push_back(ObjectiveToLoad::Of(*definition, *record));
  const auto objectives = std::make_shared<ObjectivesController>(nullptr);
  Await(objectives->InitializeObjectives(std::move(setup), *random));
  return objectives;
}

// The objects of the room react to each new weather, but the ambient effects only to the first one.
void RoomTest::SetWeather(const std::string& scenarioId) {
  // Must be read before the new scenario is stored below, or no weather would ever count as the
  // first.
  const bool isFirst = !collections->WeatherContainers.GetScenarioContainer()->Scenario;
  // The member keeps the asset in use after this method returns, while the sky and the callback
  // below still hold plain pointers to the scenario.
  _weather = AssetUse::of("world/weather/" + scenarioId + ".json");
  const WeatherScenario* scenario = _weather.get<WeatherScenario>().get();
  FxHelper::SetReferences(pools.get());
  WeatherScenarioContainer* sky = collections->WeatherContainers.GetScenarioContainer().get();
  sky->Scenario = scenario;
  sky->ApplyWeatherScenario();
  for (const auto& each : collections->RoomContextOperators.GetRoomContextOperators())
    each->ValidateRoomObject(scenario, sky);
  if (!isFirst) return;
  // The callback captures both pointers by value, because it can run for instances that are
  // created after this method has returned.
  Await(_ambientEffects->InitializeAsync(Camera::main(), [scenario, sky](SceneObject& instance) {
    if (auto* enabler = instance.find<ObjectEnabler>()) enabler->ValidateRoomObject(scenario, sky);
  }));
}

// The collections go last, since the layout holds a pointer to their shells and is still at work
// in the steps before.
void RoomTest::ReleaseRoom() {
  layout->ReleaseData();
  layout->Dispose();
  Await(mission->UnloadShellAsync());
  collections->Dispose();
}

// The goal is first moved to the nearest point of the navigation mesh within reach.Distance. If
// there is none, no search runs and the path stays as it was constructed. The start is the origin,
// where the hero spawns. Gates can be passed because their area is part of the filter.
void RoomTest::ExpectReachable(const SceneObject& goal, const Reach& reach) {
  const Vec3 place = goal.transform().position();
  const NavFilter filter{static_cast<std::int32_t>(reach.Agent),
                         NavMeshAreas::kReachable | NavMeshAreas::Of(NavMeshArea::Gate) | reach.FurtherAreas};
  NavPath path;
  if (const auto nearest = Navigation::nearestPoint(place, reach.Distance, filter))
    Navigation::findPath({}, *nearest, filter, path);
  EXPECT_TRUE(path.complete()) << goal.name() << " of "
                               << (goal.parent() ? goal.parent()->name() : "the room") << " at " << place.x
                               << ", " << place.z << " can't be reached by the "
                               << reflect::nameOf(reach.Agent);
}

// The camera follows an object and not a point, so one is created at the place. The 30 frames give
// it one second to arrive, within the limits of the room's confiner.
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

// Don't run a frame afterwards: the camera's rig would move it back.
void RoomTest::LookFromAbove() {
  // The camera hangs at a height of 62 and looks straight down. The turn by -90 degrees lays the
  // room's z axis across the picture, and z = 27 puts the origin left of the centre.
  layout->GetCamerasManager()->SetIsMainCameraRendering(true);
  Camera& camera = *layout->GetCamerasManager()->GetMainCamera();
  camera.setFieldOfView(36);
  camera.transform().setPosition({0, 62, 27});
  camera.transform().setRotation(Quaternion::fromEuler({90, -90, 0}));
}

void RoomTest::Await(const Task<>& task) {
  for (int left = 100; left > 0 && !task.done(); --left) frames(1, kRoomFrame);
  task.result();
}

}  // namespace Tessarin

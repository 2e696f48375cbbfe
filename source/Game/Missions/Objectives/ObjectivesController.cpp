/*
 * Takes a mission's objectives from definitions to placed, counted and finally released instances.
 * Zones are drawn at random before any waiting; once the chosen templates and intros are loaded,
 * the instances are created in those zones. They report their steps through events that update one
 * progress record per objective, found by the definition's id and shared with the line on the
 * screen. When all primary records are complete, the end is announced, at once or after a
 * remaining object has been used. ReleaseObjectives() has to run before Dispose(), which gives
 * back the loading context that it needs.
 */
#include "Game/Missions/Objectives/ObjectivesController.h"

#include "Data/Rewards/RewardController.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/IObjectiveDisplay.h"
#include "Game/Missions/Objectives/ObjectiveSpawnZone.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Hooks/AudioProximityTrigger.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "engine/maths/Random.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {
namespace {

constexpr std::string_view kUsed = "Interacted";  // The state of an object that has been used.

// Returns null and logs a warning if the backend has sent too few.
List<ClaimableReward>* FindRewardList(ObjectiveRewardsInfo* info, const DataModels::Objective& objective,
                                      std::size_t index) {
  // Lists are numbered from 0, so with two lists index 2 is the first that fails. A null info is
  // treated like one without lists.
  if (info && index < info->rewards.size()) return &info->rewards[index];
  logWarning("The objective " + objective.id + " has no reward list " + std::to_string(index));
  return nullptr;
}

}  // namespace

ObjectivesController::ObjectivesController(Ref<Aldoran::Vantor::Time::VantorTime> vantorTime)
    : _vantorTime(std::move(vantorTime)) {}

// ---- Placing objectives

Task<> ObjectivesController::InitializeObjectives(Setup setup, Random& generatorRandom) {
  _rewardController = std::move(setup.Rewards);
  _objectiveRewards = std::move(setup.ObjectiveRewards);
  _gameView = std::move(setup.Display);
  _assetLoaderController = std::move(setup.AssetLoader);
  _assetLoadingContext = _assetLoaderController->CreateContext();

  // Everything that uses the random generator and the span of zones happens before this function
  // returns. The coroutine at the end gets only the finished placements, by value, so neither has
  // to outlive the call.
  std::vector<Placement> placements;
  std::vector<Text> ids;
  for (const ObjectiveToLoad& each : setup.Objectives) {
    // Progress is kept by id. The instances of a second entry would share the first one's record,
    // whose required count covers only the first entry.
    if (std::ranges::count(ids, each.Objective->id) > 0) {
      logWarning("The mission names an objective twice: " + each.Objective->id);
      continue;
    }
    ids.push_back(each.Objective->id);
    ChooseZones(each, setup.SpawnZones, generatorRandom, placements);
  }
  return PlaceWhenLoadedAsync(std::move(placements));
}

// Draws zones without replacement. Zones that earlier objectives have taken are left out of the
// candidates, and each zone used here is erased from them, so no zone gets two instances. With a
// count of 3 and two candidates that both yield a template, two instances are planned and the
// third draw logs the shortage.
void ObjectivesController::ChooseZones(const ObjectiveToLoad& objective,
                                       std::span<const Ref<ObjectiveSpawnZone>> zones, Random& random,
                                       std::vector<Placement>& placements) {
  const DataModels::Objective& definition = *objective.Objective;
  std::vector<Ref<ObjectiveSpawnZone>> candidates;
  for (const Ref<ObjectiveSpawnZone>& zone : zones)
    if (zone->CanSpawnObjective(definition.objectiveTags) &&
        std::ranges::count(placements, zone, &Placement::Zone) == 0)
      candidates.push_back(zone);
  if (candidates.empty())
    return logWarning("There is no possible spawn zones for objective: " + definition.id);

  for (int draw = 0; draw < definition.count; ++draw) {
    if (candidates.empty())
      return logWarning("There are too few spawn zones for objective: " + definition.id);
    const auto zone = candidates.begin() + random.intIn(0, static_cast<int>(candidates.size()));
    const ObjectiveTemplate* chosen = (*zone)->GetObjectiveTemplate(definition.objectiveTags);
    if (!chosen) continue;
    // The zone has to be copied into the placement first, because erasing it from the candidates
    // invalidates the iterator.
    placements.push_back({objective, chosen, *zone});
    candidates.erase(zone);
    LoadOnce(_loadedObjectives, chosen->ObjectivePrefab);
    if (definition.isMandatory) LoadOnce(_loadedTimelines, chosen->IntroSequence);
  }
}

// Several placements may name the same asset. They share one operation under its id, so three
// instances of one template cause one load, and ReleaseObjectives() releases it once. A blank id
// starts no load; PlaceWhenLoadedAsync() then finds no entry for the template and skips the
// placement.
template <class T>
void ObjectivesController::LoadOnce(Loads<T>& loads, const AssetReference& reference) {
  if (isBlank(reference.assetId()) || loads.contains(reference.assetId())) return;
  loads[reference.assetId()] = _assetLoadingContext->Load<T>(reference, /*allowDownloads=*/true);
}

// The loads are already under way when this starts; it only waits for them. The tasks are
// collected in a vector before each wait, so no map is being iterated while the coroutine is
// suspended. No instance is created until both waits are over.
Task<> ObjectivesController::PlaceWhenLoadedAsync(std::vector<Placement> placements) {
  std::vector<Task<Ref<SceneObject>>> objects;
  for (const auto& [id, load] : _loadedObjectives) objects.push_back(RequireLoaded(load));
  co_await whenAll(std::move(objects));
  std::vector<Task<Ref<Asset>>> timelines;
  for (const auto& [id, load] : _loadedTimelines) timelines.push_back(RequireLoaded(load));
  co_await whenAll(std::move(timelines));

  for (const Placement& placement : placements) {
    const auto* load = _loadedObjectives.find(placement.Template->ObjectivePrefab.assetId());
    IObjective* instance = load ? InitializeObjectiveElement(*(*load)->GetResult(), placement) : nullptr;
    if (!instance) continue;
    _instantiatedObjectives.emplace_back(instance);
    // Only the first instance of an objective creates its progress record. With a count of 3, the
    // other two find the id here and report to the same record.
    if (!_pendingObjectiveData.contains(placement.Objective.Objective->id))
      InitializeObjective(*instance, placement);
  }
}

IObjective* ObjectivesController::InitializeObjectiveElement(const SceneObject& templateObject,
                                                             const Placement& placement) {
  IObjective* instance = instantiate(templateObject, &placement.Zone->object()).find<IObjective>();
  if (!instance) {
    logWarning("The template " + templateObject.name() + " is no objective");
    return nullptr;
  }
  const ObjectiveToLoad& objective = placement.Objective;
  instance->Initialize(*objective.Objective, _vantorTime, objective.TargetKey, objective.MobOverrideId);
  instance->OnDestroyed.add(this, &ObjectivesController::ReleaseObjective);
  // Optional objectives need nothing beyond their completion. The timer, the audio zone, the goal
  // mark and the stored position below belong to mandatory ones, so the function returns early.
  if (!objective.Objective->isMandatory) {
    instance->OnCompleted.add(this, &ObjectivesController::HandleSecondaryObjectiveUpdated);
    return instance;
  }

  if (InteractiveObject* object = instance->GetInteractiveObject()) object->IsMissionGoal = true;
  instance->OnTimerStarted.add(this, [this](Timer& timer) { OnMainObjectiveTimerStarted(timer); });
  instance->OnCompleted.add(this, &ObjectivesController::HandleMainObjectiveUpdated);
  if (AudioProximityTrigger* zone = instance->GetAudioTransitionZone()) {
    zone->OnAudioTriggerEntered.add(this, [this] { OnMainObjectiveAudioZoneEntered(); });
    zone->OnAudioTriggerExited.add(this, [this] { OnMainObjectiveAudioZoneExited(); });
  }
  // Each mandatory instance overwrites this, so the last one placed decides.
  _primaryObjectivePosition = placement.Zone->transform().position();
  return instance;
}

// The progress starts at 0 of the definition's count. The entry in the pending map serves twice:
// it stops later instances from creating another record, and it lets InitializeObjectiveDisplay()
// ask the instance for its target's text.
void ObjectivesController::InitializeObjective(IObjective& instance, const Placement& placement) {
  const DataModels::Objective& definition = *placement.Objective.Objective;
  _pendingObjectiveData[definition.id] = &instance;
  (definition.isMandatory ? _primaryObjectivesDict : _secondaryObjectivesDict)[definition.id] = {
      std::make_shared<ObjectiveProgress>(definition.count, 0),
      {.LocalizationKey = placement.Template->UILocalizationKey,
       .CountLocalizationKey = placement.Template->UICountLocalizationKey,
       .IsHidden = placement.Objective.IsHidden}};
  // A secondary objective may share a timeline that was loaded for a mandatory one, hence the
  // second check. A primary objective without an intro leaves that of an earlier one in place.
  const auto* intro = _loadedTimelines.find(placement.Template->IntroSequence.assetId());
  if (intro && definition.isMandatory) _primaryObjectiveIntroSequence = (*intro)->GetResult();
}

// Works once for each placement of the objectives, since it reads the pending instances and clears
// them at the end. The target's key is written into the stored data itself, so the copies made by
// FillObjectivesDataList() afterwards contain it too.
void ObjectivesController::InitializeObjectiveDisplay() {
  const auto createLines = [&](Map<ObjectiveData>& objectives, auto createLine) {
    for (auto& [id, data] : objectives) {
      ObjectiveDisplayData& display = data.DisplayData;
      if (display.IsHidden) continue;
      display.SecondaryLocalizationKey = _pendingObjectiveData.at(id)->GetObjectiveTargetLocalizationId();
      _objectiveWidgets.emplace_back(&std::invoke(createLine, *_gameView, data.Progress,
                                                  display.LocalizationKey, display.CountLocalizationKey,
                                                  display.SecondaryLocalizationKey));
    }
  };
  createLines(_primaryObjectivesDict, &IObjectiveDisplay::CreatePrimaryObjective);
  createLines(_secondaryObjectivesDict, &IObjectiveDisplay::CreateSecondaryObjective);
  // Hidden objectives are passed over. If all primary ones are hidden, the text keeps its previous
  // value.
  for (const auto& [id, data] : _primaryObjectivesDict)
    if (!data.DisplayData.IsHidden)
      _primaryObjectiveLocalizationID = data.DisplayData.SecondaryLocalizationKey;
  _pendingObjectiveData.clear();
}

// The index of the reward list is continued from one secondary objective to the next.
void ObjectivesController::InitializeObjectiveRewards(
    InteractiveObjectsController& interactiveObjectsController, Ref<LayoutController> layoutController) {
  if (_objectiveRewards.empty()) return;
  std::size_t index = 0;
  for (const Ref<IObjective>& instance : _instantiatedObjectives) {
    const DataModels::Objective& objective = *instance->GetMissionObjective();
    const InteractiveObject* holder = instance->GetInteractiveObject();
    // An instance without a reward spawner uses up no index.
    if (objective.isMandatory || !holder || !holder->GetRewardSpawner()) continue;
    // The index advances even if no list is found, so a missing list doesn't shift those of later
    // instances.
    if (const List<ClaimableReward>* rewards = FindRewardList(FindRewardsOf(objective), objective, index++))
      interactiveObjectsController.SetupInteractiveObjects(*rewards, *holder->GetRewardSpawner(),
                                                           layoutController);
  }
}

// The result points into the member list and stays valid only as long as that list isn't changed.
// It is null if the objective has no record.
ObjectiveRewardsInfo* ObjectivesController::FindRewardsOf(const DataModels::Objective& objective) {
  for (ObjectiveRewardsInfo& info : _objectiveRewards)
    if (info.objectiveId == objective.id) return &info;
  return nullptr;
}

// ---- Progress

// A step that succeeds after the objective has failed is still rewarded and reported, but not counted.
void ObjectivesController::HandleMainObjectiveUpdated(const DataModels::Objective& objective, bool success) {
  const ObjectiveData* data = _primaryObjectivesDict.find(objective.id);
  if (!data) return;
  // The copied pointer keeps the progress alive through the calls below, even if its map entry is
  // removed meanwhile.
  const std::shared_ptr<ObjectiveProgress> progress = data->Progress;
  if (!success) {
    progress->SetAsFailed();
    return OnMainObjectiveFailed();
  }
  // Steps beyond the required count end here. They bring no reward and can't announce the end
  // again.
  if (progress->GetCurrentCount() >= progress->GetMaxCount()) return;

  // The reward is chosen by the count before this step, so it has to be claimed before
  // Contribute() raises it. The first step takes list 0, the second list 1.
  if (ObjectiveRewardsInfo* info = FindRewardsOf(objective))
    if (List<ClaimableReward>* rewards = FindRewardList(info, objective, progress->GetCurrentCount()))
      _rewardController->ClaimRewards(*rewards);
  Contribute(objective, *progress);
  if (std::ranges::all_of(_primaryObjectivesDict,
                          [](const auto& each) { return each.value.Progress->IsFullyCompleted(); })) {
    // The order matters: AnnounceEnd() checks which objects are active at that moment, so an
    // object that a listener of this event shows is still taken into account.
    OnAllMandatoryObjectivesCompleted();
    AnnounceEnd();
  }
}

// With some objectives, what ends the mission appears only now, and still has to be used.
void ObjectivesController::AnnounceEnd() {
  bool isExitLeft = false;
  for (const Ref<IObjective>& each : _instantiatedObjectives) {
    InteractiveObject* object =
        each && each->GetMissionObjective()->isMandatory ? each->GetInteractiveObject() : nullptr;
    const InteractiveObjectState* state =
        object && object->object().active() ? object->GetCurrentState() : nullptr;
    // An object that is inactive, has no state or has been used already isn't waited for.
    if (!state || state->GetName() == kUsed) continue;
    isExitLeft = true;
    object->OnStateChanged.add(this, [this](InteractiveObjectState*, InteractiveObjectState* next) {
      if (next && next->GetName() == kUsed) OnNothingLeftToDo();
    });
  }
  // With no object left to use, no state change would ever raise the event, so it is raised at
  // once.
  if (!isExitLeft) OnNothingLeftToDo();
}

// Unlike the handler for primary objectives, this claims no reward and never checks for the end of
// the mission, so a failed or unfinished secondary objective doesn't hold it up.
void ObjectivesController::HandleSecondaryObjectiveUpdated(const DataModels::Objective& objective,
                                                           bool success) {
  const ObjectiveData* data = _secondaryObjectivesDict.find(objective.id);
  if (!data) return;
  const std::shared_ptr<ObjectiveProgress> progress = data->Progress;
  if (!success)
    progress->SetAsFailed();
  else if (progress->GetCurrentCount() < progress->GetMaxCount())
    Contribute(objective, *progress);
}

void ObjectivesController::Contribute(const DataModels::Objective& objective,
                                      ObjectiveProgress& progress) const {
  // Counting comes first, so that listeners get the new count: the first of three steps is
  // reported as 1 of 3.
  progress.Increment();
  OnMissionObjectiveContributed(objective, progress.GetCurrentCount(), progress.GetMaxCount());
}

// ---- End of the mission

void ObjectivesController::FillObjectivesDataList(std::vector<ObjectiveData>& objectivesDataList) const {
  // The copies share ownership of the progress with the maps. The list therefore shows later steps
  // as well, and stays usable after ReleaseObjectives() has cleared the maps.
  objectivesDataList.clear();
  const auto append = [&](const Map<ObjectiveData>& objectives) {
    for (const auto& [id, data] : objectives)
      if (!data.DisplayData.IsHidden) objectivesDataList.push_back(data);
  };
  append(_primaryObjectivesDict);
  append(_secondaryObjectivesDict);
}

// Runs when an instance is destroyed, and undoes the subscriptions of InitializeObjectiveElement()
// and AnnounceEnd(). A handler added there has to be removed here too, because it refers to this
// controller.
void ObjectivesController::ReleaseObjective(IObjective& instance) {
  instance.Clear();
  instance.OnDestroyed.remove(this);
  instance.OnCompleted.remove(this);
  instance.OnTimerStarted.remove(this);
  if (InteractiveObject* object = instance.GetInteractiveObject()) object->OnStateChanged.remove(this);
  if (AudioProximityTrigger* zone = instance.GetAudioTransitionZone()) {
    zone->OnAudioTriggerEntered.remove(this);
    zone->OnAudioTriggerExited.remove(this);
  }
}

void ObjectivesController::ReleaseObjectives() {
  for (const Ref<ObjectiveLine>& line : std::exchange(_objectiveWidgets, {})) {
    if (!line) continue;
    line->Teardown();
    line->object().destroy();
  }
  _primaryObjectivesDict.clear();
  _secondaryObjectivesDict.clear();
  _pendingObjectiveData.clear();
  // The references to the instances are dropped before the assets they were created from are
  // released.
  _instantiatedObjectives.clear();
  for (const auto& [id, load] : std::exchange(_loadedObjectives, {}))
    Release(_assetLoadingContext.get(), load);
  for (const auto& [id, load] : std::exchange(_loadedTimelines, {}))
    Release(_assetLoadingContext.get(), load);
}

void ObjectivesController::Dispose() {
  // The exchange makes a second call do nothing. The same holds before InitializeObjectives(),
  // when there is neither a context nor a loader.
  if (const auto context = std::exchange(_assetLoadingContext, nullptr))
    _assetLoaderController->ReleaseContext(context);
}

}  // namespace Tessarin

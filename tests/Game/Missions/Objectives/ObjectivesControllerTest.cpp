/*
 * Takes an ObjectivesController through preparation, display, completion and disposal, using small
 * JSON assets that refer to each other by path. The fixture writes the assets and subscribes to
 * the controller; Initialize then adds zones, hands them over with the objectives and reward
 * lists, and simulates until the task ends. After that a test completes single instances by hand.
 * What the controller announces is gathered as text in story, and what it asks of the display in
 * display.Story, so one string comparison checks content and order together.
 */
#include "Game/Missions/Objectives/ObjectivesController.h"

#include <deque>

#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rewards/RewardController.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/BaseObjective.h"
#include "Game/Missions/Objectives/IObjectiveDisplay.h"
#include "Game/Missions/Objectives/ObjectiveSpawnZone.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Utilities/Time/Timer.h"
#include "engine/assets/AssetUse.h"
#include "engine/maths/Random.h"
#include "engine/scene/Instantiate.h"
#include "support/FightTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// Stands in for the mission's screen, and notes what it is asked for.
struct ObjectiveListRecorder : Tracked, IObjectiveDisplay {
  struct Line : ObjectiveLine {
    void Teardown() override { Owner->Story += "teardown; "; }
    Ref<ObjectiveListRecorder> Owner;
  };

  ObjectiveLine& CreatePrimaryObjective(std::shared_ptr<ObjectiveProgress> progress, const Text& objectiveKey,
                                        const Text& countKey, const Text& secondaryKey) override {
    // Only the prefix is added here; the rest comes from the secondary path, so a primary entry
    // reads "primary search guards Objective_Tracker 3; ".
    Story += "primary ";
    return CreateSecondaryObjective(std::move(progress), objectiveKey, countKey, secondaryKey);
  }
  ObjectiveLine& CreateSecondaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                          const Text& objectiveKey, const Text& countKey,
                                          const Text& secondaryKey) override {
    Story += objectiveKey + " " + secondaryKey + " " + countKey + " " +
             std::to_string(progress->GetMaxCount()) + "; ";
    Line& line = SceneObject::create("Line").add<Line>();
    line.Owner = this;
    LastLine = &line;
    return line;
  }

  std::string Story;
  Ref<Line> LastLine;
};

// The tag 1 of the set "Goals" leads to a search, and the tag 2 to a template whose object is missing.
class ObjectivesControllerTest : public FightTest {
 protected:
  ObjectivesControllerTest() {
    write("test/Goals.json",
          R"({"type": "TagTypeSet", "Id": "Goals", "TagArrayForType": ["A", "B", "C", "D"]})");
    write("test/Search.json",
          R"({"type": "ObjectiveTemplate", "Id": "Search", "TagSetList": ["@test/Goals"], "MaskList": [1],
      "ObjectivePrefab": "test/SearchBody", "UILocalizationKey": "search", "IntroSequence": "test/Goals"})");
    write("test/Broken.json",
          R"({"type": "ObjectiveTemplate", "Id": "Broken", "TagSetList": ["@test/Goals"], "MaskList": [2],
      "ObjectivePrefab": "test/Missing"})");
    // "box" becomes the secondary key of a line when the objective to load brings no key of its
    // own, as Main does with "guards".
    write("test/SearchBody.json", R"({"InteractiveObject": {"_rewardSpawner": "#"}, "RewardDropSpawner": {},
      "AudioProximityTrigger": {"_audioTriggerZone": "#"}, "TriggerZone": {},
      "SearchObjective": {"_interactiveObject": "#", "_localizationId": "box", "_audioTransitionZone": "#"}})");
    write("test/Objectives.json",
          R"({"type": "ObjectivesDatabase", "_templates": ["@test/Search", "@test/Broken"]})");

    controller->OnMissionObjectiveContributed.add(
        &log, [this](const Objective& objective, int count, int maximum) {
          story += objective.id + " " + std::to_string(count) + '/' + std::to_string(maximum) + "; ";
        });
    controller->OnAllMandatoryObjectivesCompleted.add(&log, [this] { story += "all done; "; });
    controller->OnMainObjectiveFailed.add(&log, [this] { story += "failed; "; });
  }

  // The default include mask 3 shares a bit with both template masks, 1 and 2, so such a zone
  // takes either objective.
  ObjectiveSpawnZone& AddZone(int include = 3, int exclude = 0) {
    const std::string file = "test/Zone" + std::to_string(_files.size()) + ".json";
    write(file,
          R"({"ObjectiveSpawnZone": {"_objectiveDatabase": "@test/Objectives", "_tagSetList": ["@test/Goals"],
      "_maskTupleList": [[)" +
              std::to_string(include) + ", " + std::to_string(exclude) + "]]}}");
    ObjectiveSpawnZone& zone = instantiate(*Read<ObjectiveSpawnZone>(file));
    zone.transform().setPosition({static_cast<float>(zones.size()), 0, 0});
    return *zones.emplace_back(&zone);
  }
  template <class T>
  Ref<T> Read(const std::string& file) {
    return _files.emplace_back(AssetUse::of(file)).get<T>();
  }
  static DataModels::Tag Including(int mask) {
    return {.tagSetType = "Goals", .maskType = "Include", .mask = mask};
  }
  const Objective* Define(const char* id, bool isMandatory, int count, int tag = 1) {
    // The returned pointer must stay valid while later objectives are defined. A deque does not
    // move its elements when one is added at the end, as a vector might.
    return &_definitions.emplace_back(
        Objective{.id = id, .isMandatory = isMandatory, .count = count, .objectiveTags = {Including(tag)}});
  }

  // After adding so many zones.
  TaskStatus Initialize(int zoneCount, std::vector<ObjectiveToLoad> objectives,
                        const std::string& objectiveRewards = "[]") {
    for (int i = 0; i < zoneCount; ++i) AddZone();
    Random random(7);
    const Task<> task = controller->InitializeObjectives(
        {GetAssetLoader(), zones, std::move(objectives), &display, rewards.get(),
         reflect::fromJson<List<ObjectiveRewardsInfo>>(objectiveRewards)},
        random);
    EXPECT_TRUE(SimulateUntil([&] { return task.done(); }));
    return task.status();
  }
  // Instances stand in the order of the objectives given, count by count: Side with 1, Main with 3
  // and Secret with 1 take index 0, 1 to 3 and 4. A wrong index or type throws instead of yielding
  // null.
  BaseObjective& Instance(int index) const {
    return dynamic_cast<BaseObjective&>(*controller->GetCurrentObjectives().at(index));
  }
  static std::string Coins(const std::string& uniqueId) {
    // The result is a whole JSON array, that is, one reward list. Two calls joined by a comma
    // therefore make two lists, not one longer list.
    return R"([{"type": "currency", "id": "SC", "itemSpecificData": {"groupId": "BasicCurrency", "rewardUniqueId": ")" +
           uniqueId + R"("}}])";
  }

  std::vector<Ref<ObjectiveSpawnZone>> zones;
  ObjectiveListRecorder display;
  std::shared_ptr<RewardController> rewards =
      std::make_shared<RewardController>(std::make_shared<SmallContent>(), std::make_shared<FakePlayer>());
  std::shared_ptr<ObjectivesController> controller = std::make_shared<ObjectivesController>(nullptr);
  std::string story;

 private:
  std::deque<Objective> _definitions;
  std::vector<AssetUse> _files;
};

TEST_F(ObjectivesControllerTest, AZoneTakesWhatSharesATagWithItOrElseAvoidsItsExclusions) {
  // With this mask the only common bit is the sign bit, which makes the overlap a negative int;
  // that counts as no match.
  constexpr int kSignBit = std::numeric_limits<int>::min();
  const DataModels::Tag excluding{.tagSetType = "Goals", .maskType = "Exclude", .mask = 4};
  const DataModels::Tag foreign{.tagSetType = "Others", .maskType = "Include", .mask = 4};
  // Each Include tag of the zone's own set must share a bit with the include mask: for mask 4, a 6
  // passes (6 & 4 = 4), but a further 3 fails (3 & 4 = 0). Exclude tags and foreign sets are
  // passed over, and alone they make no match. With include mask 0 the exclude mask decides: 8
  // turns down 9 but not 1.
  const struct {
    int Include, Exclude;
    List<DataModels::Tag> Tags;
    bool IsAccepted;
  } cases[] = {{4, 0, {Including(6)}, true},
               {4, 2, {Including(6), excluding, foreign}, true},
               {4, 0, {Including(6), Including(3)}, false},
               {4, 0, {excluding, foreign}, false},
               {0, 8, {Including(1)}, true},
               {0, 8, {Including(9)}, false},
               {kSignBit, 0, {Including(kSignBit)}, false}};
  for (const auto& each : cases)
    EXPECT_EQ(AddZone(each.Include, each.Exclude).CanSpawnObjective(each.Tags), each.IsAccepted)
        << &each - cases;

  ObjectiveSpawnZone& zone = AddZone(3);
  EXPECT_EQ(zone.GetObjectiveTemplate({Including(2)})->Id, "Broken");
  EXPECT_EQ(zone.GetObjectiveTemplate({Including(4)}), nullptr);
  EXPECT_EQ(zone.GetObjectiveTemplate({Including(1), excluding})->Id, "Search");
}

TEST_F(ObjectivesControllerTest, EachInstanceDrawsAFreeZoneAndTheVisibleObjectivesGetALine) {
  ASSERT_EQ(Initialize(5, {{Define("Side", false, 1)},
                           {Define("Main", true, 3), "guards"},
                           {.Objective = Define("Secret", false, 1), .IsHidden = true}}),
            TaskStatus::Completed);
  // Repeats the draws of Initialize, which uses the same seed. Instance i takes one of the 5 - i
  // zones still free, so the upper bound of intIn is exclusive and each drawn zone is removed.
  // This holds only while placement takes nothing else from the generator.
  Random random(7);
  std::vector<Ref<ObjectiveSpawnZone>> free = zones;
  for (int i = 0; i < 5; ++i) {
    const auto drawn = free.begin() + random.intIn(0, 5 - i);
    EXPECT_EQ(Instance(i).object().parent(), &(*drawn)->object());
    free.erase(drawn);
  }
  // Main has the instances 1 to 3, and its last one gives the position.
  EXPECT_EQ(controller->GetPrimaryObjectivePosition(), Instance(3).transform().position());
  EXPECT_EQ(controller->GetPrimaryObjectiveIntroSequence()->name(), "Goals");

  controller->InitializeObjectiveDisplay();
  // The primary comes first although Side was given first, and the hidden Secret gets no line.
  // Emptying Story here leaves only the teardowns for the check at the end.
  EXPECT_EQ(std::exchange(display.Story, ""),
            "primary search guards Objective_Tracker 3; search box Objective_Tracker 1; ");
  EXPECT_EQ(controller->GetPrimaryObjectiveLocalizationID(), "guards");

  Instance(0).SetObjectiveAsCompleted(false);
  // The second completion of the same instance must not count again. A hidden objective still
  // reports its progress, while the failed Side adds nothing to story.
  for (int i = 0; i < 2; ++i) Instance(4).SetObjectiveAsCompleted(true);
  EXPECT_EQ(story, "Secret 1/1; ");
  std::vector<ObjectiveData> results(3);
  controller->FillObjectivesDataList(results);
  ASSERT_EQ(results.size(), 2u);
  EXPECT_EQ(results[0].DisplayData.SecondaryLocalizationKey, "guards");
  EXPECT_TRUE(results[1].Progress->IsFailed());

  // The instances hang below their zones and go with them, so the release that follows has to cope
  // with objects already destroyed, and the second Dispose with a controller already emptied.
  for (const Ref<ObjectiveSpawnZone>& zone : zones) zone->object().destroy();
  frames();
  controller->ReleaseObjectives();
  controller->Dispose();
  controller->Dispose();
  frames();
  EXPECT_EQ(display.Story, "teardown; teardown; ");
  EXPECT_FALSE(display.LastLine);
}

TEST_F(ObjectivesControllerTest, EachPrimaryStepPaysItsOwnListAndTheLastOfAllIsAnnounced) {
  Initialize(3, {{Define("Main", true, 2)}, {Define("Other", true, 1)}},
             R"([{"objectiveId": "Main", "rewards": [)" + Coins("a") + ", " + Coins("b") + "]}]");
  controller->OnMainObjectiveAudioZoneEntered.add(&log, [&] { story += "near; "; });
  controller->OnMainObjectiveAudioZoneExited.add(&log, [&] { story += "away; "; });
  controller->OnMainObjectiveTimerStarted.add(&log, [&](Timer&) { story += "timer; "; });
  Instance(0).GetAudioTransitionZone()->OnAudioTriggerEntered();
  Instance(0).GetAudioTransitionZone()->OnAudioTriggerExited();
  Instance(0).OnTimerStarted(SceneObject::create("Timer").add<Timer>());
  // Steps pay by order of completion, not by instance: instance 1 is done first and pays list 0
  // with "a", then instance 0 pays list 1 with "b". Its second completion is ignored, and "all
  // done" waits for Other.
  for (const int instance : {1, 0, 0, 2}) Instance(instance).SetObjectiveAsCompleted(true);
  EXPECT_EQ(story, "near; away; timer; Main 1/2; Main 2/2; Other 1/1; all done; ");
  EXPECT_EQ(rewards->GetCollectedRewardUniqueIds(), (List<Text>{"a", "b"}));
}

TEST_F(ObjectivesControllerTest, NothingIsLeftToDoOnceTheExitOfTheLastObjectiveIsUsed) {
  // The body has to be replaced before Initialize loads it. Its two states give the exit something
  // to change from and to.
  write("test/SearchBody.json",
        R"({"InteractiveObject": {"_states": [{"_name": "Unused"}, {"_name": "Interacted"}]},
    "SearchObjective": {"_interactiveObject": "#"}})");
  Initialize(1, {{Define("Main", true, 1)}});
  controller->OnNothingLeftToDo.add(&log, [&] { story += "nothing left; "; });
  Instance(0).SetObjectiveAsCompleted(true);
  EXPECT_EQ(story, "Main 1/1; all done; ");
  EXPECT_EQ(display.Story, "") << "the list names objectives only";
  InteractiveObject& exit = *Instance(0).GetInteractiveObject();
  exit.OnStateChanged(exit.GetState(0), exit.GetState(1));
  EXPECT_EQ(story, "Main 1/1; all done; nothing left; ");
}

TEST_F(ObjectivesControllerTest, AFailedPrimaryStillPaysButNeverCompletes) {
  Initialize(1, {{Define("Main", true, 1)}}, R"([{"objectiveId": "Main", "rewards": [)" + Coins("a") + "]}]");
  // The failure settles the instance: it pays list 0 and leaves the count at 0, so the completion
  // after it changes nothing.
  Instance(0).SetObjectiveAsCompleted(false);
  Instance(0).SetObjectiveAsCompleted(true);
  EXPECT_EQ(story, "failed; Main 0/1; ");
  EXPECT_EQ(rewards->GetCollectedRewardUniqueIds(), List<Text>{"a"});
}

TEST_F(ObjectivesControllerTest, SecondaryInstancesHoldOneRewardListEachByOneRunningIndex) {
  // One index runs over the secondary instances and passes over Main: Side takes 0, More takes 1
  // and 2. So Side gets "a", the first instance of More gets list 1 with "b", list 0 of More is
  // not used, and its list 2 is missing and logged.
  Initialize(4, {{Define("Main", true, 1)}, {Define("Side", false, 1)}, {Define("More", false, 2)}},
             R"([{"objectiveId": "Side", "rewards": [)" + Coins("a") +
                 R"(]}, {"objectiveId": "More", "rewards": [)" + Coins("skipped") + ", " + Coins("b") +
                 "]}]");
  const auto objects = std::make_shared<InteractiveObjectsController>(
      GetAssetLoader(), InteractiveObjectsController::Spawners{},
      Read<PickUpItemDatabase>("application/databases/PickUpItems.json"), nullptr, nullptr);
  const Task<> loading = objects->LoadAsync();
  ASSERT_TRUE(SimulateUntil([&] { return loading.done(); }));
  const MissionInfo mission;
  objects->SetupInteractiveObjects({.Info = &mission, .Layout = &GetLayout()}, GetCharacters(), rewards.get(),
                                   0);

  log.expect("More has no reward list 2");
  controller->InitializeObjectiveRewards(*objects, &GetLayout());
  for (int i = 0; i < 4; ++i)
    for (const Ref<InteractiveObject>& drop :
         Instance(i).GetInteractiveObject()->GetRewardSpawner()->GetInteractiveObjects())
      drop->ClaimRewards();
  EXPECT_EQ(rewards->GetCollectedRewardUniqueIds(), (List<Text>{"a", "b"}));
}

TEST_F(ObjectivesControllerTest, WhatTheRoomOrTheBackendCannotGiveIsLoggedAndLeftOut) {
  // Main wants three zones and takes the two that exist, its second entry is turned down as a
  // repeat, and Late finds no zone left.
  log.expect("too few spawn zones for objective: Main");
  log.expect("names an objective twice: Main");
  log.expect("There is no possible spawn zones for objective: Late");
  const Objective* main = Define("Main", true, 3);
  ASSERT_EQ(
      Initialize(2, {{main}, {main, "other_key"}, {Define("Late", true, 1)}}, R"([{"objectiveId": "Main"}])"),
      TaskStatus::Completed);
  EXPECT_EQ(controller->GetCurrentObjectives().size(), 2u);

  log.expect("Main has no reward list 0");
  // The missing list does not stop the step from counting, and the maximum stays 3 although only
  // two instances were placed.
  Instance(0).SetObjectiveAsCompleted(true);
  EXPECT_EQ(story, "Main 1/3; ");
}

TEST_F(ObjectivesControllerTest, AMissingObjectFailsThePreparation) {
  // Disposing a controller that holds nothing yet must not keep the later preparation from getting
  // as far as the missing object.
  controller->Dispose();
  log.expect("test/Missing");
  EXPECT_EQ(Initialize(1, {{Define("Main", true, 1, 2)}}), TaskStatus::Failed);
  EXPECT_TRUE(controller->GetCurrentObjectives().empty());
}

}  // namespace
}  // namespace Tessarin

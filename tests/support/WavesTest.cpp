/*
 * Lets tests run encounters with a small set of mobs that have known costs and tags. The
 * constructor writes the mob database, and Place() creates the encounters and sets the `monitor`
 * that the other methods work on. Begin() then chooses mobs, creates their characters, subscribes
 * to the events and starts the encounters, after which Defeat() can kill single mobs.
 */
#include "support/WavesTest.h"

#include "Game/Missions/Room/LayoutController.h"
#include "engine/camera/Camera.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

WavesTest::WavesTest() {
  write("test/Kinds.json",
        R"({"type": "TagTypeSet", "Id": "Kinds", "TagArrayForType": ["A", "B", "C", "D", "E"]})");
  // Doubles with each mob, giving 1, 2, 4, 8 and 16, so that no two mobs share a bit.
  int mask = 1;
  for (const auto& [id, cost] : {std::pair<std::string, int>{"Small", 100},
                                 {"Large", 150},
                                 {"Twin", 100},
                                 {"Veteran", 50},
                                 {"Stranger", 50}}) {
    write(
        "test/" + id + ".json",
        R"({"type": "MobTemplate", "AssetReference": "characters/shared/BaseEnemy", "TagSetList": ["@test/Kinds"], "CharacterId": ")" +
            id + R"(", "WarpointCost": )" + std::to_string(cost) + R"(, "MaskList": [)" +
            std::to_string(mask) + "]}");
    mask *= 2;
    const Character plainMob = content.Characters.at("Mob");
    // Stranger gets a template but no character data, which gives tests a mob that the database
    // offers and the content doesn't know.
    if (id != "Stranger") content.Characters[id] = plainMob;
  }
  // Has to follow the loop, which assigns a fresh copy of the plain mob to this entry.
  content.Characters["Veteran"].playerProgressionLevel = 5;
  write("test/Mobs.json", R"({"type": "MobTagDatabase",
    "_templates": ["@test/Small", "@test/Large", "@test/Twin", "@test/Veteran", "@test/Stranger"]})");
  ScaleBudgets(1, 1);
}

void WavesTest::ScaleBudgets(float scale, float minimum) {
  content.Formulas["Warpoint_Scaling_Formula"] = {.type = "Linear", .param2 = scale};
  content.Formulas["Warpoint_Scaling_Minimum_Formula"] = {.type = "Linear", .param2 = minimum};
}

EncounterMonitor& WavesTest::Place(const std::string& members) {
  const std::string file = "test/Encounters" + std::to_string(_files.size()) + ".json";
  write(file, "{" + members + "}");
  SceneObject& room = instantiate(*_files.emplace_back(AssetUse::of(file)).get<SceneObject>());
  // Uses the monitor that the JSON defines, if there is one, and adds one otherwise. A later call
  // to Place() replaces `monitor`, so the other methods then see only the new room.
  monitor = room.find<EncounterMonitor>() ? room.find<EncounterMonitor>() : &room.add<EncounterMonitor>();
  const std::vector<Encounter*> encounters = room.findAllBelow<Encounter>();
  monitor->AddEncounters(std::vector<Ref<Encounter>>(encounters.begin(), encounters.end()));
  return *monitor;
}

std::vector<Ref<WaveSpawn>> WavesTest::GetSpawns() const {
  std::vector<Ref<WaveSpawn>> spawns;
  monitor->FillSpawnsList(spawns);
  return spawns;
}

void WavesTest::ChooseMobs(const List<DataModels::Tag>& missionTags, int seed) {
  // A new generator for each call makes the choice independent of earlier calls.
  Random random(seed);
  monitor->InitializeRandomSpawnersWithWarpoints({random, missionTags, content, 1}, 80);
}

std::string WavesTest::GetChosenMobs() const {
  std::string ids;
  // Three slots with an empty one in the middle give, for example, "Small - Twin".
  for (const Ref<WaveSpawn>& spawn : GetSpawns())
    ids +=
        (ids.empty() ? "" : " ") + (spawn->GetMobTemplate() ? std::string(spawn->GetMobTemplate()->Id) : "-");
  return ids;
}

void WavesTest::Preload() {
  for (const Ref<WaveSpawn>& spawn : GetSpawns()) {
    spawn->Initialize(&GetCharacters(), camera);
    // Slots without a chosen mob stay empty, and those that already have a character don't get a
    // second one.
    if (!spawn->GetMobTemplate() || spawn->GetAICharacter()) continue;
    spawn->AssignLoadedAsset(
        *_files.emplace_back(AssetUse::of(spawn->GetAssetReference()->runtimeKey() + ".json"))
             .get<SceneObject>());
    // The asset must be assigned before this, and the character is used only after it.
    spawn->Instantiate();
    spawn->LoadCharacterData(
        {.CharacterId = spawn->GetCharacterId(), .Faction = Faction::Mob, .IsPlayingSpawnAnimation = false},
        &GetLayout());
    GetCharacters().AddCharacter(*spawn->GetAICharacter());
    spawn->GetAICharacter()->IsSetupCompleted = true;
  }
}

void WavesTest::Begin() {
  // Preload() skips slots without a template, so the mobs must be chosen first. The listeners
  // below are added before the encounters are initialized, so that events raised during that step
  // are recorded too.
  ChooseMobs();
  Preload();
  monitor->OnEncounterCompleted.add(&log, [this](const std::string& name, bool isRoomDone) {
    story += name + (isRoomDone ? " ends the room; " : " ends; ");
  });
  for (const Ref<Encounter>& encounter : monitor->GetEncounters())
    encounter->OnMultiWavesEncounterUpdated.add(&log, [this](const MultiWavesEncounterData& data) {
      // Indexed by the numeric value of the status: wave 1 of 3 gives "1/3; " for 0 and "1/3
      // started; " for 1.
      const char* status[] = {"", " started", " completed"};
      story += std::to_string(data.CurrentWave) + '/' + std::to_string(data.TotalWaves) +
               status[static_cast<int>(data.Status)] + "; ";
    });
  monitor->InitializeEncounters();
}

void WavesTest::Defeat(std::string_view slot) {
  // The slot must already have its character, as MobOf() dereferences it without a check.
  AICharacter& mob = MobOf(slot);
  // A failed assertion leaves only this method; the calling test goes on.
  ASSERT_TRUE(SimulateUntil([&] { return mob.IsAlive(); })) << slot << " never came";
  mob.Kill();
  ASSERT_FALSE(mob.IsAlive());
}

}  // namespace Tessarin

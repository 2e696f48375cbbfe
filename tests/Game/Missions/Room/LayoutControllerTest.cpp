/*
 * Plays the way from a mission to a furnished room: the mission names a shell, the shell picks a
 * layout, and each spawn zone in the layout picks a set piece by its tags. The fixture writes the
 * assets that stay the same, and WriteLayout adds the zones a test needs, which has to happen
 * before Launch and PrepareRoom load them. The tests compare rooms by seed, check the choice by
 * tags and overrides, and make sure that release and disposal work after failures and when
 * repeated.
 */
#include "Game/Missions/Room/LayoutController.h"

#include <fmt/format.h>

#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/RoomLayout.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "engine/assets/AssetUse.h"
#include "engine/camera/Camera.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

// A cave with one layout, and the set pieces A, B and C, which have the biomes 1, 2 and both.
class LayoutControllerTest : public RoomTest {
 protected:
  LayoutControllerTest() {
    definitions->DefineContent(R"("ChapterGroups": {"Story": {"chapters": [{"identifier": "One", "missions": [
      {"identifier": "Raid", "biomeLocations": [{"shellId": "test/Cave"}]}]}]}})");
    write("test/Cave.json",
          R"({"/Cave": {"Shell": {"_layoutsWithIds": [{"Value": {"AssetReference": "test/Layout"}}]}}})");
    write("test/Pieces.json",
          R"({"type": "SetPieceTagDatabase", "_templates": ["@test/A", "@test/B", "@test/C"]})");
    // "$biome" is a parameter that a layout can set for each zone. The plain 0 admits all three
    // pieces, 1 admits A and C, and 3 admits C alone, since a piece must have each bit of the
    // mask.
    write("test/Zone.json", R"({"$biome": 0, "SetPieceSpawnZone": {"_tagDatabase": "@test/Pieces",
      "_tagSetList": ["@world/tags/Biomes"], "_maskTupleList": [{"IncludeMask": "$biome"}]}})");
    int mask = 0;
    for (const std::string name : {"A", "B", "C"}) {
      write("test/" + name + ".json",
            fmt::format(R"({{"type": "SetPieceTemplate", "Id": "{0}", "SetPiecePrefab": "test/pieces/{0}",
        "TagSetList": ["@world/tags/Biomes"], "MaskList": [{1}]}})",
                        name, ++mask));
      // The offset differs from the zone positions used in the tests, so a piece that was not
      // moved to its zone would be noticed.
      write("test/pieces/" + name + ".json", R"({"position": [5, 5, 5], "SetPieceGizmo": {}})");
    }
  }

  // Each zone is given by the members that it has beside those of the plain one.
  void WriteLayout(const std::vector<std::string>& zones) {
    // An empty entry gives "/Zone0": {"use": "test/Zone"}; any other is appended after a comma, so
    // entries are written without a leading one.
    std::string json = R"({"RoomLayout": {})";
    for (std::size_t i = 0; i < zones.size(); ++i)
      json += fmt::format(R"(, "/Zone{}": {{"use": "test/Zone"{}{}}})", i, zones[i].empty() ? "" : ", ",
                          zones[i]);
    write("test/Layout.json", json + "}");
  }
  std::vector<SetPieceGizmo*> GetSetPieces() const {
    return layout->GetLayout()->object().findAllBelow<SetPieceGizmo>(Search::All);
  }

  // The names of the set pieces that a whole attempt gets.
  std::string Play(int seed) {
    Launch("Raid");
    PrepareRoom(seed);
    std::string names;
    for (const SetPieceGizmo* each : GetSetPieces()) names += each->object().name().front();
    // The room is released and frames are run so that the next attempt starts without the pieces
    // of this one.
    ReleaseRoom();
    frames();
    return names;
  }

  static Tag Biome(const char* maskType, int mask) {
    return {.tagSetType = "BiomeTags", .maskType = maskType, .mask = mask};
  }
};

TEST_F(LayoutControllerTest, ASeedGivesTheSameRoomAgainAndRepeatsComeLast) {
  // Keeps the database loaded from one attempt to the next, so a repeated seed must give the same
  // room even then.
  const AssetUse keptForTheSession = AssetUse::of("test/Pieces.json");
  WriteLayout({"", "", "", ""});
  std::set<std::string> rooms;
  for (int seed = 0; seed < 4; ++seed) {
    const std::string room = Play(seed);
    ASSERT_EQ(room.size(), 4u);
    // Three pieces fill the first three zones without a repeat, in any order; only the fourth zone
    // has to take one again.
    EXPECT_TRUE(std::ranges::is_permutation(room.substr(0, 3), std::string("ABC"))) << room;
    EXPECT_EQ(Play(seed), room);
    rooms.insert(room);
  }
  EXPECT_GT(rooms.size(), 1u);
}

TEST_F(LayoutControllerTest, AnInactiveZoneGetsNothingAndDrawsNothing) {
  WriteLayout({R"("active": false)", R"("$biome": 3)", R"("$biome": 3)"});
  EXPECT_EQ(Play(7), "CC");
  // The room takes three draws in all. An inactive zone that drew as well would shift the
  // generator, and the next numbers would differ.
  Random expected(7);
  for (int draws = 3; draws > 0; --draws) expected.fraction();
  EXPECT_EQ(random->fraction(), expected.fraction());
}

TEST_F(LayoutControllerTest, ASetPieceStandsAtItsZoneAndTurnsWithItOnlyIfAsked) {
  // A turn of 90 degrees makes forward into right, so the second piece shows the turn while the
  // first keeps its own direction.
  WriteLayout({R"("position": [3, 0, 4], "rotation": [0, 90])",
               R"("rotation": [0, 90], "SetPieceSpawnZone": {"_useSpawnZoneRotation": true})"});
  Launch("Raid");
  PrepareRoom(1);
  EXPECT_EQ(GetSetPieces().at(0)->transform().position(), (Vec3{3, 0, 4}));
  EXPECT_EQ(GetSetPieces().at(0)->transform().forward(), Vec3::forward);
  EXPECT_EQ(GetSetPieces().at(1)->transform().forward(), Vec3::right);
}

TEST_F(LayoutControllerTest, AZoneDecidesWhetherItsEncounterIsOptionalAndASlotNamesItsMob) {
  // The piece says that its encounter is optional and that the track is "Anybody"; both are
  // overruled, the first by the zone and the second by the name of the slot, "Lookout".
  write("test/pieces/C.json", R"({"/Fight": {"Encounter": {"IsOptional": true},
    "/Lookout": {"WaveSpawn": {}, "/Mob": {"ScriptedSequenceSpawnedElement": {"_trackId": "Anybody"}}}}})");
  // The third zone admits A and C, but C is already used by the first two, so it takes A, which
  // has no encounter.
  WriteLayout({R"("$biome": 3)", R"("$biome": 3, "SetPieceSpawnZone": {"_isEncounterOptional": true})",
               R"("$biome": 1)"});
  Launch("Raid");
  PrepareRoom(1);
  const SceneObject& room = layout->GetLayout()->object();
  const auto zones = room.findAllBelow<SetPieceSpawnZone>();
  EXPECT_FALSE(zones.at(0)->GetEncounter()->IsOptional);
  EXPECT_TRUE(zones.at(1)->GetEncounter()->IsOptional);
  EXPECT_FALSE(zones.at(2)->GetEncounter());
  EXPECT_EQ(room.findBelow<ScriptedSequenceElement>()->GetTrackId(), "Lookout");
}

TEST_F(LayoutControllerTest, AMissingSetPieceIsNamedAndTheRoomCanStillBeReleased) {
  // With three zones and no repeats, C is certain to be drawn, whatever the seed.
  write("test/C.json", R"({"type": "SetPieceTemplate", "Id": "C", "SetPiecePrefab": "test/Lost"})");
  WriteLayout({"", "", ""});
  Launch("Raid");
  try {
    PrepareRoom(1);
    ADD_FAILURE();
  } catch (const Error& error) {
    EXPECT_NE(std::string(error.what()).find("test/Lost"), std::string::npos) << error.what();
  }
  // After the failed load there is nothing to create instances from, so this throws, while the
  // release below must still succeed.
  EXPECT_THROW(layout->CreateInstances(), StateError);
  ReleaseRoom();
}

TEST_F(LayoutControllerTest, ADisposedControllerLoadsNoMoreSetPieces) {
  WriteLayout({"", ""});
  Launch("Raid");
  PrepareRoom(1);
  layout->Dispose();
  EXPECT_THROW(Await(layout->LoadLayoutAsync(std::make_shared<Random>(1), {}, {}, {})), StateError);
}

TEST_F(LayoutControllerTest, TheListenerFollowsTheMainCameraAndOutlivesTheRoom) {
  WriteLayout({});
  Launch("Raid");
  PrepareRoom(1);
  const Ref<CamerasManager> cameras = layout->GetCamerasManager();
  EXPECT_FALSE(cameras->GetGameUICamera()->object().active());
  EXPECT_EQ(audioListener->parent(), &cameras->GetMainCamera()->object());
  EXPECT_EQ(audioListener->transform().localPosition(), (Vec3{0, 0, 21}));

  // The listener hangs below the main camera, which goes with the room, so it has to be handed
  // back to the UI camera first. The second round checks that both calls can be repeated.
  for (int times = 0; times < 2; ++times) {
    layout->ReleaseData();
    layout->Dispose();
    frames();
  }
  EXPECT_FALSE(cameras || layout->GetCommonRoomContainer() || layout->GetCharacterUIMap() ||
               layout->GetLayout());
  ASSERT_TRUE(audioListener);
  EXPECT_EQ(audioListener->parent(), uiCamera.get());
}

TEST_F(LayoutControllerTest, TheMissionsTagsReplaceThoseOfAZone) {
  const Tag foreign{.tagSetType = "FactionsTags", .maskType = "Include", .mask = 4};
  // Without tags of the zone's set, its own mask 1 applies and gives A and C. Otherwise the
  // mission's tags take its place: Include 2 gives B and C, Include 2 and 1 together only C, and
  // Exclude 1 only B. Include 8 matches no piece, and then the choice falls back to all of them.
  const std::pair<List<Tag>, std::string> cases[] = {{{}, "AC"},
                                                     {{foreign}, "AC"},
                                                     {{Biome("Include", 2)}, "BC"},
                                                     {{Biome("Include", 2), Biome("Include", 1)}, "C"},
                                                     {{Biome("Exclude", 1)}, "B"},
                                                     {{Biome("Include", 8)}, "ABC"}};
  Random draws(1);
  for (const auto& [tags, expected] : cases) {
    auto& zone = Make<SetPieceSpawnZone>(R"({"use": "test/Zone", "$biome": 1})");
    zone.SetMissionTags(tags);
    std::set<char> chosen;
    // Thirty draws are plenty to meet each possible piece, and the set sorts them, so the expected
    // names are in alphabetical order.
    for (int i = 0; i < 30; ++i) chosen.insert(zone.SelectTemplateByTags(draws)->Id.view().front());
    EXPECT_EQ(std::string(chosen.begin(), chosen.end()), expected);
  }
}

TEST_F(LayoutControllerTest, AShellPicksByOverridesThenByTheme) {
  const auto& shell = Make<Shell>(R"({"Shell": {"_layoutsWithIds": [
    {"Value": {"Id": "S", "AssetReference": "S", "IsOverrideOnly": true}},
    {"Value": {"Id": "A", "AssetReference": "A", "ThematicTagSet": "@world/tags/Biomes", "TagMask": 6}},
    {"Value": {"Id": "B", "AssetReference": "B", "ThematicTagSet": "@world/tags/Biomes", "TagMask": 3}},
    {"Value": {"Id": "Z", "AssetReference": "Z", "ThematicTagSet": "@world/tags/Biomes"}, "Weight": 0}]}})");
  // Without overrides, S is left out as override only and Z by its weight 0. A known override
  // beats the theme: Include 4 alone would rule out B (3 & 4 = 0), yet B is picked, and the
  // unknown name beside it is skipped. Exclude 4 rules out A (6 & 4 = 4).
  const std::tuple<List<LayoutOverride>, List<Tag>, std::string> cases[] = {
      {{}, {}, "AB"},
      {{{"B"}, {"Unknown"}, {"B"}}, {Biome("Include", 4)}, "B"},
      {{{"S"}, {"A"}}, {}, "AS"},
      {{{"Unknown"}}, {}, "S"},
      {{}, {Biome("Include", 2)}, "AB"},
      {{}, {Biome("Include", 2), Biome("Exclude", 4)}, "B"},
      {{}, {Biome("Include", 10)}, "A"}};
  Random draws(1);
  for (const auto& [overrides, theme, expected] : cases) {
    std::set<char> picked;
    for (int i = 0; i < 30; ++i)
      picked.insert(shell.PickLayout(draws, overrides, theme).assetId().view().front());
    EXPECT_EQ(std::string(picked.begin(), picked.end()), expected);
  }

  // The only layout is reserved for overrides and none is given, so there is nothing to pick.
  const auto& special =
      Make<Shell>(R"({"Shell": {"_layoutsWithIds": [{"Value": {"IsOverrideOnly": true}}]}})");
  EXPECT_THROW(special.PickLayout(draws, {}, {}), NotFoundError);
}

TEST_F(LayoutControllerTest, CollectionsFollowTheRoomUntilTheyAreDisposed) {
  const std::string confiner = R"({"BoxCollider": {}, "CameraConfiner": {}})";
  // Made before Launch, so the collections do not know it.
  Make<CameraConfiner>(confiner);
  Launch("Raid");
  EXPECT_THROW(collections->CameraConfiners.GetCameraConfiner(), NotFoundError);
  EXPECT_FALSE(collections->BossFightControllers.GetBossFightController());

  CameraConfiner &first = Make<CameraConfiner>(confiner), &second = Make<CameraConfiner>(confiner);
  EXPECT_EQ(collections->CameraConfiners.GetCameraConfiner(), first.GetCollider());
  first.object().destroy();
  frames();
  EXPECT_EQ(collections->CameraConfiners.GetCameraConfiner(), second.GetCollider());

  // Disposal ends the following but keeps the items, so the count stays at the one confiner left
  // and the new one is not added.
  collections->Dispose();
  collections->Dispose();
  Make<CameraConfiner>(confiner);
  EXPECT_EQ(collections->CameraConfiners.GetItems().size(), 1u);
}

}  // namespace
}  // namespace Tessarin

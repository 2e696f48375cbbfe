/*
 * Checks how MissionSetupController proposes a hero and three companions, remembers a choice and
 * leaves out those whom a mission doesn't admit. SmallContent supplies the missions of kTables and
 * FakePlayer the owned characters; a test hands both to a controller through Propose(), changes
 * the selection and compares it as one line of text from NamesOf(). Controllers of the same test
 * share the key-value store, so a later one finds what an earlier one has saved. The fixture
 * initializes that store before a test and tears it down afterwards.
 */
#include "State/MissionSetup/MissionSetupController.h"

#include "Utilities/Device/KeyValueStoreUtils.h"
#include "support/FrameworkTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// A hero, three creatures and an untrained one. The mission's hard difficulty wants a strong creature in its second slot.
constexpr const char* kTables = R"(
  "Characters": {
    "Mara": {"id": "Mara", "type": "Hero"}, "Teo": {"id": "Teo", "type": "Hero"},
    "Rex": {"id": "Rex", "type": "Companion"}, "Bear": {"id": "Bear", "type": "Companion"},
    "Wolf": {"id": "Wolf", "type": "Companion"}, "Cub": {"id": "Cub", "type": "Companion"}
  },
  "ChapterGroups": {"Group": {"identifier": "Group", "chapters": [{
    "identifier": "Coast", "type": "Hard", "missions": [
      {"identifier": "Landing", "difficulties": [
        {"id": "Landing_Easy", "type": "Easy", "enemyPower": 40},
        {"id": "Landing_Hard", "type": "Hard", "enemyPower": 90, "missionSetupEnemyPowerOverride": 120,
         "slotRequirements": [{"operator": "AND", "slotId": 2, "requirements": [
           {"id": "Strong", "operator": "AND", "type": "DinoMinLevel", "values": ["5"]}]}]}
      ], "tagObjectives": [{"missionTags": [
        {"id": "Goliath", "tagSetType": "FactionsTags", "maskType": "Include", "mask": 8}]}]}
    ]}]}}
)";

// Rex, Bear and Wolf have level 6, above the 5 that the hard difficulty asks for in its second
// slot. Cub isn't owned at first; tests that need somebody who fails there add him with level 1.
class MissionSetupControllerTest : public engine::FrameworkTest {
 protected:
  MissionSetupControllerTest() {
    KeyValueStoreUtils::Initialize("AnonymousUser", false);
    definitions->DefineContent(kTables);
    for (const char* id : {"Mara", "Teo"}) player->Own(id);
    for (const char* id : {"Rex", "Bear", "Wolf"}) player->Own(id, /*level=*/6);
  }
  ~MissionSetupControllerTest() override { KeyValueStoreUtils::Teardown(); }

  // Has to come before any selection. The 3 is the number of companion slots, and a list of two is
  // later ignored because of it.
  void Propose(MissionSetupController& setup) const {
    setup.Setup(definitions, player, MissionType::Story, 3);
  }
  // An id that the player doesn't own, such as "none", becomes a null entry, so the list keeps its
  // length and the gap its place.
  MissionSetupController::Companions Owned(std::initializer_list<const char*> ids) const {
    MissionSetupController::Companions found;
    for (const char* id : ids) found.push_back(player->characters.find(id));
    return found;
  }
  // The hero comes first, then the slots in their order, with "-" for nobody: Teo with Wolf, a gap
  // and Rex gives "Teo Wolf - Rex".
  static std::string NamesOf(const MissionSetupController& setup) {
    std::string names =
        setup.GetSelectedHero() ? std::string(setup.GetSelectedHero()->data.definitionId) : "-";
    for (const auto* each : setup.GetSelectedCompanions())
      names += each ? " " + std::string(each->data.definitionId) : " -";
    return names;
  }

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<FakePlayer> player = std::make_shared<FakePlayer>();
};

TEST_F(MissionSetupControllerTest, TheLastChoiceIsProposedAgain) {
  MissionSetupController first;
  Propose(first);
  EXPECT_EQ(first.GetSelectedHero()->data.definitionId, "Mara");
  const auto proposed = first.GetSelectedCompanions();
  EXPECT_EQ(std::set(proposed.begin(), proposed.end()).size(), 3) << "each creature once";

  first.SelectHero(player->characters.find("Teo"));
  first.SetSelectedCompanions(Owned({"Wolf", "none", "Rex"}));
  first.SaveCurrentMissionSetupSelections();
  // The keys count slots from 0, so this is the gap between Wolf and Rex. It is stored as a word
  // of its own, and the next controller proposes the gap again instead of filling it.
  EXPECT_EQ(KeyValueStoreUtils::GetString("StoryMission_Companion1", {}), "empty");

  MissionSetupController second;
  Propose(second);
  EXPECT_EQ(NamesOf(second), "Teo Wolf - Rex");
  player->characters.erase("Teo");
  EXPECT_EQ(NamesOf(second), "- Wolf - Rex") << "he was lost meanwhile";
  player->characters.erase("Wolf");
  // The saved Teo and Wolf no longer exist. Only Rex and Bear are left for three slots, hence one
  // null entry.
  MissionSetupController third;
  Propose(third);
  EXPECT_EQ(third.GetSelectedHero()->data.definitionId, "Mara");
  EXPECT_EQ(std::ranges::count(third.GetSelectedCompanions(), nullptr), 1) << "the other two, in a new order";
}

TEST_F(MissionSetupControllerTest, WhoDoesNotMeetTheRequirementsIsLeftOut) {
  player->Own("Cub", /*level=*/1);
  MissionSetupController setup;
  Propose(setup);
  setup.SetSelectedCompanions(Owned({"Rex", "Cub", "Bear"}));
  // Without a chapter id the mission's own chapter, Coast, is used, and its type Hard picks the
  // difficulty. That one's override of 120 goes before its enemyPower of 90. Its slotId 2 means
  // the middle slot, counted from 1, where Cub's level 1 is below 5.
  setup.SelectMissionAndChapter("Landing", "");
  EXPECT_EQ(setup.GetSelectedDifficulty()->id, "Landing_Hard") << "that of the chapter";
  EXPECT_EQ(setup.SelectedMissionPowerLevel, 120);
  EXPECT_EQ(setup.SelectedMissionFactionTag, FactionTag::Goliath);
  EXPECT_EQ(NamesOf(setup), "Mara Rex - Bear");
  // The easy difficulty has no slot requirements, yet the gap stays until a full list is set.
  setup.SelectDifficulty("Landing_Easy");
  setup.SetSelectedCompanions(Owned({"Rex", "Cub"}));
  EXPECT_EQ(NamesOf(setup), "Mara Rex - Bear") << "a list of another length";
  setup.SetSelectedCompanions(Owned({"Rex", "Cub", "Bear"}));
  EXPECT_EQ(NamesOf(setup), "Mara Rex Cub Bear");
}

TEST_F(MissionSetupControllerTest, AMissionMayWantCompanionsAgainstItsFaction) {
  MissionSetupController setup;
  Propose(setup);
  auto& mission = const_cast<Mission&>(*definitions->GetGameContent().TryGetMissionFromId("Landing"));
  // kTables gives the creatures no faction, so either value empties all three slots; the hero
  // isn't affected. The mission is changed in the shared content before it is selected, because
  // the selection is what applies the requirement.
  for (const char* required : {"UseTags", "Goliath"}) {
    mission.requiredDinoFactionSynergy = required;
    setup.SelectMissionAndChapter("Landing", "Coast");
    EXPECT_EQ(NamesOf(setup), "Mara - - -") << required;
    // Without a mission there is no requirement, so the same three can be put back for the next
    // round.
    setup.ClearSelectedMission();
    setup.SetSelectedCompanions(Owned({"Rex", "Bear", "Wolf"}));
    EXPECT_EQ(NamesOf(setup), "Mara Rex Bear Wolf");
  }
  mission.requiredDinoFactionSynergy = "goliath";  // No such name.
  setup.SelectMissionAndChapter("Landing", "Coast");
  EXPECT_EQ(NamesOf(setup), "Mara Rex Bear Wolf");
}

TEST_F(MissionSetupControllerTest, AMissionForSomeLeavesTheUsualTeamAlone) {
  player->Own("Cub", /*level=*/1);
  MissionSetupController setup;
  Propose(setup);
  setup.SetSelectedCompanions(Owned({"Rex", "Cub", "Bear"}));
  setup.SaveCompanionSelection();
  // Goes through a whole visit to the line-up, including the save at its end. That save must not
  // write the gap of the hard difficulty over the usual team, which the easy one shows next.
  const auto lookAt = [&](const char* difficulty) {
    setup.SelectMissionAndChapter("Landing", "");
    setup.SelectDifficulty(difficulty);
    setup.SelectDefaultCharacters();
    setup.SaveCurrentMissionSetupSelections();
    return NamesOf(setup);
  };
  EXPECT_EQ(lookAt("Landing_Hard"), "Mara Rex - Bear");
  EXPECT_EQ(lookAt("Landing_Easy"), "Mara Rex Cub Bear");

  // Selects the hard difficulty again, so that the team with Wolf is saved for it alone: the easy
  // one still gets Cub.
  lookAt("Landing_Hard");
  setup.SetSelectedCompanions(Owned({"Rex", "Wolf", "Bear"}));
  setup.SaveCompanionSelection();
  EXPECT_EQ(lookAt("Landing_Easy"), "Mara Rex Cub Bear");
  EXPECT_EQ(lookAt("Landing_Hard"), "Mara Rex Wolf Bear");
}

TEST_F(MissionSetupControllerTest, NobodyIsSentWithoutAHero) {
  MissionSetupController setup;
  Propose(setup);
  EXPECT_FALSE(setup.TryGetLaunch()) << "no mission";
  setup.SelectMissionAndChapter("Landing", "Coast");
  // An empty slot doesn't prevent the launch, not even the second one, which has a requirement.
  // Only a missing mission or hero does.
  setup.SetSelectedCompanions(Owned({"Rex", "none", "Bear"}));
  const std::optional<MissionLaunch> launch = setup.TryGetLaunch();
  ASSERT_TRUE(launch);
  EXPECT_EQ(launch->Mission.DifficultyId, "Landing_Hard");
  EXPECT_FALSE(launch->Companions[1]);
  EXPECT_EQ(launch->Companions[2]->data.definitionId, "Bear");

  player->characters.erase("Mara");
  EXPECT_FALSE(setup.TryGetLaunch());
}

}  // namespace
}  // namespace Tessarin

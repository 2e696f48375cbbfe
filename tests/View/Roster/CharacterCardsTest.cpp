#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/Characters.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Roster/CharacterSorter.h"
#include "View/Roster/CharacterSwapListWidget.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/Roster/DinoAbilityWidget.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Roster/PowerWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class CharacterCardsTest : public WidgetTest {
 protected:
  static CharacterSplinteredState Owned(const char* id, int level = 1, int rank = 1) {
    CharacterSplinteredState state{.objectId = std::string("Own_") + id};
    state.data = {.rank = rank, .definitionId = id, .level = level};
    return state;
  }
  CharacterSelectionWidget& ShowCard(const char* kind) {
    auto& card = Show<CharacterSelectionWidget>(format(R"({{"use": "ui/roster/{0}"}})", kind));
    card.Initialize(session.definitions.get(), session.sprites.get(), localization.get(),
                    session.userData.get(), &session.userData->GetTime());
    return card;
  }
  // The parts of a card that show, of these.
  static std::string Shown(const Component& card, std::initializer_list<const char*> parts) {
    std::string shown;
    for (const char* part : parts)
      if (Part(card, part).active()) shown += std::string(shown.empty() ? "" : " ") + part;
    return shown;
  }
  std::string Sorted(std::vector<RosterEntry> characters, CharacterType type) const {
    CharacterSorter::SortCharacters(characters, type, *localization, session.GetContent(),
                                    session.userData.get());
    std::string names;
    for (const RosterEntry& each : characters)
      names += (names.empty() ? "" : " ") + localization->GetText(each.Definition->id + "_name");
    return names;
  }
  RosterEntry Entry(const char* id, std::optional<int> level = {}) const {
    return {session.GetContent().Characters.find(id),
            level ? std::optional(Owned(id, *level)) : std::nullopt};
  }

  SampleSession session{localization};
  const AssetUse characters = AssetUse::of("application/databases/Characters.json");
};

TEST_F(CharacterCardsTest, ACardTellsWhetherHeIsThereNewBusyOrChosen) {
  auto& card = ShowCard("HeroCard");
  const auto marks = {"New", "Locked", "Unlocked", "Unavailable", "Busy", "Selected"};
  const CharacterSplinteredState mara = Owned("Hero_Mara", 3);
  card.SetCharacterData({.CharacterId = "Hero_Mara"});
  EXPECT_EQ(Shown(card, marks), "Locked Unavailable");
  card.SetSelected(true);  // It can't be, and so it stays new.
  card.SetSelected(false);

  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &mara});
  EXPECT_EQ(TextOf(card, "Name"), "Mara");
  EXPECT_EQ(Shown(card, marks), "New Unlocked");
  const double now = session.userData->GetTime().GetEstimatedTimestamp();
  card.SetCharacterData(
      {.CharacterId = "Hero_Mara", .State = &mara, .IsBusy = true, .BusyEndDate = now + 99});
  card.SetSelected(true);
  EXPECT_EQ(Shown(card, marks), "New Unlocked Unavailable Busy Selected");

  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &mara});
  card.SetSelected(true);
  card.SetSelected(false);
  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &mara});
  EXPECT_EQ(Shown(card, marks), "Unlocked");
}

TEST_F(CharacterCardsTest, ThePowerIsThatOfTheShownLevelAndIsMeasuredAgainstTheMission) {
  auto& card = ShowCard("HeroCard");
  const CharacterSplinteredState mara = Owned("Hero_Mara", 1), stronger = Owned("Hero_Mara", 4);
  const auto& power = *card.object().findBelow<PowerWidget>(Search::All);
  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &mara, .DisplayedLevel = 4});
  const int predicted = power.GetPower();
  EXPECT_EQ(power.GetDifficultyType(), "Medium");
  card.PowerSetupData.MissionPowerLevel = 1;
  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &stronger});
  EXPECT_EQ(power.GetPower(), predicted);
  EXPECT_EQ(power.GetDifficultyType(), "Easy");
  card.SetCharacterData({.CharacterId = "Hero_Mara", .State = &mara});
  EXPECT_LT(power.GetPower(), predicted);
}

TEST_F(CharacterCardsTest, ACreaturesCardShowsWhatItNeedsNext) {
  auto& card = ShowCard("CreatureCard");
  for (const auto& [rank, shown] : {std::pair{0, "Locked"}, {1, "Rank Unlocked"}}) {
    const CharacterSplinteredState raptor = Owned("Dino_Raptor", 1, std::max(rank, 1));
    card.SetCharacterData({.CharacterId = "Dino_Raptor", .State = rank > 0 ? &raptor : nullptr});
    EXPECT_EQ(Shown(card, {"Rank", "Locked", "Unlocked", "MaxRank", "LevelUp", "RankUp"}), shown);
  }
}

TEST_F(CharacterCardsTest, ACardThatIsUsedAgainLosesItsUpgradeArrow) {
  auto& card = ShowCard("CreatureCard");
  for (const char* arrow : {"LevelUp", "RankUp"}) {
    Ref(card.object().findChild(arrow))->setActive(true);  // Its last creature could be raised.
    EXPECT_EQ(Shown(card, {arrow}), arrow);
    card.SetCharacterData({.CharacterId = "Dino_Parasaur"});
    EXPECT_EQ(Shown(card, {arrow}), "");
  }
}

TEST_F(CharacterCardsTest, TheTemplatesHaveNoLayoutFaults) {
  const SceneObject& screen = Show(R"({"Picture": {"look": "$backdrop"},
    "/Cards": {"position": [0, 260], "LinearLayout": {"spacing": 30},
      "/Hero": {"use": "ui/roster/HeroCard"}, "/BusyHero": {"use": "ui/roster/HeroCard"}, "/Raptor": {"use": "ui/roster/CreatureCard"},
      "/Parasaur": {"use": "ui/roster/CreatureCard"}, "/Stranger": {"use": "ui/roster/CreatureCard"}},
    "/Abilities": {"position": [0, -260], "LinearLayout": {"spacing": 30},
      "/Ability": {"use": "ui/roster/AbilityCard"}, "/Attack": {"use": "ui/roster/AbilityCard", "$attackOnly": true},
      "/Open": {"use": "ui/roster/AbilityIcon"}, "/Closed": {"use": "ui/roster/AbilityIcon"}}})");
  const auto fill = [&](std::string_view name, const char* id, int level, bool isBusy, bool isSelected) {
    auto& card = *Ref(screen.findChild(name)->find<CharacterSelectionWidget>());
    card.Initialize(session.definitions.get(), session.sprites.get(), localization.get(),
                    session.userData.get(), &session.userData->GetTime());
    const CharacterSplinteredState state = Owned(id, level, 2);
    card.PowerSetupData.MissionPowerLevel = 100;
    card.SetCharacterData(
        {.CharacterId = id,
         .State = level > 0 ? &state : nullptr,
         .Template = characters.get<CharacterDatabase>()->GetTemplateById(id),
         .IsBusy = isBusy,
         .BusyEndDate = isBusy ? std::optional(session.userData->GetTime().GetEstimatedTimestamp() + 5000)
                               : std::nullopt});
    card.SetSelected(isSelected);
  };
  fill("Hero", "Hero_Mara", 12, false, true);
  fill("BusyHero", "Hero_Teo", 3, true, false);
  fill("Raptor", "Dino_Raptor", 5, false, false);
  fill("Parasaur", "Dino_Parasaur", 20, false, true);
  fill("Stranger", "Dino_Triceratops", 0, false, false);

  const Character& raptor = session.GetContent().Characters.at("Dino_Raptor");
  for (const char* name : {"Ability", "Attack"}) {
    auto& card = *Ref(screen.findChild(name)->find<DinoAbilityWidget>());
    card.Initialize(localization.get(), session.sprites.get(), session.definitions.get(),
                    session.userData.get());
    card.Setup(&raptor.metaAbilities.front(), nullptr, raptor, 1, 1);
  }
  for (const std::string name : {"Open", "Closed"}) {
    auto& icon = *Ref(screen.findChild(name)->find<RosterAbilityIconWidget>());
    icon.Initialize(localization.get(), session.sprites.get(), session.userData.get(),
                    session.definitions.get(), session.tooltip);
    icon.SetMetaAbility(raptor.metaAbilities.back(), raptor, 1, 3, name == "Closed");
  }
  frames(20);
  EXPECT_EQ(layoutFaults(screen), std::vector<std::string>());
  savePictureIfAsked("widgets/Cards");
}

TEST_F(CharacterCardsTest, OwnHeroesComeFirstTheStrongestAtTheFront) {
  EXPECT_EQ(Sorted({Entry("Hero_Mara"), Entry("Hero_Ilka"), Entry("Hero_Teo", 1)}, CharacterType::Hero),
            "Teo Ilka Mara");
  EXPECT_EQ(Sorted({Entry("Hero_Mara", 1), Entry("Hero_Teo", 5), Entry("Hero_Ilka")}, CharacterType::Hero),
            "Teo Mara Ilka");
}

TEST_F(CharacterCardsTest, AnAbilitysIconTellsWhatUnlocksIt) {
  auto& icon = Show<RosterAbilityIconWidget>(R"({"use": "ui/roster/AbilityIcon"})");
  icon.Initialize(localization.get(), session.sprites.get(), session.userData.get(),
                  session.definitions.get(), session.tooltip);
  const Character& raptor = session.GetContent().Characters.at("Dino_Raptor");
  icon.SetMetaAbility(raptor.metaAbilities.front(), raptor, 1, 1, true);
  EXPECT_TRUE(Part(icon, "Lock").activeSelf());
  icon.SetMetaAbility(raptor.metaAbilities.front(), raptor, 99, 99, false);
  EXPECT_FALSE(Part(icon, "Lock").activeSelf());
  Ref(icon.object().find<Button>())->click();
  EXPECT_TRUE(session.tooltip->IsTooltipOpen());
}

TEST_F(CharacterCardsTest, AnAbilitysCardHasALineForEachEffectOrOneForTheAttack) {
  const Character& raptor = session.GetContent().Characters.at("Dino_Raptor");
  const CharacterSplinteredState own = Owned("Dino_Raptor", 2);
  for (const bool attackOnly : {false, true}) {
    auto& card = Show<DinoAbilityWidget>(
        format(R"({{"use": "ui/roster/AbilityCard", "$attackOnly": {0}}})", attackOnly ? "true" : "false"));
    card.Initialize(localization.get(), session.sprites.get(), session.definitions.get(),
                    session.userData.get());
    for (const MetaAbility& ability : raptor.metaAbilities) {
      card.Setup(&ability, &own, raptor, 0, -1);
      EXPECT_EQ(Part(card, "Lines").childCount(), attackOnly ? 1 : std::ssize(ability.abilityDisplays));
    }
  }
}

TEST_F(CharacterCardsTest, TheSwapListMarksWhoIsChosenAndWhoIsBusy) {
  auto& list =
      Show<CharacterSwapListWidget>(R"({"use": "ui/roster/SwapList", "$card": "@ui/roster/HeroCard"})");
  list.Initialize(localization.get(), session.sprites.get(), session.definitions.get(),
                  characters.get<CharacterDatabase>(), session.userData.get(), &session.userData->GetTime());
  const auto shown = [&] {
    std::string marks;
    for (const auto* card : list.object().findAllBelow<CharacterSelectionWidget>())
      marks += "[" + Shown(*card, {"Locked", "Busy", "Selected"}) + "]";
    return marks;
  };
  const std::vector heroes{Entry("Hero_Mara", 3), Entry("Hero_Teo", 2), Entry("Hero_Ilka")};
  list.InitializeCharacterList(heroes, {{"Own_Hero_Teo", std::nullopt}}, {{"Hero_Mara", ""}}, false);
  frames(2);
  EXPECT_EQ(shown(), "[Selected][Busy][Locked]");
  EXPECT_FALSE(Part(list, "Confirm").active());
  frames(20);
  EXPECT_EQ(layoutFaults(list.object()), std::vector<std::string>());
  savePictureIfAsked("widgets/SwapList");

  list.SelectCharacters({"Hero_Teo", ""}, true);
  EXPECT_EQ(shown(), "[][Busy Selected][Locked]");
  EXPECT_TRUE(Part(list, "Confirm").active());

  const CharacterSplinteredState* clicked = nullptr;
  list.OnCharacterClicked.add(&list, [&](const CharacterSplinteredState* state) { clicked = state; });
  Ref(list.object().findBelow<CharacterSelectionWidget>()->object().find<Button>())->click();
  ASSERT_TRUE(clicked);
  EXPECT_EQ(clicked->data.definitionId, "Hero_Mara");

  // Nobody is left, which only matters while a slot is free.
  for (const bool isSlotFree : {true, false}) {
    list.UpdateCharacterList({}, {}, {{"Hero_Mara", isSlotFree ? "" : "Hero_Teo"}}, true, false);
    EXPECT_EQ(Part(list, "Error").active(), isSlotFree);
  }
}

}  // namespace
}  // namespace Tessarin

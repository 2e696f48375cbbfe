/*
 * Works through the hero and creature screens by touching buttons, and reads levels, ranks and
 * balances from the player's data. trainHeroes unlocks heroes that can be paid for, then spends on
 * the first one; trainCreatures goes through the owned creatures and raises them one by one. Both
 * consult coinsForARank, so that equipment or further creatures don't use up the coins a rank
 * needs. A fatal assertion leaves only the helper it fails in, so the callers wrap their helpers
 * to stop as well.
 */
#include "playthroughs/Training.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "State/Menus/CharacterState.h"
#include "State/Menus/DinosaurState.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/Roster/EquipUpgradeRosterWidget.h"
#include "View/Roster/LevelUpRosterWidget.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"

namespace Tessarin {

using player::Screen;

static constexpr const char* firstHero = "Hero_Mara";

// A part of one of these widgets that can be touched.
template <class Widget>
static const SceneObject* findPart(const char* name) {
  // A part without a touch point is passed over, so that a later widget of the same type can still
  // supply one.
  for (const Widget* each : Scenes::findAll<Widget>())
    if (const SceneObject* part = each->object().findChild(name); part && Screen::findTouchPoint(*part))
      return part;
  return nullptr;
}

// Unlike findPart, this doesn't ask whether the card can be touched.
template <class Card>
static const SceneObject* findCard(std::string_view character) {
  for (const Card* card : Scenes::findAll<Card>())
    if (card->GetCharacterId() == character) return &card->object();
  return nullptr;
}

const CharacterSplinteredState* Training::own(std::string_view character) {
  return services().userDataController->GetOwnedCharacters().find(character);
}

// ---- Heroes

void Training::trainHeroes() {
  ASSERT_TRUE(returnToTheMap());
  ASSERT_TRUE(touch("HeroesButton"));
  ASSERT_TRUE(waitUntil(&isIn<CharacterState>, 10));
  wait(1);
  ASSERT_NO_FATAL_FAILURE(letHeroesJoin());
  ASSERT_TRUE(touch([] { return findCard<HandlerSelectionWidget>(firstHero); }));
  wait(1);
  ASSERT_NO_FATAL_FAILURE(raiseTheHero());
  ASSERT_NO_FATAL_FAILURE(improveEquipment());
  ASSERT_TRUE(returnToTheMap());
}

void Training::letHeroesJoin() {
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  for (const auto& [id, hero] : content.Characters) {
    const CostList* price = content.Costs.find(hero.costsArrayId);
    if (own(id) || !price || !findCard<HandlerSelectionWidget>(id)) continue;
    // Checked anew for each hero, because every one that joins leaves less for the next.
    if (!UserDataUtils::CanAfford(*price, *services().userDataController)) continue;
    ASSERT_TRUE(touch([&] { return findCard<HandlerSelectionWidget>(id); }));
    wait(1);
    ASSERT_TRUE(touch("UnlockHeroButton"));
    ASSERT_TRUE(touch("PayButton"));
    count("hero joined");
    ASSERT_TRUE(waitUntil([&] { return own(id) != nullptr; }, 10)) << id.view() << " hasn't joined";
    wait(3);
  }
}

void Training::raiseTheHero() {
  if (!findElement("LevelUpHeroButton")) return;
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  // The loop ends as soon as the button can't be touched within the short time limit.
  while (touch("ConfirmHeroLevelUp", 1)) {
    count("hero's level");
    wait(0.5);
  }
  (void)touchIcon("close", 2);  // At the highest level it closes by itself.
  wait(1);
}

// He keeps what the next levels of the whole team cost.
void Training::improveEquipment() {
  // The player must own the first hero here. At level 7, with a rank that costs 500, the reserve
  // is 700 + 500 = 1200, and buying goes on only while the balance is above that.
  const std::int32_t reserve = 100 * own(firstHero)->data.level + coinsForARank();
  while (balance("SC") > reserve) {
    const auto findButton = [] { return findPart<HeroEquipmentWidget>("Buy"); };
    if (!findButton()) return;
    ASSERT_TRUE(touch(findButton));
    // This "Buy" belongs to the opened upgrade widget, the one above to the hero's equipment. The
    // inner loop upgrades one piece until it can't go on, then the outer loop looks for another.
    while (balance("SC") > reserve && touch([] { return findPart<EquipUpgradeRosterWidget>("Buy"); }, 1)) {
      count("equipment");
      wait(0.5);
    }
    (void)touchIcon("close", 2);
    wait(1);
  }
}

// ---- Creatures

std::int32_t Training::coinsForARank() {
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  std::int32_t coins = 0;
  for (const auto& [id, creature] : content.Characters) {
    const CharacterSplinteredState* state = own(id);
    // Only an owned creature that has reached the level limit of its rank, and has a rank left to
    // gain, needs coins for it.
    if (!state || state->data.rank >= UserDataUtils::GetMaxRank(creature, content) ||
        !UserDataUtils::IsAtCurrentMaxLevel(creature, *state, content))
      continue;
    const CostList price = UserDataUtils::GetRankUpCosts(creature, *state, content, state->data.rank);
    const bool hasTheDna = std::ranges::all_of(
        price.costs, [](const Cost& each) { return each.id == "SC" || balance(each.id) >= each.amount; });
    // The result is the highest single price, not the sum: ranks for 300 and 500 coins give 500.
    // It stays 0 if no creature is ready, which holds nothing back.
    for (const Cost& each : price.costs)
      if (hasTheDna && each.id == "SC") coins = std::max(coins, each.amount);
  }
  return coins;
}

void Training::trainCreatures() {
  ASSERT_TRUE(returnToTheMap());
  ASSERT_TRUE(press("hub_creatures"));
  ASSERT_TRUE(waitUntil(&isIn<DinosaurState>, 10));
  wait(1);
  // A multimap keeps creatures with equal numbers of fights, in the order of insertion: 3, 5 and 3
  // fights give the second card, then the first, then the third.
  std::multimap<int, std::string, std::greater<>> team;                 // By the number of their fights.
  for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())  // His strongest ones come first.
    if (own(card->GetCharacterId())) team.emplace(fights[card->GetCharacterId()], card->GetCharacterId());
  for (const auto& [_, creature] : team) {
    // Levels of the others wait until he has saved enough for the rank.
    if (coinsForARank() > balance("SC")) break;
    ASSERT_TRUE(seekAndTouch([&] { return findCard<CompanionSelectionWidget>(creature); })) << creature;
    wait(1);
    ASSERT_NO_FATAL_FAILURE(raise(creature));
  }
  ASSERT_TRUE(returnToTheMap());
}

void Training::raise(const std::string& creature) {
  const auto lagsBehind = [&] { return own(creature)->data.level < own(firstHero)->data.level; };
  // Levels come first, and a rank is tried when no level is needed or possible. A new rank leads
  // back to the levels, so the loop ends only when neither number has grown.
  while ((lagsBehind() && raiseOnce(creature, "LevelUpButton", &CharacterServerData::level)) ||
         raiseOnce(creature, "RankUpButton", &CharacterServerData::rank)) {}
}

// It may have the DNA for a rank and not yet the level: then the screen says so.
bool Training::raiseOnce(const std::string& creature, const char* button,
                         std::int32_t CharacterServerData::* number) {
  const std::int32_t before = own(creature)->data.*number;
  if (!findElement(button) || !touch(button)) return false;
  (void)touch([] { return findPart<LevelUpRosterWidget>("Affordable"); }, 3);
  wait(1);
  // A lesson may follow the upgrade, so the messages are read and the screen closed again after
  // each one.
  do {
    readWhatItBrings();
    (void)touchIcon("close", 2);
    wait(1);
  } while (followALesson());
  // The player's data decides, not the touches: an unchanged number returns false, which lets the
  // loop in raise() end.
  if (own(creature)->data.*number == before) return false;
  count(number == &CharacterServerData::rank ? "creature's rank" : "creature's level");
  return true;
}

// A new rank may raise a mastery, and the sanctuary.
void Training::readWhatItBrings() {
  // Ends after a full second without a button to continue. Each touch starts that second again:
  // one at 0.5 extends the search to at least 1.5.
  for (double calmSince = Loop::exactRealTime(); Loop::exactRealTime() - calmSince < 1;) {
    wait(0.25);
    const auto wayOn = Screen::findButton(Screen::wording("btn_Continue"));
    if (!wayOn) continue;
    touchAt(*wayOn);
    calmSince = Loop::exactRealTime();
  }
}

}  // namespace Tessarin

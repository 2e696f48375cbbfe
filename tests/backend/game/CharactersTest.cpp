/*
 * Unlocks characters and raises their levels, ranks and equipment, checking the price of each step
 * and the reason for each refusal. The tests use the shared player fixture as it is, give the
 * player currency or experience, and then send requests until a limit is reached. Most requests
 * name an owned character by the id that idOf looks up, while a purchase names its definition.
 */
#include "Data/Requests/Characters.h"
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

using BackendCharactersTest = BackendPlayerTest;

TEST_F(BackendCharactersTest, AnUnlockTakesItsPriceOnce) {
  const BuyCharacterRequest teo{.body = {"Hero_Teo"}};
  EXPECT_EQ(refusalOf(teo), "insufficientFunds");
  give("Blueprint_Teo", 100);
  EXPECT_EQ(send(teo).updatedData.characters[0].data.equipments.size(), 2);
  // Teo costs 40 of the 100 blueprints, and the refused purchases below take none.
  EXPECT_EQ(balance("Blueprint_Teo"), 60);
  EXPECT_EQ(refusalOf(teo), "alreadyOwned");
  // The boss is known but can't be bought, so the answer differs from that for a name that doesn't
  // exist.
  EXPECT_EQ(refusalOf(BuyCharacterRequest{.body = {"Boss_Overseer"}}), "invalidInput");
  EXPECT_EQ(refusalOf(BuyCharacterRequest{.body = {"Nobody"}}), "notFound");
}

TEST_F(BackendCharactersTest, LevelsAndRanksWaitForEachOther) {
  const LevelUpRequest levelUp{.body = {idOf("Dino_Raptor")}};
  const RankUpCharacterRequest rankUp{.body = {idOf("Dino_Raptor")}};
  for (const char* currency : {"DinoXP", "DNA_Raptor"}) give(currency, 10'000);
  // Currency is plentiful here, so the level alone stands in the way of the rank.
  EXPECT_EQ(refusalOf(rankUp), "levelTooLow");
  // The experience is taken before the coins turn out to be missing.
  while (balance("SC") >= 110) send(levelUp);
  EXPECT_EQ(refusalOf(levelUp), "insufficientFunds");

  give("SC", 10'000);
  while (record().characters.at("Dino_Raptor").data.level < 10) send(levelUp);
  // Level 10 is the most that the first rank allows; the rank bought next opens level 11.
  EXPECT_EQ(refusalOf(levelUp), "maxLevelReached");
  const auto answer = send(rankUp);
  EXPECT_EQ(balance("DNA_Raptor"), 10'000 - 30);
  EXPECT_EQ(answer.updatedData.characters[0].data.rank, 2);
  EXPECT_EQ(answer.updatedData.player->data.sanctuary.xp, 50);
  EXPECT_EQ(answer.updatedData.player->data.masteries.at("M1").xp, 50);
  EXPECT_EQ(send(levelUp).updatedData.characters[0].data.level, 11);
  EXPECT_EQ(refusalOf(RankUpCharacterRequest{.body = {idOf("Hero_Mara")}}), "maxRankReached");
  // The definition's name isn't the id of the owned character, so nothing is found.
  EXPECT_EQ(refusalOf(LevelUpRequest{.body = {"Dino_Raptor"}}), "notFound");
}

TEST_F(BackendCharactersTest, EquipmentHasItsLockAndItsHighestLevel) {
  const auto upgradeOf = [&](const char* piece) {
    return UpgradeEquipmentRequest{.body = {idOf("Hero_Mara"), piece}};
  };
  give("SC", 100'000);
  EXPECT_EQ(refusalOf(upgradeOf("Mara_Scope")), "requirementsNotMet");
  // The vest isn't part of Mara's equipment.
  EXPECT_EQ(refusalOf(upgradeOf("Teo_Vest")), "notFound");
  EXPECT_EQ(send(upgradeOf("Mara_Barrel")).costs[0].amount, 100);
  // The first upgrade led from level 1 to 2 for 100, and eight dearer ones reach the highest
  // level, 10.
  for (int level = 2; level < 10; ++level) EXPECT_GT(send(upgradeOf("Mara_Barrel")).costs[0].amount, 100);
  EXPECT_EQ(refusalOf(upgradeOf("Mara_Barrel")), "maxLevelReached");
}

TEST_F(BackendCharactersTest, ExperienceBuysSeveralLevelsWithTheirRewards) {
  const auto amber = balance("HC");
  // The four sums are the prices of levels 2 to 5, so 707 points buy four levels and leave 7. Each
  // level pays 10 HC.
  give("Sanctuary", 100 + 150 + 200 + 250 + 7, "xp");
  const auto all = send(FullDataRequest());
  EXPECT_EQ(all.updatedData.player->data.sanctuary.level, 5);
  EXPECT_EQ(all.updatedData.player->data.sanctuary.xp, 7);
  EXPECT_EQ(balance("HC"), amber + 4 * 10);
  EXPECT_EQ(balance("GachaKey"), 1);
  EXPECT_EQ(std::ranges::find(all.walletAccounts, Text("Stamina"), &Models::WalletAccount::currency)->tier,
            1);

  // Far more experience than needed stops at the highest level, 9.
  give("M2", 1'000'000, "xp");
  give("M3", 2, "level");
  EXPECT_EQ(record().progress.data.masteries.at("M2").level, 9);
  EXPECT_EQ(record().progress.data.masteries.at("M3").level, 2);
}

}  // namespace
}  // namespace backend::game

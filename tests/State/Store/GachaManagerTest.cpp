/*
 * Buys rewards in the running game and then touches its way through the crates, their loot and the
 * presentation of a creature, back to the map. The fixture publishes its own content, store and
 * loot tables in the constructor, before SetUp runs, and SetUp then notes which scenes and files
 * are loaded. A typical test calls buy, presses the buttons of the opening, passes through
 * lookAtTheLoot and ends with expectToBeBack, which compares the game with those notes. What a
 * scene leaves behind therefore shows up as a difference from the start.
 */
#include "State/Store/GachaManager.h"

#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "State/Sequences/GachaSequenceManager.h"
#include "State/Store/StoreDisplayController.h"
#include "State/Store/UnlockDinoManager.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/Popups/BlurredScreenshotter.h"
#include "View/Roster/DinosaurView.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/Sanctuary/GachaLootWidget.h"
#include "View/Sanctuary/GachaView.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "engine/assets/AssetMemory.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/SampleContent.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// What follows a purchase, by touches in the whole game. The offers cost nothing, crates hold always the same, and one
// kind of them has no scene.
class GachaManagerTest : public SessionTest {
 protected:
  // Each document begins as the sample and is changed in memory, so entries that aren't named here
  // stay as they are in the sample.
  GachaManagerTest() {
    Json content = Json::parse(sampleDocument("gameContent"));
    Map<Json>& collections = content.object()["result"].object()["RewardCollections"].object();
    collections["Crate_Harbour"].object()["rewards"] =
        Json::parse(R"([{"id": "SC", "amount": 100, "type": "currency"},
      {"id": "HC", "amount": 2, "type": "currency"}, {"id": "DinoXP", "amount": 50, "type": "currency"}])");
    // The copy is taken after the rewards were replaced, so both kinds hold 100, 2 and 50. Only
    // the id and the scene differ, and a crate that fails to open fails because of its scene
    // alone.
    collections["Crate_Lost"] = collections.at("Crate_Harbour");
    collections["Crate_Lost"].object()["id"] = "Crate_Lost";
    collections["Crate_Lost"].object()["sceneToLoad"] = "Nowhere";
    collections["Crate_Creature"] =
        Json::parse(R"({"id": "Crate_Creature", "type": "gacha", "crateType": "Crate_Field",
      "sceneToLoad": "CrateOpening", "rewards": [{"id": "DNA_Ankylosaur", "amount": 500, "type": "currency"}]})");
    Json store = Json::parse(sampleDocument("store"));
    // Adds an enabled offer with a single tier that costs 0 SC, so no test depends on the player's
    // balance. The rewards are pasted into the JSON array as they are: they must be complete
    // objects, with commas between them.
    const auto sell = [&store](const std::string& id, const std::string& rewards) {
      store.object()["result"].list().push_back(Json::parse(
          R"({"id": ")" + id +
          R"(", "enabled": true, "tiers": [{"costs": [{"id": "SC", "amount": 0, "type": "currency"}],
            "rewards": [)" +
          rewards + "]}]}"));
    };
    sell("Two", R"({"id": "Crate_Harbour", "amount": 2, "type": "collection"})");
    sell(
        "Mixed",
        R"({"id": "Crate_Lost", "amount": 1, "type": "collection"}, {"id": "HC", "amount": 3, "type": "currency"},
                     {"id": "Crate_Harbour", "amount": 3, "type": "collection"}, {"id": "Crate_Field", "amount": 1, "type": "collection"})");
    sell("Creature", R"({"id": "Crate_Creature", "amount": 1, "type": "collection"})");
    sell("DNA", R"({"id": "DNA_Ankylosaur", "amount": 500, "type": "currency"})");
    sell("Lottery", R"({"id": "Loot_Lottery", "amount": 1, "type": "lootTable"})");
    Json lootTables = Json::parse(sampleDocument("lootTable"));
    // The table has a single entry, so the draw can only give a Crate_Harbour and the test needs
    // no fixed seed.
    lootTables.object()["result"].list().push_back(Json::parse(R"({"id": "Loot_Lottery", "pickType": "single",
      "lootItems": [{"id": "Crate_Harbour", "type": "collection", "value": 1, "amount": 1}]})"));
    backend.documents().publish(
        "1.0.0.2-1",
        {{"gameContent", content.toText()}, {"store", store.toText()}, {"lootTable", lootTables.toText()}});
  }
  void SetUp() override {
    SessionTest::SetUp();
    wait(2);  // The cover over the map has gone.
    // The notes are taken after the wait, because a cover that is still there would count as part
    // of the normal state and be missed at the end.
    scenesBefore_ = Scenes::loaded();
    activeBefore_ = &Scenes::active();
    filesBefore_ = filesInMemory();
    services().gachaManager->OnGachaSequenceEnded.add(this, [this] { ++scenesEnded; });
  }

  // Waits for the purchase sequence and not for the crates: when it returns, they are still closed
  // and the test has to open them. The result is checked for presence before its Success is read.
  void buy(const char* offerId, bool showGachaSequence = true) {
    auto* screen = services().sessionUI->FindView<WorldMapCenterView>();
    const auto purchase =
        services().storeDisplayController->PurchaseSequenceAsync(screen, nullptr, offerId, showGachaSequence);
    ASSERT_TRUE(waitFor(purchase));
    ASSERT_TRUE(purchase.result() && purchase.result()->Success);
  }
  // One page of what was inside, and the list at the end.
  void lookAtTheLoot(const std::string& picture = {}) {
    // The button appears when the opening is over, so this also waits for the end of the
    // animation.
    ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); }));
    if (!picture.empty()) savePictureIfAsked(picture);
    const auto cards = Scenes::findAll<GachaLootWidget>();
    // Has to stop here without cards, since front() and back() need at least one.
    ASSERT_FALSE(cards.empty());
    EXPECT_NEAR(cards.front()->transform().position().y, cards.back()->transform().position().y, 0.01)
        << "the arch is even, however many there are";
    ASSERT_TRUE(press("btn_Continue"));
    ASSERT_TRUE(waitUntil([] { return shows("btn_Collect"); }));
    wait(1);
    if (!picture.empty()) savePictureIfAsked(picture + "List");
    ASSERT_TRUE(press("btn_Collect"));
  }
  // Waits until the manager has finished, gives the screens another second and then looks for
  // leftovers: a sequence object, a scene, a file, the waiting view or a block on input. The back
  // key at the end proves that the map gets the keys again. It leaves the question about leaving
  // the game open, so this belongs after a test's last touch.
  void expectToBeBack() {
    ASSERT_TRUE(waitUntil([] { return !services().gachaManager->IsOpeningCrates(); }));
    wait(1);
    EXPECT_FALSE(Scenes::find<GachaSequenceManager>(Search::All));
    EXPECT_EQ(Scenes::loaded(), scenesBefore_);
    EXPECT_EQ(&Scenes::active(), activeBefore_);
    expectNothingLeftInMemory();
    EXPECT_FALSE(services().sessionUI->FindView<WaitingView>()->IsOpen());
    EXPECT_EQ(UIInputUtils::GetBlockCount(), 0);
    EXPECT_TRUE(services().sessionUI->FindView<WorldMapCenterView>()->IsVisible());
    pressBackKey();
    EXPECT_TRUE(waitUntil([] { return shows("Leave_Game_title"); }, 2));
  }
  // Tests of screens in the same process may keep some of these files, too.
  void expectNothingLeftInMemory() const { EXPECT_EQ(filesInMemory(), filesBefore_); }
  // The amounts on the page, from left to right.
  static std::string loot() {
    // A space follows each amount, the last one too, so the expected texts end with a space.
    std::string amounts;
    for (const GachaLootWidget* widget : Scenes::findAll<GachaLootWidget>())
      for (const std::string& amount : player::Screen::textsOf(widget->object())) amounts += amount + ' ';
    return amounts;
  }
  // Taps the arrow where it can really be touched and then runs frames for half a second of real
  // time, not game time, so that the new page is there before loot() reads it.
  static void turnPage(const char* arrow) {
    const auto point = player::Screen::findTouchPoint(
        *Ref(services().sessionUI->FindView<GachaView>()->object().findChild(arrow)));
    ASSERT_TRUE(point);
    tapAt(*point);
    for (const double start = Loop::exactRealTime(); Loop::exactRealTime() < start + 0.5;) frames();
  }
  static bool owns(const char* creature) {
    return services().userDataController->GetOwnedCharacters().contains(creature);
  }

  // Counts ended sequences and not crates: two crates of the same kind add one, and a scene that
  // can't be loaded adds one as well.
  int scenesEnded = 0;

 private:
  // Reduces a fixed list to the files that are in memory now. The order stays the same, so two
  // results can be compared directly.
  static std::vector<std::string> filesInMemory() {
    std::vector<std::string> files{"world/crates/Opening.json", "world/crates/HarbourPaint.json",
                                   "world/crates/FieldPaint.json", "characters/Ankylosaur/Preview.json"};
    std::erase_if(files, [](const std::string& file) { return !AssetMemory::find(file); });
    return files;
  }

  // The state that expectToBeBack demands, noted once in SetUp.
  std::vector<Scene*> scenesBefore_;
  Ref<Scene> activeBefore_;
  std::vector<std::string> filesBefore_;
};

TEST_F(GachaManagerTest, CratesAreOpenedOneByOne) {
  buy("Two");
  ASSERT_TRUE(waitUntil([] { return shows("btn_OpenCrate"); }));
  EXPECT_TRUE(shows("btn_OpenAllCrates"));
  wait(0.5);
  savePictureIfAsked("Crate1Closed");
  // The back key must not reach the map while the crates are open, or the game would ask whether
  // to leave.
  pressBackKey();
  wait(0.5);
  EXPECT_FALSE(shows("Leave_Game_title")) << "the map lies behind the crates";
  ASSERT_TRUE(press("btn_OpenCrate"));
  wait(0.9);
  savePictureIfAsked("Crate2Shakes");
  wait(0.4);
  savePictureIfAsked("Crate3Bursts");
  EXPECT_FALSE(shows("btn_OpenCrate"));
  lookAtTheLoot("Crate4Loot");

  ASSERT_TRUE(waitUntil([] { return shows("btn_OpenCrate"); }));
  EXPECT_FALSE(shows("btn_OpenAllCrates")) << "only one is left";
  ASSERT_TRUE(press("btn_OpenCrate"));
  // The first crate was still being pictured 1.3 seconds after its button was pressed. Reaching
  // the loot in less than one second of game time shows that the tap cut the animation short.
  const double begun = Loop::gameTime();
  ASSERT_TRUE(waitUntil([] { return shows("crates_skip_hint"); }));
  tapAt({400, 400});
  ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); }));
  EXPECT_LT(Loop::gameTime() - begun, 1) << "the player has skipped to the loot";
  lookAtTheLoot();
  expectToBeBack();
  // Both crates were opened in one scene, so there is one end and not two.
  EXPECT_EQ(scenesEnded, 1);
  passTime(1);
  // This is a piece of raw JSON, so the two fields must be neighbours in this order.
  EXPECT_GT(timesReported(R"("gacha_name":"Crate_Harbour","gacha_origin":"shop")"), 0);
}

TEST_F(GachaManagerTest, CratesOfSeveralScenesFollowEachOtherAlsoWhenOneDoesntLoad) {
  // The game may log the name of the scene that can't be loaded, and this has to be allowed before
  // the purchase sets off the loading.
  log.allow("Nowhere");
  buy("Mixed");
  ASSERT_TRUE(press("btn_OpenAllCrates"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); }));
  EXPECT_EQ(scenesEnded, 1) << "the one that is missing";
  savePictureIfAsked("CratesPage1");
  // The 3 is the currency bought beside the crates, and each of the three harbour crates adds 100,
  // 2 and 50. That makes ten amounts, five to a page, so the second crate is split between the
  // pages. Nothing of the lost crate is among them.
  EXPECT_EQ(loot(), "3 100 2 50 100 ");
  turnPage("Next");
  EXPECT_EQ(loot(), "2 50 100 2 50 ");
  turnPage("Next");
  EXPECT_EQ(loot(), "3 100 2 50 100 ") << "the first page follows the last one";
  lookAtTheLoot();
  // The crate of the field has a scene of its own, so it waits for its own touch after the
  // harbour's loot was collected.
  ASSERT_TRUE(press("btn_OpenCrate"));
  lookAtTheLoot("CrateOfTheField");
  expectToBeBack();
  // One end each for the lost, the harbour and the field crates.
  EXPECT_EQ(scenesEnded, 3);
}

// The answer to a new rank may be so late that the player has gone on to the shop.
TEST_F(GachaManagerTest, ANewLevelDoesntCoverTheCratesAndIsThereAfterThem) {
  buy("Two");
  ASSERT_TRUE(waitUntil([] { return shows("btn_OpenAllCrates"); }));
  PlayerDataController& player = services().userDataController->GetPlayerDataController();
  // Plays the late answer by hand: the current data with one mastery and the sanctuary a level
  // higher. Two levels have risen, so two screens have to be closed at the end.
  PlayerSplinteredState state;
  state.data = player.GetData();
  ++state.data.masteries["M1"].level;
  ++state.data.sanctuary.level;
  Reward reward;
  reward.id = "SC";
  reward.amount = 1;
  player.UpdateData(state, {reward});
  wait(2);
  // The blurred background stands for the level screen here. It is looked up anew at each call,
  // before and after the crates.
  const auto isBlurred = [] { return Ref(Scenes::find<BlurredScreenshotter>())->enabled(); };
  EXPECT_FALSE(isBlurred());
  savePictureIfAsked("CratesWithANewLevel");
  ASSERT_TRUE(press("btn_OpenAllCrates"));
  lookAtTheLoot();
  // The button alone proves nothing, because the loot page has one of the same name. Only together
  // with the blur does it belong to the new level.
  ASSERT_TRUE(waitUntil([&] { return isBlurred() && shows("btn_Continue"); }));
  wait(1);
  savePictureIfAsked("NewLevelsAfterCrates");
  ASSERT_TRUE(press("btn_Continue"));
  wait(1);
  savePictureIfAsked("NewSanctuaryLevelAfterCrates");
  ASSERT_TRUE(press("btn_Continue"));
  expectToBeBack();
}

TEST_F(GachaManagerTest, ACrateThatWasWonInALotteryIsOpenedToo) {
  buy("Lottery");
  ASSERT_TRUE(press("btn_OpenCrate"));
  lookAtTheLoot();
  expectToBeBack();
}

TEST_F(GachaManagerTest, ACreatureFromACrateIsPresentedBeforeThePlayerIsBack) {
  buy("Creature");
  ASSERT_TRUE(press("btn_OpenCrate"));
  lookAtTheLoot();
  ASSERT_TRUE(waitUntil([] { return services().sessionUI->FindView<UnlockDinoPopup>()->IsOpen(); }));
  // The creature is owned while its popup is still open, so the presentation only shows what has
  // already happened.
  EXPECT_TRUE(owns("Dino_Ankylosaur"));
  wait(0.5);
  pressBackKey();
  wait(0.3);
  savePictureIfAsked("CreatureComes");
  ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); })) << "the back key doesn't end the presentation";
  savePictureIfAsked("CreatureIsThere");
  // The manager counts the presentation as part of the opening. Whoever waits for IsOpeningCrates
  // also waits until this popup is closed.
  EXPECT_TRUE(services().gachaManager->IsOpeningCrates());
  ASSERT_TRUE(press("btn_Continue"));
  expectToBeBack();
}

TEST_F(GachaManagerTest, FromItsPresentationThePlayerGoesToTheCreature) {
  buy("Creature");
  ASSERT_TRUE(press("btn_OpenCrate"));
  lookAtTheLoot();
  ASSERT_TRUE(press("btn_SeeCreature"));
  // Going to the creature ends the opening too, though the player isn't on the map yet. He has to
  // leave that view first, since expectToBeBack wants the map visible.
  ASSERT_TRUE(waitUntil([] { return !services().gachaManager->IsOpeningCrates(); }));
  wait(2);
  const auto* creatures = services().sessionUI->FindView<DinosaurView>();
  EXPECT_TRUE(creatures->IsVisible());
  EXPECT_EQ(creatures->GetCurrentCharacterId(), "Dino_Ankylosaur");
  pressBackKey();
  wait(1);
  expectToBeBack();
}

TEST_F(GachaManagerTest, ACreatureWhoseDNAWasBoughtIsPresentedAndNeverBoughtAgain) {
  buy("DNA");
  ASSERT_TRUE(press("btn_Continue"));
  EXPECT_TRUE(owns("Dino_Ankylosaur"));
  // The second purchase brings the same 500 DNA for a creature that is already owned. It must
  // start no unlocking, so the backend still counts one request.
  buy("DNA");
  wait(1);
  EXPECT_FALSE(services().unlockDinoManager->IsDinoUnlockInProgress());
  EXPECT_EQ(timesAsked("POST /character/buy"), 1);
  expectToBeBack();
}

TEST_F(GachaManagerTest, ACreatureThatTheBackendRefusesHoldsNobodyUp) {
  answerInstead({{"/character/buy", {.status = 409, .body = "{}"}}});
  buy("Creature");
  ASSERT_TRUE(press("btn_OpenCrate"));
  lookAtTheLoot();
  // playUntil also answers popups on the way, so a message about the refusal can't hold up the
  // wait.
  EXPECT_TRUE(playUntil([] { return !services().gachaManager->IsOpeningCrates(); }));
  EXPECT_FALSE(owns("Dino_Ankylosaur"));
  expectToBeBack();
}

TEST_F(GachaManagerTest, WithoutTheSequenceTheListComesFirst) {
  buy("Two", /*showGachaSequence=*/false);
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(press("btn_OpenAllCrates"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); }));
  // Two crates give six amounts, five on the first page and one on the second. Going back from the
  // first page leads to the last, where the 50 of the second crate stands alone.
  turnPage("Previous");
  EXPECT_EQ(loot(), "50 ") << "the last page has one thing";
  lookAtTheLoot();
  expectToBeBack();
}

TEST_F(GachaManagerTest, ARebootInTheMiddleLeavesNothingBehind) {
  buy("Two");
  ASSERT_TRUE(press("btn_OpenCrate"));
  // Half a second after the touch the crate is still opening, so the reboot catches the scene
  // while it is in use.
  wait(0.5);
  ASSERT_TRUE(waitFor(forceReboot()));
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  EXPECT_FALSE(Scenes::find<GachaSequenceManager>(Search::All));
  expectNothingLeftInMemory();
  ASSERT_TRUE(press("btn_Collect")) << "what he hasn't seen";
  // Another purchase shows that the new session can open crates, whatever the interrupted one was
  // doing.
  buy("Two");
  EXPECT_TRUE(press("btn_OpenAllCrates"));
}

}  // namespace
}  // namespace Tessarin

/*
 * Checks how sprite atlases are loaded, shared and given up, and how sprites are then found by
 * name. The atlas controller counts the uses of each atlas and puts the loaded ones into the
 * sprites container, which answers the lookups. Atlases come in two ways: by an explicit
 * acquisition, or because a sprite that is already loaded waits for its atlas. The last test adds
 * game definitions, crates and background sources to the container and follows a currency's name
 * to its icon.
 */
#include "Core/Sprites/SpriteAtlasController.h"

#include "Data/Presentation/ItemTemplates.h"
#include "GameData/GameDefinitions.h"
#include "engine/assets/ResourceFolder.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {
namespace {

// Two atlases: "UI" in both variants, and "Map" in none. Their sprites have no pictures.
class SpriteAtlasControllerTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  // The names tell where a sprite comes from: "UI_Icon_SharpGem" is in the HD file alone, and
  // "UI_Icon_GoldCrate" in "Map" alone.
  SpriteAtlasControllerTest() {
    write("UI_SD.json",
          R"({"type": "Atlas", "tag": "UI", "sprites": {"UI_Icon_Gem": {}, "UI_Icon_Crate": {}}})");
    write("UI_HD.json", R"({"type": "Atlas", "tag": "UI", "sprites": {"UI_Icon_SharpGem": {}}})");
    write("Map.json",
          R"({"type": "Atlas", "tag": "Map", "sprites": {"UI_Icon_Gem": {}, "UI_Icon_GoldCrate": {}}})");
    Loop::startUp();
    forget(addressables->InitializeAsync(&downloads, &scenes, {}));
    frames(5);
  }
  // The body runs before the members are destroyed, so the controller lets go of its atlases while
  // the container and the addressables still exist.
  ~SpriteAtlasControllerTest() override { controller->Dispose(); }

  // Returns the task and not its result, so that a test can also look at a failure.
  Task<Ref<Atlas>> Acquire(const char* tag, bool useVariants) {
    auto task = controller->AcquireSpriteAtlasAsync(tag, useVariants);
    frames(3);
    return task;
  }

  std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  std::shared_ptr<SpritesContainer> sprites = std::make_shared<SpritesContainer>();
  // With false as the last argument the controller takes the SD variant: "UI" leads to
  // "UI_SD.json".
  std::shared_ptr<SpriteAtlasController> controller = std::make_shared<SpriteAtlasController>(
      std::make_shared<AssetLoaderController>(addressables), sprites, false);
};

TEST_F(SpriteAtlasControllerTest, AtlasesStayUntilTheLastRelease) {
  // The first load is still under way when the second begins. Both get the same atlas, and each
  // counts as a use.
  const auto first = controller->AcquireSpriteAtlasAsync("UI", true);
  const auto second = Acquire("UI", true);
  EXPECT_EQ(first.result(), second.result());
  const Ref<Sprite> gem = sprites->GetSprite("UI_Icon_Gem");
  EXPECT_TRUE(gem);
  EXPECT_FALSE(sprites->GetSprite("UI_Icon_SharpGem"));

  // Two uses become one and the sprite stays. The next release brings the count to zero, and after
  // a frame the references to the sprite and the atlas are empty.
  controller->ReleaseSpriteAtlas("UI");
  frames();
  EXPECT_TRUE(gem);
  controller->ReleaseSpriteAtlas("UI");
  frames();
  EXPECT_FALSE(gem);
  EXPECT_FALSE(sprites->GetSprite("UI_Icon_Gem"));
  EXPECT_FALSE(first.result());
  // A release too many has to pass without an error.
  controller->ReleaseSpriteAtlas("UI");
}

TEST_F(SpriteAtlasControllerTest, AFailedLoadLeavesNothingBehind) {
  const auto first = controller->AcquireSpriteAtlasAsync("Late", false);
  const auto second = Acquire("Late", false);
  // Both callers shared the load, so both hear of its failure. The count must return to 0, and the
  // same key loads as soon as its file is there.
  for (const auto& failed : {first, second}) EXPECT_THROW(failed.result(), Error);
  EXPECT_EQ(controller->GetManagedReferenceCount("Late"), 0);
  write("Late.json", R"({"type": "Atlas", "tag": "Late"})");
  EXPECT_TRUE(Acquire("Late", false).result());
}

TEST_F(SpriteAtlasControllerTest, BringsAtlasesForWhichSpritesWait) {
  write("resources/UI_Icon_Gem.json", R"({"type": "Sprite", "atlas": "UI"})");
  std::vector<std::string> registered;
  Atlas::onRegistered.add(&scenes, [&](Atlas& atlas) { registered.push_back(atlas.name()); });
  // The sprite comes at once but its atlas doesn't: nothing is registered until the pending
  // requests are processed.
  const Ref<Sprite> waiting = ResourceFolder::load<Sprite>("UI_Icon_Gem");
  frames(3);
  EXPECT_TRUE(registered.empty());
  const Task<> processing = controller->ProcessPendingSpriteAtlasRequests();
  frames(4);
  processing.result();
  EXPECT_EQ(registered, std::vector<std::string>{"UI_SD"});
  // An atlas that was brought for a waiting sprite is not counted as an acquisition.
  EXPECT_EQ(controller->GetManagedReferenceCount("UI"), 0);
}

TEST_F(SpriteAtlasControllerTest, AnAtlasThatDidNotComeIsAskedForByTheNextSprite) {
  for (const std::string name : {"First", "Second"})
    write("resources/" + name + ".json", R"({"type": "Sprite", "atlas": "Late"})");
  // Called once, before any sprite waits. The requests that come later are served without another
  // call.
  forget(controller->ProcessPendingSpriteAtlasRequests());
  log.expect("Error loading SpriteAtlas Late");
  const Ref<Sprite> first = ResourceFolder::load<Sprite>("First");
  frames(5);

  // The pivot (1, 0) stands in the atlas alone. When "Second" asks again, "First" must be served
  // too, and its pivot shows that it was.
  write("Late_SD.json",
        R"({"type": "Atlas", "tag": "Late", "sprites": {"First": {"pivot": {"x": 1, "y": 0}}}})");
  (void)ResourceFolder::load<Sprite>("Second");
  frames(5);
  EXPECT_TRUE(sprites->ContainsAtlas("Late"));
  EXPECT_EQ(first->pivot(), Vec2(1, 0));
}

TEST_F(SpriteAtlasControllerTest, FindsIconsOfCurrenciesAndTheirBackgrounds) {
  const auto definitions = std::make_shared<GameDefinitions>();
  definitions->Read([](std::string_view name) {
    return name != "gameContent" ? std::nullopt : std::optional<std::string>(R"({"result": {
      "GameConstants": {"Default": {}}, "CurrenciesGameSpecificData": {
        "Ruby": {"imageOverride": "Gem"}, "Gem": {"imageOverride": "Nothing"}, "Blank": {"imageOverride": " "}},
      "RewardCollections": {"SmallCrate": {"crateType": "Gold"}}}})");
  });
  write("resources/Crates.json", R"({"type": "CrateDatabase", "_templates": ["@Gold"]})");
  write("Gold.json", R"({"type": "CrateTemplate", "Id": "Gold", "IconSpriteName": "UI_Icon_GoldCrate"})");
  (void)Acquire("UI", true);
  (void)Acquire("Map", false);
  // Turns a missing sprite into "none", so that found and missing icons can be compared alike.
  const auto icon = [&](const char* currency) {
    const auto sprite = sprites->GetCurrencySprite(currency);
    return sprite ? sprite->name() : "none";
  };
  // Without definitions the name itself decides: "Gem" gives "UI_Icon_Gem", "Ruby" has no such
  // sprite, and "SmallCrate" falls back to the general crate.
  EXPECT_EQ(icon("Gem"), "UI_Icon_Gem");
  EXPECT_EQ(icon("Ruby"), "none");
  EXPECT_EQ(icon("SmallCrate"), "UI_Icon_Crate");
  sprites->SetGameDefinitions(definitions);
  sprites->SetCrateDatabase(ResourceFolder::load<CrateDatabase>("Crates"));
  // "Ruby" is redirected to "Gem". The redirection of "Gem" leads to no sprite, so its own name is
  // used. "SmallCrate" goes by its crate type "Gold" to the template's icon, while "OtherCrate" is
  // no known collection and gets the general crate. "CrateKey" begins with "Crate" instead of
  // ending with it and gets nothing.
  for (const auto& [currency, name] :
       std::initializer_list<std::pair<const char*, const char*>>{{"Ruby", "UI_Icon_Gem"},
                                                                  {"Gem", "UI_Icon_Gem"},
                                                                  {"Blank", "none"},
                                                                  {"SmallCrate", "UI_Icon_GoldCrate"},
                                                                  {"OtherCrate", "UI_Icon_Crate"},
                                                                  {"CrateKey", "none"}})
    EXPECT_EQ(icon(currency), name) << currency;

  sprites->AddSpriteBackgroundSource(
      [] { return Map<Text>{{"UI_Icon_Gem", "UI_Icon_GoldCrate"}, {"b", "lost"}}; });
  sprites->AddSpriteBackgroundSource([] { return Map<Text>{{"b", "UI_Icon_Gem"}, {"c", "UI_Icon_Gem"}}; });
  EXPECT_EQ(sprites->GetCurrencyBackgroundSprite("Ruby")->name(), "UI_Icon_GoldCrate");
  // The first source that knows a name decides, even if its sprite doesn't exist: "b" leads to
  // "lost", and the second source's entry isn't used. "c" is known to the second source alone.
  EXPECT_FALSE(sprites->GetBackgroundSprite("b"));
  EXPECT_TRUE(sprites->GetBackgroundSprite("c"));
}

}  // namespace
}  // namespace Tessarin

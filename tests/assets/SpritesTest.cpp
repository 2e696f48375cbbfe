/*
 * Checks that the sprites which the content and the templates ask for can be found and seen. The
 * fixture's constructor walks the JSON assets and fills two collections: the sprites by name, from
 * atlases and single files, and the names that the other documents ask for. One test compares the
 * two, another draws all the sprites and looks at the pixels. The remaining one goes by the game
 * definitions instead and asks the catalog for its pictures. GoogleTest builds the fixture anew
 * for each test, so the walk is repeated for each.
 */
#include "GameData/Chapters.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/assets/Atlas.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/GridLayout.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Json.h"
#include "support/LayoutFaults.h"
#include "support/LoopTest.h"
#include "support/Pictures.h"
#include "support/SampleContent.h"

namespace Tessarin {
namespace {

// The sprites of all atlases, against the names in the content and in the templates of the databases.
class SpritesTest : public LoopTest {
 protected:
  SpritesTest() {
    for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root)) {
      const std::string file = each.path().lexically_relative(AssetFolder::root);
      if (!file.ends_with(".json")) continue;
      const Json document = Json::parse(AssetFolder::read(file));
      // The order of the cases matters: atlases, sprites and mob templates are picked out by their
      // type first, so that the last case, which takes whatever lies in content/ or has a type,
      // doesn't search them for names as well.
      if (document["type"] == Json("Atlas"))
        AddAtlas(file);
      else if (document["type"] == Json("Sprite"))  // The catalog has it by the same name.
        sprites[each.path().stem()] = _files.emplace_back(AssetUse::of(file)).get<Sprite>();
      else if (document["type"] == Json("MobTemplate"))
        CollectMobIcons(document["IconSpriteName"].text());
      else if (file.starts_with("content/") || document["type"].isText())
        CollectNames(document, "");
    }
    // A currency's icon goes by its id: an id "coins" would ask for "UI_Icon_coins".
    const Json currencies = Json::parse(AssetFolder::read("content/currency.json"));
    for (const Json& currency : currencies["result"].list())
      named.insert("UI_Icon_" + std::string(currency["id"].text()));
    named.insert("UI_BossFight_Blizzard");  // The BlindingBlizzardHazard warns with it.
  }

  std::map<std::string, Ref<Sprite>> sprites;
  std::set<std::string> named;

 private:
  void AddAtlas(const std::string& file) {
    // A copied sprite can carry "(Clone)" after its name: "Coin(Clone)" is kept as "Coin". A name
    // without it stays whole, as substr then gets npos for its length.
    for (const Ref<Sprite>& sprite : AssetUse::of(file).get<Atlas>()->copySprites())
      sprites[sprite->name().substr(0, sprite->name().find("(Clone)"))] = sprite;
  }

  std::vector<AssetUse> _files;

  // "prite" fits both "Sprite" and "sprite". Only the member's name is judged here, not its value.
  static bool NamesASprite(std::string_view member) {
    return member.find("prite") != member.npos || member.ends_with("Image") || member == "iconId" ||
           member == "offerIcon";
  }

  // Only bosses are freed, which the name alone shows.
  void CollectMobIcons(const Text& name) {
    named.insert("UI_Icon_" + name);
    if (name.view().starts_with("Boss_")) named.insert(name);
  }

  // Those of who speaks a dialogue's line. "Handler" may be any hero.
  void CollectPortraits(const Text& actorId, const Text& pose) {
    // "Handler" with a pose "Happy" asks for three portraits, "Hero_Mara_Happy" and the two like
    // it; another actor asks only for his own.
    if (actorId != "Handler") return void(named.insert(actorId + "_" + pose));
    for (const char* hero : {"Hero_Mara_", "Hero_Teo_", "Hero_Ilka_"}) named.insert(hero + pose);
  }

  // Walks down a document together with the name of the member at which the value stands. Elements
  // of a list keep the list's name, so both texts in "sprites": ["a", "b"] count as sprites. The
  // outermost value has no name and gets "".
  void CollectNames(const Json& value, std::string_view member) {
    if (value.isObject()) {
      for (const auto& [key, inner] : value.object()) CollectNames(inner, key);
      // A portrait's name needs two members at once, so it is made here at their object; the loop
      // above sees each of them alone.
      if (value["actorId"].isText()) CollectPortraits(value["actorId"].text(), value["pose"].text());
    }
    if (value.isList())
      for (const Json& element : value.list()) CollectNames(element, member);
    // "{0}/…" is a picture on the web, and "@…" a file.
    if (!value.isText() || value.text().empty() || value.text().view().find_first_of("{@") == 0) return;
    if (NamesASprite(member)) named.insert(value.text());
    // A rarity "Epic" asks for the frame "UI_DNA_Frame_Epic".
    if (member == "rarity") named.insert("UI_DNA_Frame_" + std::string(value.text()));
  }
};

TEST_F(SpritesTest, EveryNameHasOne) {
  // Without this, a walk that collected nothing would let the loop below pass.
  EXPECT_TRUE(named.contains("UI_Icon_Dino_Raptor") && named.contains("OfferVisual_Coins"));
  for (const std::string& name : named) EXPECT_TRUE(sprites.contains(name)) << "there is no " << name;
}

// These screens load each picture by itself, and don't look into the atlases.
TEST_F(SpritesTest, WhatIsLoadedAloneIsAnAsset) {
  GameDefinitions definitions;
  definitions.Read(sampleDocument);
  std::set<Text> keys;
  for (const auto& [id, unlock] : definitions.GetGameContent().ContentUnlocks)
    keys.insert({unlock.leftSprite, unlock.centreSprite, unlock.rightSprite});
  for (const auto& [id, group] : definitions.GetGameContent().ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        keys.insert({mission.backgroundImage, mission.foregroundImage});
  // An empty name would otherwise be looked up below like an asset.
  keys.erase("");
  EXPECT_GT(keys.size(), 5);
  for (const Text& key : keys)
    EXPECT_FALSE(AssetCatalog::find(std::string(key.view())).empty()) << "there is no " << key.view();
}

TEST_F(SpritesTest, EveryOneShowsSomething) {
  constexpr int columns = 16, cell = 120;
  // Sixteen cells of 120 make a width of 1920. The height grows with the rows: 143 sprites take
  // 143 / 16 + 1 = 9 rows, which just fit into 1080, while 200 sprites take 13 rows, or 1560.
  Device::facts().setScreenSize(columns * cell,
                                std::max(1080, (static_cast<int>(sprites.size()) / columns + 1) * cell));
  SceneObject& sheet = SceneObject::create("Sheet");
  sheet.add<Canvas>();
  auto& grid = sheet.add<GridLayout>();
  // A picture of 110 and a gap of 10 fill a cell of 120. A row is then 16 * 110 + 15 * 10 = 1910
  // wide, which leaves the last column of the screen free for reading the background's colour.
  grid.cellSize = {cell - 10, cell - 10};
  grid.spacing = {10, 10};
  for (const auto& [name, sprite] : sprites) sheet.addChild(name).add<Picture>().setSprite(sprite);
  frames();
  EXPECT_EQ(layoutFaults(sheet), std::vector<std::string>{});

  Display display;
  display.draw();
  const Color background = display.pixel(columns * cell - 1, 0);
  for (const Picture* picture : sheet.findAllBelow<Picture>()) {
    const Rect place = picture->rectangle().screenRect();
    bool shows = false;
    // Looks only down the middle column of the picture, so a sprite has to differ from the
    // background somewhere on that line.
    for (int y = toInt(place.y); y < toInt(place.max().y); ++y)
      shows |= display.pixel(toInt(place.center().x), y) != background;
    EXPECT_TRUE(shows) << picture->object().name();
  }
  savePictureIfAsked("Sprites");
}

}  // namespace
}  // namespace Tessarin

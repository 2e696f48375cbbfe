/*
 * Loads sprites from a local web server through a cache on disk and checks who holds a picture and
 * for how long. A key is turned into a path on the server and a path in the cache; a readable file
 * in the cache spares the request. Loads of one key share a sprite, and each has to be matched by
 * a release before it goes. Above the controller, one helper serves a widget that changes its
 * mind, and another chooses between web pictures and addressable ones.
 */
#include "Core/Sprites/WwwSpritesController.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesUtils.h"
#include "Core/Sprites/WwwSpriteLoad.h"
#include "Utilities/Logging/Loggers.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "framework/Boot/Booter.h"
#include "support/LocalServer.h"

namespace Tessarin {
namespace {

class WwwSpritesControllerTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  WwwSpritesControllerTest() {
    write("resources/WwwSpritesSettings.json",
          R"({"type": "WwwSpritesSettings", "_assetServer": ")" + server.url() + "\"}");
    Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
    // The environment "Local" stands as "Dev" in the paths. With version 12, "{0}/news/a.png" is
    // asked for as "/Dev/news/a.png" and stored as "Dev/12/news/a.png", so the version separates
    // files on disk but isn't sent in the path.
    WwwSpritesController::SetEnvironment("Local");
    WwwSpritesController::SetSpritesVersion("12");
  }
  Ref<Sprite> Load(const char* key) { return resultOf(controller->LoadSpriteAsync(key)); }

  const std::string picture = Files::read("tests/engine/assets/files/icons.png");
  std::atomic<bool> isDown = false;
  // Declared after the picture and the switch that its handler reads, so that it is destroyed
  // before them.
  LocalServer server{[this](const ServerRequest& request) {
    const bool exists = !isDown && request.path.ends_with(".png");
    return exists ? ServerAnswer{.body = picture} : ServerAnswer{.status = 404};
  }};
  std::shared_ptr<WwwSpritesController> controller = std::make_shared<WwwSpritesController>();
  const std::string cache = WwwSpritesController::GetBasePath();
};

TEST_F(WwwSpritesControllerTest, DownloadsOnceAndShares) {
  // Asked for again before the first load has ended: one request serves both, but two releases are
  // needed.
  const auto first = controller->LoadSpriteAsync("{0}/news/a.png");
  const Ref<Sprite> sprite = Load("{0}/news/a.png");
  EXPECT_EQ(sprite->name(), "a.png");
  EXPECT_EQ(resultOf(first), sprite);
  ASSERT_EQ(server.requests().size(), 1);
  EXPECT_EQ(server.requests()[0].path, "/Dev/news/a.png");
  EXPECT_EQ(Files::read(cache + "Dev/12/news/a.png"), picture);

  controller->ReleaseSprite("{0}/news/a.png");
  frames();
  EXPECT_TRUE(sprite);
  // Taken while the sprite still lives, to see that its texture goes with it.
  const Ref<Texture> texture = sprite->texture();
  controller->ReleaseSprite("{0}/news/a.png");
  frames();
  EXPECT_FALSE(sprite);
  EXPECT_FALSE(texture);

  EXPECT_TRUE(Load("{0}/news/a.png"));
  EXPECT_EQ(server.requests().size(), 1) << "it lies on the device";
  controller->ReleaseAll();
}

TEST_F(WwwSpritesControllerTest, ReplacesADamagedFile) {
  // Two kinds of damage: a picture cut off after 30 bytes, and a folder where the file should be.
  // Both have to give way to a new download.
  Files::write(cache + "Dev/12/a.png", picture.substr(0, 30));
  Files::write(cache + "Dev/12/b.png/inside", "");
  for (const std::string name : {"a.png", "b.png"}) {
    EXPECT_TRUE(Load(("{0}/" + name).c_str()));
    EXPECT_EQ(Files::read(cache + "Dev/12/" + name), picture);
  }
  controller->ReleaseAll();
}

TEST_F(WwwSpritesControllerTest, TriesAgainAfterAFailure) {
  isDown = true;
  // A failed load gives an empty sprite and no exception. It must leave no file, or the next load
  // would find that in the cache.
  EXPECT_FALSE(Load("{0}/a.png"));
  EXPECT_FALSE(Files::exists(cache + "Dev/12/a.png"));
  isDown = false;
  EXPECT_TRUE(Load("{0}/a.png"));
  controller->ReleaseAll();
}

TEST_F(WwwSpritesControllerTest, AWidgetNeverGetsThePictureThatItAskedForBefore) {
  std::string shown;
  const auto show = [&shown](const Ref<Sprite>& sprite) { shown += sprite ? sprite->name() : "none"; };
  WwwSpriteLoad load;
  load.Start(controller, "{0}/old.png", show);
  load.Start(controller, "{0}/new.png", show);
  ASSERT_TRUE(turnLoopUntil([&] { return !shown.empty(); }));
  // Gives the older picture time to arrive, which must not be shown any more.
  frames(3);
  EXPECT_EQ(shown, "new.png");
  // This load adds a use of its own and gives it back at once. The widget's use is then the last
  // one, and Stop() ends it.
  const Ref<Sprite> sprite = Load("{0}/new.png");
  controller->ReleaseSprite("{0}/new.png");
  load.Stop();
  frames(2);
  EXPECT_FALSE(sprite) << "nobody uses it any more";

  // Stopped before the picture comes, so the callback isn't called and the text stays as it was.
  load.Start(controller, "{0}/third.png", show);
  load.Stop();
  frames(5);
  EXPECT_EQ(shown, "new.png");
}

TEST_F(WwwSpritesControllerTest, AReleasedDownloadLeavesANewerOneAlone) {
  // The old load is given up before it ends, and a new one for the same key begins. The old one
  // ends empty, and its end must not take away the sprite of the new one.
  const auto old = controller->LoadSpriteAsync("{0}/a.png");
  controller->ReleaseSprite("{0}/a.png");
  const Ref<Sprite> sprite = Load("{0}/a.png");
  EXPECT_FALSE(resultOf(old));
  frames(3);
  EXPECT_TRUE(sprite);
  controller->ReleaseAll();
}

TEST_F(WwwSpritesControllerTest, NoKeyLeadsOutOfTheCache) {
  // One key climbs out with "..", and two don't begin with the placeholder. They are refused
  // before a request is sent.
  for (const char* key : {"{0}/../../../a.png", "../a.png", "/a.png"}) {
    log.expect("a picture's key is refused");
    EXPECT_FALSE(Load(key)) << key;
  }
  EXPECT_TRUE(server.requests().empty());
  EXPECT_TRUE(Load("{0}/{1}{.png")) << "a key is no format";
  controller->ReleaseAll();
}

TEST_F(WwwSpritesControllerTest, DeletesWhatIsOlderThanItsVersion) {
  for (const char* file : {"Dev/11/a", "Dev/Local/a", "Dev/12/a", "Dev/13/a", "Dev/a", "Live/11/a"})
    Files::write(cache + file, "");
  // This version is rejected, and deleting then leaves all four folders in place. With version 12,
  // "11" and "Local" go, as does the loose file "Dev/a"; "12" and the newer "13" stay. "Live"
  // belongs to another environment and is left alone.
  WwwSpritesController::SetSpritesVersion("../..");
  EXPECT_TRUE(log.contains("is no number: ../.."));
  WwwSpritesController::DeleteExpiredFiles();
  EXPECT_EQ(Files::foldersIn(cache + "Dev").size(), 4);
  WwwSpritesController::SetSpritesVersion("12");
  WwwSpritesController::DeleteExpiredFiles();
  EXPECT_EQ(Files::foldersIn(cache + "Dev"), (std::vector<std::string>{"12", "13"}));
  EXPECT_TRUE(Files::filesIn(cache + "Dev").empty());
  EXPECT_TRUE(Files::exists(cache + "Live/11/a"));
  WwwSpritesController::DeleteAllCachedFiles();
  EXPECT_FALSE(Files::exists(cache));
}

TEST_F(WwwSpritesControllerTest, OnlyPowersOfTwoAreCompressed) {
  // The message about "Odd" is expected in the log, so its logger must be on.
  Loggers::SetLoggerEnabled(*Loggers::ApplicationCore, true);
  EXPECT_TRUE(SpritesUtils::IsCompressable(Asset::create<Texture>("Wide", 1024, 512)));
  EXPECT_FALSE(SpritesUtils::IsCompressable(Asset::create<Texture>("Odd", 1000, 512)));
  EXPECT_TRUE(log.contains("The sprite Odd can't be compressed"));
}

TEST_F(WwwSpritesControllerTest, OneControllerServesKeysOfBothKinds) {
  write("Icon.png", picture);
  const auto addressables = std::make_shared<AddressablesController>();
  resultOf(addressables->InitializeAsync(&downloads, &scenes, {}));
  const auto both =
      std::make_shared<MultiSourceSpriteController>(std::make_shared<AssetLoaderController>(addressables));
  const auto load = [&](const char* key, const char* fallback) {
    return resultOf(both->GetSpriteWithFallbackAsync(key, AssetReference(fallback)));
  };
  EXPECT_EQ(load("{0}/a.png", "Icon")->name(), "a.png");
  const Ref<Sprite> icon = load(" ", "Icon");
  EXPECT_EQ(icon->name(), "Icon");
  // The server has nothing under a path without ".png", so the fallback steps in with the same
  // sprite as before.
  EXPECT_EQ(load("{0}/missing", "Icon"), icon);
  EXPECT_FALSE(load("{0}/missing", ""));
  // One release is enough here, although the icon was handed out twice.
  both->ReleaseSprite("Icon");
  frames();
  EXPECT_FALSE(icon);

  EXPECT_TRUE(load("", "Icon"));
  // The assets are already gone when the controller is told to release them, and both calls have
  // to bear that.
  addressables->ReleaseAllContexts();  // as at the end of a session
  both->Dispose();
  both->ReleaseAllSprites();
}

}  // namespace
}  // namespace Tessarin

/*
 * Checks how the versions of content, bundles, localisation and sprites are picked from the
 * backend's table of keys. UpdateFrom plants one answer, runs the update and shows the four
 * results in a single line. The versions are static and outlive a single update, so a test can
 * tell a table that replaces them from a failure that leaves them alone.
 */
#include "State/Update/Versions.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/http/Url.h"
#include "support/BackendTest.h"

namespace Tessarin {
namespace {

class VersionsTest : public BackendTest {
 protected:
  // The settings point to the other file through "@Assets", so both must be there before the
  // versions are asked for. Version and code give the "1.2_7" at the end of the keys.
  VersionsTest() {
    write("resources/Aldoran.AddressableAssets.Settings.json",
          R"({"type": "Aldoran::AddressableAssets::Settings", "_projectConfig": "@Assets"})");
    write("Assets.json", R"({"type": "Aldoran::AddressableAssets::Config"})");
    Device::facts().version = "1.2";
    Device::facts().versionCode = 7;
  }

  // The versions afterwards: "content bundle localisation sprites".
  std::string UpdateFrom(const ServerAnswer& answer) {
    answerInstead({{"", answer}});
    resultOf(Versions::UpdateVersionsAsync(core.get()));
    const auto show = [](const Text& version) { return version ? version : "-"; };
    return show(Versions::GetContentVersion()) + " " + show(Versions::GetBundleVersion()) + " " +
           show(Versions::GetLocalizationVersion()) + " " + show(Versions::GetSpritesVersion());
  }
  static ServerAnswer Table(const Map<Json>& values) {
    // Each table begins with two broken entries, a bare string and one without a key. They must be
    // skipped without harm to the good ones behind them.
    List<Json> entries{"no entry", Map<Json>{{"value", "no name"}}};
    for (const auto& [key, value] : values)
      entries.push_back(Map<Json>{{"keyName", "VER_" + key}, {"value", value}});
    return responseOf(Json(entries).toText());
  }
};

// Six keys for each of two platforms. Content and bundle also have a key without the build number
// to fall back on, localisation and sprites have none.
TEST_F(VersionsTest, AsksForTwelveKeysAtOnce) {
  UpdateFrom(Table({}));
  const ServerRequest request = server.requests().at(0);
  EXPECT_EQ(request.path, "/config/VER_");
  EXPECT_EQ(
      unescapeUrl(request.query),
      "keys=CONTENT_IOS_LOCAL_1.2_7,CONTENT_IOS_LOCAL_1.2,BUNDLE_IOS_ASSETS_1.2_7,BUNDLE_IOS_ASSETS_1.2,"
      "LOCALIZATION_IOS_ASSETS_1.2_7,SPRITES_IOS_LOCAL_1.2_7,"
      "CONTENT_ANDROID_LOCAL_1.2_7,CONTENT_ANDROID_LOCAL_1.2,BUNDLE_ANDROID_ASSETS_1.2_7,"
      "BUNDLE_ANDROID_ASSETS_1.2,LOCALIZATION_ANDROID_ASSETS_1.2_7,SPRITES_ANDROID_LOCAL_1.2_7");

  const Versions::Client withoutBuild{"IOS", "live", "1.2", ""};
  // Without a build number the underscore before it stays.
  EXPECT_EQ(Versions::GetLocalizationVersionKey(withoutBuild), "VER_LOCALIZATION_IOS_LIVE_1.2_");
  EXPECT_EQ(Versions::GetCacheSpritesVersionKey(withoutBuild), "VER_SPRITES_IOS_LIVE_1.2_");
}

// The key with the build wins, so "c7" beats "c". A value that is no text, such as 5, counts as
// missing and lets "c" through. Keys of the other platform are ignored, and what a table leaves
// out is cleared.
TEST_F(VersionsTest, EachTableReplacesTheVersions) {
  const std::pair<Map<Json>, const char*> cases[] = {
      {{{"CONTENT_IOS_LOCAL_1.2", "c"},
        {"CONTENT_IOS_LOCAL_1.2_7", "c7"},
        {"BUNDLE_IOS_ASSETS_1.2", "b"},
        {"BUNDLE_IOS_ASSETS_1.2_7", "b7"},
        {"LOCALIZATION_IOS_ASSETS_1.2_7", "l7"},
        {"SPRITES_IOS_LOCAL_1.2_7", "s7"}},
       "c7 b7 l7 s7"},
      {{{"CONTENT_IOS_LOCAL_1.2", "c"}, {"BUNDLE_IOS_ASSETS_1.2", "b"}, {"SPRITES_IOS_LOCAL_1.2", "s"}},
       "c b - -"},
      {{{"CONTENT_ANDROID_LOCAL_1.2_7", "c7"}, {"SPRITES_ANDROID_LOCAL_1.2_7", "s7"}}, "- - - -"},
      {{{"CONTENT_IOS_LOCAL_1.2_7", 5}, {"CONTENT_IOS_LOCAL_1.2", "c"}, {"SPRITES_IOS_LOCAL_1.2_7", nullptr}},
       "c - - -"},
  };
  for (const auto& [table, versions] : cases) EXPECT_EQ(UpdateFrom(Table(table)), versions);
}

TEST_F(VersionsTest, AnAnswerThatIsNoJsonIsAskedForAgain) {
  intercept([answers = 0](const ServerRequest&) mutable {
    // The first two answers are pages, the third is the table.
    return ++answers < 3 ? ServerAnswer{.body = "<html>Sign in</html>"}
                         : Table({{"SPRITES_IOS_LOCAL_1.2_7", "s7"}});
  });
  resultOf(Versions::UpdateVersionsAsync(core.get()));
  EXPECT_EQ(Versions::GetSpritesVersion(), "s7");
}

TEST_F(VersionsTest, StayWithoutATableUntilTheProgramEnds) {
  Loggers::ApplicationCore->SetLogEnabled(true);
  UpdateFrom(Table({{"SPRITES_IOS_LOCAL_1.2_7", "s7"}}));
  log.expect("Failed to get versions. Error Code: HttpError");
  // A server error and JSON that is no list both keep the earlier versions, unlike an empty table,
  // which would clear them.
  EXPECT_EQ(UpdateFrom({.status = 500}), "- - - s7");
  EXPECT_EQ(UpdateFrom(responseOf(R"("no list")")), "- - - s7");
  EXPECT_TRUE(log.contains("Versions content: bundle: loc: sprites:s7"));

  // The reset stands for the end of the program and clears the static versions.
  Loop::reset();
  EXPECT_FALSE(Versions::GetSpritesVersion());
}

}  // namespace
}  // namespace Tessarin

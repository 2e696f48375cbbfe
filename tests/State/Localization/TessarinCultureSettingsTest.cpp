/*
 * Checks where the texts of a culture come from: a download, its copy in the cache on disk, or the
 * file built into the resources. The request path holds the build's version code and the
 * localization version, at first 7 and 12, and the copy lies in the cache under the same path. A
 * damaged download or copy is not used; the built-in file steps in when no good download can be
 * had.
 */
#include "State/Localization/TessarinCultureSettings.h"

#include "State/Localization/TessarinCultureDataLoader.h"
#include "State/Update/Versions.h"
#include "engine/assets/ResourceFolder.h"
#include "support/BackendTest.h"
#include "support/DiskFailures.h"

namespace Tessarin {
namespace {

class TessarinCultureSettingsTest : public BackendTest {
 protected:
  // Entries look like !#key=text#!. The two texts differ in a, which tells the source, and b
  // stands last, which shows a cut.
  static constexpr const char* kBuiltIn = "!#a=built in#!";
  static constexpr const char* kDownloaded = "!#a=downloaded#! !#b=to the end#!";

  TessarinCultureSettingsTest() {
    write("resources/de-DE(Initial).txt", "!#a=initial#!");
    write("resources/de-DE(Complete).txt", kBuiltIn);
    write("resources/Cultures.json", R"({"type": "TessarinCultureSettings"})");
    Device::facts().versionCode = 7;
    Versions::SetLocalizationVersion("12");
    Serve({.body = kDownloaded});
  }
  void Serve(const ServerAnswer& answer) { answerInstead({{"", answer}}); }
  static Text Load(const char* culture = "de-DE", TextSet set = TextSet::Complete) {
    return resultOf(
        ResourceFolder::load<TessarinCultureSettings>("Cultures")->GetCultureData(Culture(culture), set));
  }

  const std::string cache = Device::facts().persistentFolder + "/LocalizationCache";
};

TEST_F(TessarinCultureSettingsTest, EachVersionIsDownloadedOnceAndTakesThePlaceOfTheLast) {
  // Four loads, but one request for each culture: the later ones come from the cache. fr-FR has no
  // built-in file, so its texts can only be downloaded ones.
  for (const char* culture : {"de-DE", "fr-FR", "de-DE", "fr-FR"}) EXPECT_EQ(Load(culture), kDownloaded);
  ASSERT_EQ(documents.requests().size(), 2);
  EXPECT_EQ(documents.requests()[0].path, "/Local/Localization/7/12/de-DE(Complete).txt");
  EXPECT_EQ(Files::read(cache + "/Local/Localization/7/12/de-DE(Complete).txt"), kDownloaded);

  Versions::SetLocalizationVersion("13");
  Serve({.body = "!#a=newer#!"});
  EXPECT_EQ(Load(), "!#a=newer#!");
  EXPECT_EQ(Files::foldersIn(cache + "/Local/Localization/7"), std::vector<std::string>{"13"});
}

TEST_F(TessarinCultureSettingsTest, AnAssetServerOfItsOwnIsAskedInstead) {
  write("resources/Cultures.json",
        R"({"type": "TessarinCultureSettings", "_assetServerAddress": ")" + server.url("/texts/") + R"("})");
  EXPECT_EQ(Load(), kDownloaded);
  EXPECT_EQ(server.requests().at(0).path, "/texts/Local/Localization/7/12/de-DE(Complete).txt");
}

TEST_F(TessarinCultureSettingsTest, InitialTextsAndThoseWithoutAVersionAreBuiltIn) {
  EXPECT_EQ(Load("de-DE", TextSet::Initial), "!#a=initial#!");
  // The version becomes part of a path, so one with a slash, a backslash or two dots in a row
  // counts as none and causes no request.
  for (const Text& version : {Text(), {""}, {"."}, {".."}, {"1..2"}, {"1/2"}, {"1\\2"}}) {
    Versions::SetLocalizationVersion(version);
    EXPECT_EQ(Load(), kBuiltIn) << version.view();
  }
  EXPECT_FALSE(Load("fr-FR"));
  EXPECT_TRUE(documents.requests().empty());
}

TEST_F(TessarinCultureSettingsTest, WhatIsNoLocalizationFileIsNotKept) {
  // Bad in turn: the status, the length, a cut entry, a byte that is not UTF-8, a control
  // character, a web page, and a connection cut five bytes early.
  for (const ServerAnswer& answer :
       {ServerAnswer{.status = 404, .body = kDownloaded},
        {.body = ""},
        {.body = "!#a=downloaded#! !#b=Acce"},
        {.body = "!#a=downloaded#! \xff"},
        {.body = "!#a=down\x01#!"},
        {.body = "<html>Welcome to our hotel</html>"},
        {.body = kDownloaded, .cutAfter = answerBytes({.body = kDownloaded}).size() - 5}}) {
    Serve(answer);
    EXPECT_EQ(Load(), kBuiltIn) << answer.body;
  }
  Serve({.body = kDownloaded});
  EXPECT_EQ(Load(), kDownloaded);
}

TEST_F(TessarinCultureSettingsTest, ADamagedFileInTheCacheIsDownloadedAgain) {
  const std::string path = cache + "/Local/Localization/7/12/de-DE(Complete).txt";
  Load();
  // The second and third are well formed, so the form alone doesn't show the damage.
  for (const char* damaged :
       {"!#a=downloaded#! !#b=to the e", "!#a=downloaded#!", "!#a=dowXloaded#! !#b=to the end#!", ""}) {
    Files::write(path, damaged);
    EXPECT_EQ(Load(), kDownloaded);
    EXPECT_EQ(Files::read(path), kDownloaded);
  }
  Files::remove(path);
  Files::createFolder(path);
  Load();
  EXPECT_EQ(Files::read(path), kDownloaded);
}

TEST_F(TessarinCultureSettingsTest, TheBuiltInTextsFillWhatADownloadLacks) {
  write("resources/de-DE(Complete).txt", "!#a=built in#! !#c=only here#!");
  const Map<Text> texts = resultOf(std::make_shared<TessarinCultureDataLoader>()->DeserializeCultureData(
      ResourceFolder::load<TessarinCultureSettings>("Cultures"), Culture("de-DE"), TextSet::Complete));
  // A key in both takes the downloaded text; c, which only the build has, is kept.
  EXPECT_EQ(texts, (Map<Text>{{"a", "downloaded"}, {"b", "to the end"}, {"c", "only here"}}));
}

TEST_F(TessarinCultureSettingsTest, AFailingDiskNeitherCutsNorLosesTheTexts) {
  // Each round lets the disk fail differently and starts without a cache. The failing load must
  // still return the whole download, and the next one must not take a half-written copy for the
  // texts.
  for (DiskFailures failures; failures.next();) {
    Files::remove(cache);
    Text first;
    failures.during([&] { first = Load(); });
    EXPECT_EQ(first, kDownloaded);
    EXPECT_EQ(Load(), kDownloaded);
  }
}

TEST_F(TessarinCultureSettingsTest, ContainersGiveTheGamesLoader) {
  const auto loader = Resolver::GetInstance<Aldoran::Localization::ICultureDataLoader>();
  EXPECT_TRUE(std::dynamic_pointer_cast<TessarinCultureDataLoader>(loader));
}

}  // namespace
}  // namespace Tessarin

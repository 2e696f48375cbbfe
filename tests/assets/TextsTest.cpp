/*
 * Checks the game's texts against one another and against what asks for them: authored files, the
 * content, the tutorial and the libraries of the build. The texts come through the game's own
 * loader, one culture and set at a time. Keys in authored files are searched for with regular
 * expressions, whose first group is the key; those of the content are gathered by a walk through
 * the parsed documents, since many are made from a record's id. Where only the existence of a key
 * matters, the default culture is enough, because the first test holds the supported cultures to
 * its keys.
 */
#include <filesystem>
#include <regex>

#include "engine/assets/AssetFolder.h"
#include "engine/device/Files.h"
#include "engine/reflection/Json.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/LocalizationSettings.h"
#include "framework/Localization/TextAssetCultureDataLoader.h"
#include "support/LoopTest.h"
#include "support/SampleContent.h"

namespace Aldoran::Localization {
namespace {

// The texts that come with the game.
class TextsTest : public LoopTest {
 protected:
  // The loader gives its result later, so two frames have to pass before it is taken.
  Map<Text> Load(const Culture& culture, TextSet set) const {
    const auto loader = std::make_shared<TextAssetCultureDataLoader>();
    const auto texts = loader->DeserializeCultureData(cultures, culture, set);
    frames(2);
    return texts.result();
  }
  // "{0}{1:n0}": the places for values in a text, in the order of their numbers.
  static std::string Places(const std::string& text) {
    static const std::regex place(R"(\{[^}]*\})");
    // The set sorts the places and drops repeats, so "{1:n0} of {0}" and "{0}: {1:n0}" give the
    // same, while "{0}" and "{0:n0}" differ. It sorts them as text, "{10}" before "{2}", which is
    // enough for comparing two texts.
    std::set<std::string> places(std::sregex_token_iterator(text.begin(), text.end(), place), {});
    return join(places, "");
  }
  // What the first group of the pattern finds in a file of authored data.
  static std::vector<std::string> Find(const std::string& file, const char* pattern) {
    return FindIn(AssetFolder::read(file), pattern);
  }
  // The pattern needs a group, since the iterator is asked for group 1 of each match. The matches
  // point into the text and are copied into the vector before this returns.
  static std::vector<std::string> FindIn(const std::string& text, const char* pattern) {
    const std::regex wanted(pattern);
    return {std::sregex_token_iterator(text.begin(), text.end(), wanted, 1), {}};
  }
  // Searches the folders below as well, and gives paths relative to the root of the assets, as
  // AssetFolder::read takes them.
  static std::vector<std::string> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root / folder))
      if (each.path().extension() == ".json")
        files.push_back(each.path().lexically_relative(AssetFolder::root));
    return files;
  }
  static void ExpectKeysOf(const std::string& file, const Map<Text>& texts) {
    // The value has to have at least one character and must not begin with "$": "_key":
    // "shop_title" gives shop_title, but "" and "$title" are passed over. LocalizationKey stands
    // without an opening quote, so that longer names such as "UILocalizationKey" fit, too.
    for (const std::string& key : Find(
             file,
             R"re((?:"_key|"\$key|"\$\w+Key|LocalizationKey|"TitleKey|"_localizationId)": "([^"$][^"]*)")re"))
      EXPECT_TRUE(texts.contains(key)) << key << " of " << file;
  }

  const Ref<ICultureSettings> cultures = LocalizationSettingsProvider().Get()->GetCultureSettings();
};

TEST_F(TextsTest, EveryCultureHasAllOfThemWithTheSamePlaces) {
  const auto original = Load(cultures->GetDefaultCulture(), TextSet::Complete);
  EXPECT_FALSE(original.empty());
  // With a single culture the comparison below would be of the default with itself.
  EXPECT_GE(cultures->GetSupportedCultures().size(), 2);
  for (const Culture& culture : cultures->GetSupportedCultures()) {
    const auto texts = Load(culture, TextSet::Complete);
    for (const auto& [key, text] : original) {
      const Text* translated = texts.find(key);
      // The pointer is tested first, as a missing translation has no places to compare.
      EXPECT_TRUE(translated && Places(*translated) == Places(text))
          << key.view() << " in " << culture.GetName();
    }
    // The other direction: a key that only the translation has is a failure as well.
    for (const auto& [key, text] : texts)
      EXPECT_TRUE(original.contains(key)) << key.view() << " in " << culture.GetName();
    // The initial set has to be a part of the complete one, word for word, so that no text changes
    // when the complete one takes its place.
    for (const auto& [key, text] : Load(culture, TextSet::Initial))
      EXPECT_TRUE(texts.contains(key) && texts.at(key) == text) << key.view() << " in " << culture.GetName();
  }
}

TEST_F(TextsTest, ScreensAndRoomsNameOnlyThoseThatThereAre) {
  const auto texts = Load(cultures->GetDefaultCulture(), TextSet::Complete);
  for (const std::string& file : FilesIn("ui")) ExpectKeysOf(file, texts);
  for (const std::string& file : FilesIn("world")) ExpectKeysOf(file, texts);
}

// Before a mission, an objective is named without the target that only the room knows.
TEST_F(TextsTest, AnObjectiveReadsTheSameBeforeAndInAMission) {
  for (const Culture& culture : cultures->GetSupportedCultures()) {
    const auto texts = Load(culture, TextSet::Complete);
    int count = 0;
    for (const std::string& file : FilesIn("world/objectives"))
      for (const std::string& key : Find(file, R"re("UILocalizationKey": "([^"]*)")re")) {
        std::string text(texts.at(key).view());
        // The target's name is in a file beside the objective's: "Hunt.json" is followed to
        // "HuntBody.json".
        const auto target =
            Find(file.substr(0, file.rfind('.')) + "Body.json", R"re("_localizationId": "([^"]*)")re");
        // "Defeat {0}" with a target called "the Raptor" becomes "Defeat the Raptor", which the
        // text under the key with "_generic" has to match. An objective with a place but no target
        // is skipped and not counted; one without a place is compared as it is.
        if (const auto place = text.find("{0}"); place != std::string::npos) {
          if (target.empty()) continue;
          text.replace(place, 3, texts.at(target[0]).view());
        }
        EXPECT_EQ(text, texts.at(key + "_generic").view()) << culture.GetName();
        ++count;
      }
    // The count begins anew for each culture, and shows that the files were found and their keys
    // compared.
    EXPECT_GE(count, 7);
  }
}

// Without blanks, signs and capitals: "libjpeg-turbo" and "LibJPEG Turbo" are the same.
std::string OnlyLetters(std::string_view text) {
  std::string letters;
  // Digits stay, too. The cast is needed because isalnum is undefined for negative values, which
  // the bytes of letters beyond ASCII can be where char is signed.
  for (const char each : text)
    if (std::isalnum(static_cast<unsigned char>(each))) letters += static_cast<char>(std::tolower(each));
  return letters;
}

TEST_F(TextsTest, TheCreditsNameEveryLibraryAndFont) {
  const std::string build = Files::read("CMakeLists.txt");
  // If the build file has no such call, find gives npos and substr throws, so the test can't pass
  // on an empty list.
  const std::string linked = build.substr(build.find("target_link_libraries(game PUBLIC"));
  std::set<std::string> names{"cairo", "harfbuzz", "libjpeg-turbo", "sdl"};
  // Takes each word after a blank up to "::", a blank or the end, so "zlib::zlib" gives "zlib"
  // once. The lookahead leaves the next blank unread, as the following match has to begin with it.
  for (const std::string& each : FindIn(linked.substr(0, linked.find(')')), R"(\s([\w-]+)(?=::|\s|$))"))
    if (each != "PUBLIC" && each != "Threads") names.insert(each);
  // The shortest match leaves the ending to the optional group: "fonts-lato-core" gives "lato".
  for (const std::string& each :
       FindIn(Files::read("source/engine/canvas/Typeface.cpp"), R"("fonts-([\w-]+?)(?:-core|-webfont)?")"))
    names.insert(each);
  EXPECT_GE(names.size(), 16);
  for (const Culture& culture : cultures->GetSupportedCultures()) {
    // Credits and names lose the same characters, so a name is found however the credits write it.
    const std::string credits = OnlyLetters(Load(culture, TextSet::Complete).at("Credits_desc"));
    for (const std::string& name : names)
      EXPECT_NE(credits.find(OnlyLetters(name)), credits.npos) << name << " in " << culture.GetName();
  }
}

// The keys that a record of the content names, and those that the screens make of its id.
void CollectContentKeys(const Json& value, const std::string& table, std::set<std::string>& keys) {
  // The star is replaced by the record's id: a character "Hero_Mara" needs "Hero_Mara_name" and
  // "Hero_Mara_title".
  static const std::map<std::string, std::vector<std::string>> keysOfId{
      {"Characters", {"*_name", "*_title"}},
      {"equipments", {"*_name"}},
      {"missions", {"*_title"}},
      {"dialogs", {"*"}},
      {"Events", {"*_title"}},
      {"StoreCategories", {"shop_tab_*"}},
      {"currency", {"*_desc"}},
      {"RewardCollections", {"Offer_*_Singular_name"}},
      {"store", {"*_name", "*_desc"}},
      {"WelcomeBackCalendars", {"WelcomeBack_*_title", "WelcomeBack_*_tab"}},
      {"achievement", {"*_title", "*_desc"}},
      {"dailyObjectiveDefinition", {"*_title", "*_desc"}}};
  // Members whose text is a key already, and not an id to make one from.
  static const std::set<std::string> otherMembers{"title",          "body",     "badge",
                                                  "localizationId", "titleKey", "subtitleKey"};
  // At a text, table is the name of the member that holds it. Leaving out the first letter makes
  // "LocalizationKey" and "localizationKey" both fit.
  if (value.isText() && (otherMembers.contains(table) || table.ends_with("LocKey") ||
                         table.find("ocalizationKey") != table.npos))
    keys.insert(value.text());
  if (value.isList())
    for (const Json& element : value.list()) CollectContentKeys(element, table, keys);
  if (!value.isObject()) return;
  // What a touch on the reward tells. Points of a ranking have no cell.
  if (table == "rewards" && value["type"].isText() && value["type"] != Json("leaderboard"))
    keys.insert("RewardType_" + value["type"].text());

  const Json& id = value["id"].isText() ? value["id"] : value["identifier"];
  const auto patterns = keysOfId.find(table);
  // An object at a table's name without an id of its own is the table, and its members are
  // records. They are visited under the table's name: the record at "Characters" and then
  // "Hero_Mara" gets "Characters", not "Hero_Mara", and so finds its patterns.
  const bool isTable = patterns != keysOfId.end() && !id.isText();
  // A record that is claimed by itself needs no texts made from its id, but its members are still
  // walked below.
  if (patterns != keysOfId.end() && id.isText() && value["gameSpecificData"]["autoClaim"] != Json(true))
    for (const std::string& pattern : patterns->second) keys.insert(replaceAll(pattern, "*", id.text()));
  for (const auto& [name, member] : value.object())
    CollectContentKeys(member, isTable ? table : std::string(name), keys);
}

TEST_F(TextsTest, TheContentHasItsTexts) {
  std::set<std::string> keys;
  // The document's name serves as the first table, which is how the records of "currency" or
  // "store" find their patterns.
  for (const char* document :
       {"gameContent", "currency", "store", "achievement", "dailyObjectiveDefinition", "leaderboard"})
    CollectContentKeys(Json::parse(sampleDocument(document))["result"], document, keys);
  EXPECT_TRUE(keys.contains("Hero_Mara_name") && keys.contains("requirement_mission"));
  const auto texts = Load(cultures->GetDefaultCulture(), TextSet::Complete);
  for (const std::string& key : keys) EXPECT_TRUE(texts.contains(key)) << key;
}

// These texts get no numbers, and so name levels that have to be the same for all creatures.
TEST_F(TextsTest, WhatIsSaidOfRanksIsTrueForEachCreature) {
  const Json content = Json::parse(sampleDocument("gameContent"))["result"];
  // Equal lists fall together in the set, so a size of 1 means that the companions agree.
  std::set<std::vector<std::string>> levelsOfRanks;
  for (const auto& [id, character] : content["Characters"].object()) {
    if (character["type"] != Json("Companion")) continue;
    std::vector<std::string> levels;
    for (const Json& band :
         content["XpProgressions"][character["levelsArrayId"].text()]["xpProgressions"].list())
      if (band["requiredRank"] != Json(1)) levels.push_back(band["minLevel"].toText());
    levelsOfRanks.insert(levels);
  }
  // Stops the test here, since with no companion at all the set is empty and the begin() below
  // must not be read.
  ASSERT_EQ(levelsOfRanks.size(), 1);
  for (const Culture& culture : cultures->GetSupportedCultures()) {
    const auto texts = Load(culture, TextSet::Complete);
    // The numbers in the text have to be just these levels in this order: levels 10 and 20 need a
    // text that names 10, then 20, and no other number.
    for (const char* key : {"dinoRoster_NotEnough_Level_desc", "tip_creature_rank"})
      EXPECT_EQ(FindIn(std::string(texts.at(key).view()), "([0-9]+)"), *levelsOfRanks.begin())
          << key << " in " << culture.GetName();
  }
}

TEST_F(TextsTest, TheTutorialHasItsLines) {
  const auto texts = Load(cultures->GetDefaultCulture(), TextSet::Complete);
  int count = 0;
  for (const std::string& file : FilesIn("tutorial"))
    for (const std::string& key : Find(file, R"re("Show(?:Small|Large)Dialog": "([^"]+)")re")) {
      EXPECT_TRUE(texts.contains(key)) << key << " of " << file;
      ++count;
    }
  // Guards against a pattern or folder that no longer finds a line.
  EXPECT_GT(count, 0);
}

TEST_F(TextsTest, TheInitialOnesHoldAllThatCanShowBeforeTheCompleteOnesAreLoaded) {
  // What the code of the start-up asks for: errors and bans, the login, consent and licence.
  const std::regex early(
      "server_generic_error_.*|ban_.*|timer_.*|login_error_.*|LogIn_.*|(btn_)?mandatory_gdpr_.*|"
      "btn_(Retry|Close|Cancel|Continue)");
  // The start names its views without an extension, "@ui/popups/ErrorPopup" for instance; the "@"
  // is dropped here and ".json" added below.
  const auto persistentViews = Find("application/Start.json", R"re("@(ui/\w+/\w+(?:View|Popup))")re");
  EXPECT_FALSE(persistentViews.empty());

  for (const Culture& culture : cultures->GetSupportedCultures()) {
    SCOPED_TRACE(culture.GetName());
    const auto initial = Load(culture, TextSet::Initial);
    // Only a key that fits the pattern as a whole has to be in the initial set; others may wait
    // for the complete one.
    for (const auto& [key, text] : Load(culture, TextSet::Complete))
      EXPECT_TRUE(initial.contains(key) || !std::regex_match(key.c_str(), early)) << key.view();
    for (const std::string& view : persistentViews) ExpectKeysOf(view + ".json", initial);
    for (const std::string& popup : FilesIn("ui/popups/messages"))
      if (!popup.ends_with("/AdTimeout.json")) ExpectKeysOf(popup, initial);  // adverts come much later
  }
}

}  // namespace
}  // namespace Aldoran::Localization

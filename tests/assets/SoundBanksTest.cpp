#include <regex>

#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/audio/Notation.h"
#include "engine/audio/Orchestra.h"
#include "engine/audio/SoundWorkshop.h"
#include "engine/audio/WaveFile.h"
#include "engine/reflection/Json.h"
#include "support/LoopTest.h"
#include "support/SoundNames.h"

namespace engine {
namespace {

// All sounds and music of the game. With TESSARIN_SOUNDS set it leaves them in build/sounds/, for people to listen to.
// Without that, music and ambience are only read, because making them would take most of a minute.
class SoundBanksTest : public LoopTest {
 protected:
  SoundBanksTest() {
    for (const auto& each : std::filesystem::directory_iterator(AssetFolder::root + "/sounds"))
      if (each.path().extension() == ".json")
        banks_.push_back(AssetUse::of("sounds/" + each.path().filename().string()));
  }

  static void Check(const std::string& name, const std::vector<Samples>& all, bool loops) {
    if (areAllWanted)
      for (std::size_t i = 0; i < all.size(); ++i)
        writeWaveFile("build/sounds/" + name + '-' + std::to_string(i + 1) + ".wav", all[i]);
    for (const Samples& samples : all) {
      SCOPED_TRACE(name);
      ASSERT_GT(samples.seconds(), 0.03f);
      float peak = 0, jump = 0, last = samples.values[samples.values.size() - samples.channels];
      for (std::size_t i = 0; i < samples.values.size(); i += samples.channels) {
        peak = std::max(peak, std::abs(samples.values[i]));
        if (i > 0) jump = std::max(jump, std::abs(samples.values[i] - samples.values[i - samples.channels]));
      }
      EXPECT_GT(peak, 0.05f) << "nobody hears it";
      if (loops)
        EXPECT_LE(std::abs(samples.values[0] - last), jump) << "its end doesn't lead on to its beginning";
      else
        EXPECT_LT(std::abs(samples.values[0]) + std::abs(last), 0.02f) << "it clicks";
    }
  }

  static inline const bool areAllWanted = std::getenv("TESSARIN_SOUNDS");
  std::vector<AssetUse> banks_;
};

TEST_F(SoundBanksTest, EachSoundCanBeMadeAndHeard) {
  Orchestra orchestra;
  std::set<std::string> scores;
  for (const AssetUse& bank : banks_) {
    for (const auto& [name, sound] : bank.get<SoundBank>()->sounds)
      if (!sound.like && (areAllWanted || !sound.loops))
        Check(name, SoundWorkshop::play(sound, &orchestra), sound.loops);
    std::vector<Ref<Score>> pieces;
    for (const auto& [name, event] : bank.get<SoundBank>()->events)
      std::ranges::copy(event.scores, std::back_inserter(pieces));
    for (const auto& [name, playlist] : bank.get<SoundBank>()->music) {
      pieces.push_back(playlist.otherwise.score);
      for (const auto& [state, entry] : playlist.states) pieces.push_back(entry.score);
    }
    for (const Ref<Score>& score : pieces) {
      if (!score || !scores.insert(score->name()).second) continue;
      for (const TunePart& part : score->tune.parts)
        EXPECT_NO_THROW(readNotes(score->tune, part)) << score->name();
      if (areAllWanted) Check(score->name(), SoundWorkshop::play(*score, orchestra), score->loops);
    }
  }
}

// Calls `visit(member, text)` for each text in a file. Those in a list have the name of the list.
void visitTexts(const Json& value, const std::string& member, const auto& visit) {
  if (value.isText()) visit(member, std::string(value.text()));
  if (value.isList())
    for (const Json& each : value.list()) visitTexts(each, member, visit);
  if (value.isObject())
    for (const auto& [name, each] : value.object()) visitTexts(each, name, visit);
}

// The members whose texts are events. What the running game posts is checked by GameTest, too.
bool namesAnEvent(const std::string& member) {
  static const std::regex fields(
      R"(SoundEvent\w*|\w*(ViewEvent|SoundEvent|SFX|Sfx)|FireEvent|StartRangeEvent|StopRangeEvent|DefaultImpactEvent|sound|_onState(Enter|Exit)EventId)");
  return std::regex_match(member, fields);
}

TEST_F(SoundBanksTest, EachEventHasASoundAndEachSoundAnEvent) {
  std::set<std::string> texts;  // All that stand in other files.
  for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root)) {
    const std::string file = each.path().lexically_relative(AssetFolder::root);
    if (!file.ends_with(".json") || file.starts_with("content/") || file.starts_with("sounds/")) continue;
    const Json data = Json::parse(AssetFolder::read(file));
    visitTexts(data, "", [&](const std::string& member, const std::string& text) {
      texts.insert(text);
      if (namesAnEvent(member) && !text.empty() && text[0] != '#' && text[0] != '@')
        EXPECT_TRUE(Tessarin::soundNames().contains(text)) << file << " names " << text;
    });
    if (data["type"] == Json("AudioUtils"))
      visitTexts(data["_event"], "", [&](const std::string&, const std::string& text) {
        EXPECT_TRUE(Tessarin::soundNames().contains(text)) << file << " names " << text;
      });
  }

  for (bool isNew = true; std::exchange(isNew, false);)  // What those events play, and so on.
    for (const AssetUse& bank : banks_)
      for (const auto& [name, event] : bank.get<SoundBank>()->events) {
        if (!texts.contains(name)) continue;
        for (const Text& sound : event.stop)
          EXPECT_TRUE(Tessarin::soundNames().contains(sound)) << name.view() << " stops " << sound.view();
        std::vector<std::string> played(event.play.begin(), event.play.end());
        played.emplace_back(event.otherwise);
        for (const auto& [value, sound] : event.cases) played.emplace_back(sound);
        for (const std::string& sound : played) {
          EXPECT_TRUE(sound.empty() || Tessarin::soundNames().contains(sound))
              << name.view() << " plays " << sound;
          isNew |= texts.insert(sound).second;
        }
      }
  for (const std::string& name : Tessarin::soundNames())
    EXPECT_TRUE(texts.contains(name)) << "nothing plays " << name;
}

// The fight itself counts as heavy combat.
TEST_F(SoundBanksTest, EachBossOfTheStoryHasHisOwnMusic) {
  const AssetUse use = AssetUse::of("sounds/SB_MissionGameplay_FTUE.json");
  const SoundBank& bank = *use.get<SoundBank>();
  const Map<Text>& special = bank.events.at("Mission_Enter").cases;
  int bosses = 0;
  const auto check = [&](const auto& self, const Json& value) -> void {
    if (value.isList())
      for (const Json& each : value.list()) self(self, each);
    if (!value.isObject()) return;
    for (const auto& [name, each] : value.object()) self(self, each);
    if (!value["bossFightId"].isText()) return;
    ++bosses;
    const std::string mission(value["identifier"].text());
    const Text* music = special.find(mission);
    ASSERT_TRUE(music) << mission;
    const Playlist& playlist = bank.music.at(bank.events.at(*music).music);
    for (const char* state : {"Objective", "Heavy_Combat"})
      EXPECT_TRUE(playlist.states.at(state).score) << mission << " in " << state;
  };
  for (const auto& each :
       std::filesystem::directory_iterator(AssetFolder::root + "/content/gameContent/missions"))
    check(check, Json::parse(AssetFolder::read(each.path().lexically_relative(AssetFolder::root))));
  EXPECT_GT(bosses, 0);
}

}  // namespace
}  // namespace engine

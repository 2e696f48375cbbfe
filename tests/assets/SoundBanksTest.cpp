#include <regex>

#include "Core/Sound/AudioUtils.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetUse.h"
#include "engine/audio/Notation.h"
#include "engine/audio/Orchestra.h"
#include "engine/audio/SoundWorkshop.h"
#include "engine/audio/WaveFile.h"
#include "engine/reflection/Json.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

// All sounds and music of the game. With TESSARIN_SOUNDS set it leaves them in build/sounds/, for people to listen to.
// Without that, music and ambience are only read, because making them would take most of a minute.
class SoundBanksTest : public LoopTest {
 protected:
  SoundBanksTest() {
    for (const auto& each : std::filesystem::directory_iterator(AssetFolder::root + "/sounds"))
      if (each.is_regular_file()) banks_.push_back(AssetUse::of("sounds/" + each.path().filename().string()));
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

// Every event that the authored data name, and all that events lead to.
TEST_F(SoundBanksTest, EachEventHasASound) {
  std::set<std::string> known;
  for (const AssetUse& bank : banks_) {
    for (const auto& [name, sound] : bank.get<SoundBank>()->sounds) known.insert(name);
    for (const auto& [name, event] : bank.get<SoundBank>()->events) known.insert(name);
  }
  const auto check = [&](const Text& name, const std::string& event) {
    EXPECT_TRUE(!name || known.contains(name)) << event << " leads to " << name.view();
  };
  for (const AssetUse& bank : banks_)
    for (const auto& [name, event] : bank.get<SoundBank>()->events) {
      for (const Text& sound : event.play) check(sound, name);
      for (const Text& sound : event.stop) check(sound, name);
      for (const auto& [value, sound] : event.cases) check(sound, name);
      check(event.otherwise, name);
    }
  const std::regex member(
      R"re("(SoundEvent\w*|FireEvent|StartRangeEvent|StopRangeEvent|DefaultImpactEvent|sound|_\w*(ViewEvent|SoundEvent|SFX|Sfx)|MissionEnter|MissionExit|MenuEnter|MenuExit|HealthRegained|Thunder|PurchaseSuccess|PurchaseFailed)": *"(\w+)")re");
  for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root)) {
    const std::string file = each.path().lexically_relative(AssetFolder::root);
    if (!file.ends_with(".json") || file.starts_with("content/")) continue;
    const std::string text = AssetFolder::read(file);
    for (std::sregex_iterator found(text.begin(), text.end(), member), end; found != end; ++found)
      EXPECT_TRUE(known.contains((*found)[3])) << file << " names " << (*found)[3];
  }
}

}  // namespace
}  // namespace engine

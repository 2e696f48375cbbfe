#include <cstring>

#include "engine/assets/AssetTest.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/Speaker.h"
#include "engine/device/Device.h"

namespace engine {
namespace {

// Hears what the game says, by a recording.
class SoundPlayerTest : public AssetTest {
 protected:
  SoundPlayerTest() {
    write("sounds/Init.json", R"({"type": "SoundBank", "buses": {
      "Music": {"parameter": "Music_On"}, "Effects": {"parameter": "Effects_On"}}})");
    write("sounds/Fight.json", R"({"type": "SoundBank",
      "events": {
        "Hit": {"group": "Target", "cases": {"Metal": "Clang"}, "otherwise": "Thud"},
        "Bump": {"play": ["Hit"]}, "Round": {"play": ["Again"]}, "Again": {"play": ["Round"]},
        "Enter": {"music": "Songs"}, "Arrive": {"group": "Place", "otherwise": "Stroll"},
        "Stroll": {"music": "Walks", "scores": ["@sounds/Rest", "@sounds/Song"]}, "Hunt": {"music": "Hunts"}, "Calm": {"music": "-", "stop": ["Hum"]}},
      "music": {"Walks": {}, "Hunts": {"group": "Mood", "states": {"Wild": {"score": "@sounds/Call"}}}, "Songs": {"group": "Mood", "states": {"Wild": {"score": "@sounds/Song", "layers": 2}}}},
      "sounds": {
        "Thud": {"layers": [{"pitch": [300]}], "pause": 0.1, "range": 10},
        "Gong": {"like": "Clang", "pitch": -12},
        "Clang": {"layers": [{"pitch": [900]}], "atMost": 1},
        "Hum": {"loops": true, "parameter": "Wind", "full": 10, "layers": [{"wave": "Noise", "seconds": 1, "swell": [1]}]}}})");
    write("sounds/Song.json", R"({"type": "Score", "tune": {"tempo": 240, "chords": "C", "parts": [
      {"instrument": "Flute", "notes": "C5 - - -"}, {"instrument": "Snare", "notes": "x", "layer": 1}]}})");
    write("sounds/Call.json", R"({"type": "Score", "tune": {"tempo": 120, "chords": "C % %", "parts": [
      {"instrument": "Flute", "notes": "C5 . . . . . . . . . . ."}]}})");
    write("sounds/Rest.json",
          R"({"type": "Score", "tune": {"chords": "C", "parts": [{"instrument": "Snare", "notes": "."}]}})");
    Files::createFolder(Device::facts().persistentFolder);
    speaker_.emplace(file_);
    Audio::loadInitBank();
    Audio::loadBank("Fight");
    listen();
  }

  // How loud the next half second is, as a root mean square from 0 to 1.
  float listen() {
    const std::size_t before = Files::read(file_).size();
    for (int i = 0; i < 10; ++i) {
      frames();
      speaker_->update();
    }
    const std::string bytes = Files::read(file_).substr(before);
    const std::size_t count = bytes.size() / sizeof(std::int16_t);
    double sum = 0;
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) {
      std::int16_t value = 0;
      std::memcpy(&value, &bytes[i], 2);
      sum += static_cast<double>(value) * value;
    }
    return static_cast<float>(std::sqrt(sum / static_cast<double>(count)) / 32768);
  }

  static constexpr float silence = 0.0005f;
  SceneObject& mara_ = SceneObject::create("Mara");

 private:
  std::string file_ = Device::facts().persistentFolder + "/run.wav";
  std::optional<Speaker> speaker_;
};

TEST_F(SoundPlayerTest, AnEventPlaysWhatTheSwitchSays) {
  Audio::postEvent("Hit", &mara_);
  Audio::postEvent("Hit", &mara_);
  Audio::setSwitch("Target", "Metal", &mara_);
  SceneObject& spark = SceneObject::create("Spark");
  spark.setParent(&mara_, Keep::World);
  Audio::postEvent("Hit", &spark);
  Audio::postEvent("Yawn", &mara_);
  Audio::postEvent("Bump", &mara_);
  EXPECT_EQ(
      SoundPlayer::current()->takeStory(),
      (std::vector<std::string>{"Hit on Mara: Thud", "Hit on Mara: Thud (too soon)", "Hit on Spark: Clang",
                                "Yawn on Mara: Yawn (in no loaded bank)", "Bump on Mara: Clang (too soon)"}));
  Audio::postEvent("Round", &mara_);  // Comes to an end.
  EXPECT_GT(listen(), 0.01f);
  EXPECT_LT(listen(), silence);
}

TEST_F(SoundPlayerTest, WhatIsFarAwayIsNotHeard) {
  SceneObject::create("Ears").add<AudioListener>();
  std::vector<float> loudness;
  for (const float distance : {0.f, 5.f, 11.f}) {
    mara_.transform().setPosition({distance, 0, 0});
    Audio::postEvent("Thud", &mara_);
    loudness.push_back(listen());
  }
  EXPECT_GT(loudness[0], loudness[1]);
  EXPECT_GT(loudness[1], 0.003f);
  EXPECT_LT(loudness[2], silence);
}

TEST_F(SoundPlayerTest, ALoopFollowsItsParameterUntilItIsStopped) {
  Audio::postEvent("Hum", &mara_);
  EXPECT_LT(listen(), silence);
  Audio::setParameter("Wind", 5);
  listen();
  const float half = listen();
  Audio::setParameter("Wind", 10);
  listen();
  EXPECT_NEAR(listen() / half, 2, 0.2);
  Audio::postEvent("Calm", &mara_);
  listen();
  EXPECT_LT(listen(), silence);
}

TEST_F(SoundPlayerTest, MusicFollowsTheStateAndTheSetting) {
  Audio::postEvent("Enter", &mara_);
  EXPECT_LT(listen(), silence) << "the playlist has nothing for this state";
  Audio::setState("Mood", "Wild");
  EXPECT_GT(listen(), 0.01f);
  Audio::setParameter("Music_On", 0);
  listen();
  EXPECT_LT(listen(), silence);
}

TEST_F(SoundPlayerTest, EachHuntBeginsWithTheCall) {
  for (int hunt = 0; hunt < 2; ++hunt) {
    Audio::postEvent("Hunt", &mara_);
    Audio::setState("Mood", "Wild");
    EXPECT_GT(listen(), 0.01f) << hunt;
    Audio::setState("Mood", "Calm");
    for (int i = 0; i < 5; ++i) listen();
    Audio::setState("Mood", "Wild");
    EXPECT_LT(listen(), silence) << "after a break it goes on";
    Audio::setState("Mood", "Calm");
    for (int i = 0; i < 5; ++i) listen();
  }
}

TEST_F(SoundPlayerTest, EachTimeTheNextPieceBegins) {
  Audio::postEvent("Arrive", &mara_);
  EXPECT_LT(listen(), silence);
  Audio::postEvent("Arrive", &mara_);
  EXPECT_GT(listen(), 0.01f);
}

TEST_F(SoundPlayerTest, ASoundCanBeLikeAnotherOne) {
  Audio::postEvent("Gong", &mara_);
  EXPECT_GT(listen(), 0.01f);
}

TEST_F(SoundPlayerTest, SwitchedOffEffectsComeBackWithTheSetting) {
  Audio::setParameter("Wind", 10);
  Audio::setParameter("Effects_On", 0);
  Audio::postEvent("Hum", &mara_);
  Audio::postEvent("Clang", &mara_);
  listen();
  EXPECT_LT(listen(), silence);
  Audio::setParameter("Effects_On", 1);
  listen();
  EXPECT_GT(listen(), 0.01f) << "the loop is still there";
}

TEST_F(SoundPlayerTest, SoundsOutliveTheirBank) {
  Audio::postEvent("Clang", &mara_);
  Audio::unloadBank("Fight");
  EXPECT_GT(listen(), 0.01f);
  log.expect("the sound bank Gone can't be loaded");
  Audio::loadBank("Gone");
}

}  // namespace
}  // namespace engine

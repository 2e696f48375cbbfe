#include "engine/audio/MusicStream.h"

#include <gtest/gtest.h>

#include "engine/audio/Mixer.h"

namespace engine {
namespace {

// The second layer is the first one turned over. So as long as they are in step, nothing is heard.
class MusicStreamTest : public testing::Test {
 protected:
  MusicStreamTest() {
    Samples tone{.channels = 2}, opposite{.channels = 2};
    for (int i = 0; i < 50'001; ++i)  // A little over a second, which no block ends with.
      for (int channel = 0; channel < 2; ++channel) {
        tone.values.push_back(0.3f * std::sin(0.05f * static_cast<float>(i)));
        opposite.values.push_back(-tone.values.back());
      }
    music_->fill(std::vector{tone, opposite});
  }

  float listen(MusicStream& stream, int tenths, bool readsOn = true) {
    float loudest = 0;
    for (int i = 0; i < tenths; ++i) {
      if (readsOn) stream.readOn();
      std::vector<std::int16_t> samples(2 * Samples::rate / 10);
      mixer_.mix(samples);
      for (const std::int16_t value : samples) loudest = std::max(loudest, std::abs(value / 32768.f));
    }
    return loudest;
  }

  Mixer mixer_;
  std::shared_ptr<MusicFile> music_ = std::make_shared<MusicFile>();
};

TEST_F(MusicStreamTest, LayersStayInStep) {
  MusicStream stream(music_, {.start = 40'000, .inBackground = false});
  for (const std::size_t layer : {0, 1}) stream.setVolume(layer, 0.5f);
  EXPECT_LT(listen(stream, 50), 0.001f) << "also across the seam of the loop";
  EXPECT_GE(stream.passes(), 4);
  EXPECT_LT(listen(stream, 40, /*readsOn=*/false), 0.001f) << "the machine was too busy to read";
  EXPECT_LT(listen(stream, 10), 0.001f);
  stream.setVolume(1, 0);
  EXPECT_GT(listen(stream, 5), 0.05f) << "it does play";
}

TEST_F(MusicStreamTest, WhatDoesNotLoopEndsOnce) {
  MusicStream stream(music_, {.loops = false, .inBackground = false});
  stream.setVolume(0, 1);
  EXPECT_GT(listen(stream, 10), 0.05f);
  listen(stream, 15);  // Until its echo has died away, too.
  EXPECT_LT(listen(stream, 20), 0.001f);
  EXPECT_EQ(stream.passes(), 1);
}

}  // namespace
}  // namespace engine

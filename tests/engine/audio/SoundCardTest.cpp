#include "engine/audio/SoundCard.h"

#include <atomic>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

// SDL's "disk" output writes into a file, and is lost as soon as that has no room.
class SoundCardTest : public LoopTest {
 protected:
  SoundCardTest() { Files::createFolder(Device::facts().persistentFolder); }
  ~SoundCardTest() override {
    for (const char* name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIOFILE", "SDL_DISKAUDIODELAY"}) unsetenv(name);
  }

  void waitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition() && std::chrono::steady_clock::now() < end) {
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      frames();
    }
    EXPECT_TRUE(condition());
  }

  std::string file_ = Device::facts().persistentFolder + "/heard";
  std::atomic<int> asked_ = 0;
  SoundCard::Source source_ = [this](std::span<std::int16_t> samples) {
    std::ranges::fill(samples, std::int16_t{1});
    ++asked_;
  };
};

TEST_F(SoundCardTest, ComesBackAfterItWasLost) {
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);
  const SoundCard card(source_);
  waitFor([&] { return asked_ > 0; });
  setenv("SDL_DISKAUDIOFILE", file_.c_str(), 1);
  waitFor([&] { return Files::exists(file_) && Files::read(file_).size() > 4096; });
}

TEST_F(SoundCardTest, WithoutOneItSaysSoAndTheGameGoesOn) {
  setenv("SDL_AUDIODRIVER", "none at all", 1);
  const SoundCard card(source_);
  waitFor([&] { return asked_ > 1 && log.contains("this machine has no sound output"); });
  EXPECT_EQ(log.lines.size(), 1);
}

}  // namespace
}  // namespace engine

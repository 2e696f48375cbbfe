// The time that sounds need in the largest fight: 24 characters run, shoot and are hit, at 30 frames per
// second.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "engine/assets/AssetFolder.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundPlayer.h"
#include "engine/device/Files.h"

namespace engine {
namespace {

constexpr float frame = 1 / 30.f;

double megabytesInUse() {
  malloc_trim(0);
  const std::string status = Files::read("/proc/self/status");
  return std::stod(status.substr(status.find("VmRSS:") + 6)) / 1024;
}

class HeardFight {
 public:
  HeardFight() {
    Loop::reset();
    SceneObject::create("Ears").add<AudioListener>();
    for (int i = 0; i < 24; ++i) {
      SceneObject& fighter = SceneObject::create("Fighter");
      fighter.transform().setPosition({static_cast<float>(i % 6) * 3 - 8, 0, static_cast<float>(i / 6) * 3});
      Audio::setSwitch("Character_Modifier", i % 3 == 0 ? "Machine" : "Person", &fighter);
      fighters_.emplace_back(&fighter);
    }
    Audio::loadInitBank();
    for (const char* bank :
         {"SB_Initial", "SB_Global_FTUE", "SB_Global", "SB_MissionGameplay_FTUE", "SB_MissionGameplay"})
      Audio::loadBank(bank);
    Audio::setState("Mission_Biome", "Biome_1");
    Audio::setState("Mission_Music", "Heavy_Combat");
    Audio::postEvent("Mission_Enter", fighters_[0]);
    player_.update(frame);
    player_.finishSounds();
  }
  HeardFight(const HeardFight&) = delete;
  ~HeardFight() { Loop::reset(); }

  // Each fighter takes 5 steps in a second, shoots twice, and is hit once.
  void playFrame() {
    for (std::size_t i = 0; i < fighters_.size(); ++i) {
      const std::size_t moment = frames_ + 7 * i;
      if (moment % 6 == 0) Audio::postEvent("Play_Step", fighters_[i]);
      if (moment % 15 == 0) Audio::postEvent(i == 0 ? "Play_Shot" : "Play_Enemy_Shot", fighters_[i]);
      if (moment % 30 == 0) Audio::postEvent("Play_Impact", fighters_[i]);
      if (moment % 30 == 0) Audio::postEvent("Voice_Hurt", fighters_[i]);
    }
    ++frames_;
    player_.update(frame);
  }
  void mixFrame() { mixer_.mix(samples_); }

 private:
  Mixer mixer_;
  SoundPlayer player_{SoundPlayer::Mode::Live};
  std::vector<Ref<SceneObject>> fighters_;
  std::size_t frames_ = 0;
  std::vector<std::int16_t> samples_ = std::vector<std::int16_t>(2 * Samples::rate / 30);
};

// Only counts this thread, so that other programs have no effect.
double secondsOf(const auto& work) {
  const auto now = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
  };
  const double start = now();
  work();
  return now() - start;
}

// On the game's thread: all sound events of a frame, and the update.
void SoundFrame(benchmark::State& state) {
  HeardFight fight;
  for (auto _ : state) {
    state.SetIterationTime(secondsOf([&] { fight.playFrame(); }));
    fight.mixFrame();
  }
}
BENCHMARK(SoundFrame)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(3000);

// On the mixer's thread, for each frame. `core` is the required share of a processor core.
void SoundMixer(benchmark::State& state) {
  HeardFight fight;
  double seconds = 0;
  for (auto _ : state) {
    fight.playFrame();
    const double mixing = secondsOf([&] { fight.mixFrame(); });
    state.SetIterationTime(mixing);
    seconds += mixing;
  }
  state.counters["core"] = seconds / (static_cast<double>(state.iterations()) * frame);
}
BENCHMARK(SoundMixer)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(3000);

// From starting the sound until the first effect can be played.
void SoundFirstEffect(benchmark::State& state) {
  for (auto _ : state) {
    const Mixer mixer;
    SoundWorkshop workshop(/*inBackground=*/true);
    SoundLibrary library(workshop);
    library.load("SB_Initial");
    while (!library.sound("Play_Tap")->variants.front()->isReady()) std::this_thread::yield();
  }
}
BENCHMARK(SoundFirstEffect)->Unit(benchmark::kMillisecond)->Iterations(3);

// The additional memory of a mission with sound, when everything is loaded.
void SoundMemory(benchmark::State& state) {
  for (auto _ : state) {
    const double before = megabytesInUse();
    HeardFight fight;
    for (int i = 0; i < 300; ++i) {
      fight.playFrame();
      fight.mixFrame();
    }
    state.counters["megabytes"] = megabytesInUse() - before;
  }
}
BENCHMARK(SoundMemory)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace engine

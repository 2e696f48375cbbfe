#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <random>
#include <thread>

#include "engine/assets/AssetSystem.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/frame/Loop.h"
#include "engine/maths/Random.h"
#include "engine/text/Culture.h"
#include "host/GameServer.h"
#include "host/Options.h"
#include "host/Story.h"

namespace {

using namespace engine;

std::atomic<bool> endAsked = false;
static_assert(std::atomic<bool>::is_always_lock_free, "a signal handler sets it");

// Counts what the engine reports as errors: the program's exit code tells whether there were any.
class ErrorCount : public Tracked {
 public:
  ErrorCount() { consoleLog().onLine.add(this, &ErrorCount::hear); }
  int errors = 0;

 private:
  void hear(LogType type, const std::string&) {
    if (type != LogType::Warning && type != LogType::Log) ++errors;
  }
};

Task<> openStartScene() {
  const auto scene = AssetSystem::loadScene("scenes/Start", LoadMode::Single);
  co_await scene.ended();
  if (scene.status() == OperationStatus::Failed) throw NotFoundError(scene.error());
}

// Turns the loop until somebody asks for the end or the frames are over.
void play(const Options& options) {
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  for (int played = 0; !endAsked && played != options.frames; ++played) {
    const std::chrono::duration<double> step(1.0 / std::max(1, Loop::targetFrameRate));
    if (options.fast) {
      Loop::frame(step.count());
      continue;
    }
    std::this_thread::sleep_until(last + step);
    const auto now = Clock::now();
    Loop::frame(std::chrono::duration<double>(now - last).count());
    last = now;
  }
  if (options.frames && !endAsked && !Story::hasReachedTheEnd())
    logError("The game did not get as far as it can be played");
  logInfo("The game ends");
  Device::notify(DeviceNotice::Quit);
  Loop::frame(0);
}

}  // namespace

int main(int count, char** arguments) {
  Options options;
  try {
    options = readOptions({arguments + 1, arguments + count});
  } catch (const Error& error) {
    std::fprintf(stderr, "%s\n\n%s", error.what(), usage);
    return 2;
  }
  if (options.help) {
    std::fputs(usage, stdout);
    return 0;
  }
  std::signal(SIGINT, [](int) { endAsked = true; });
  std::signal(SIGTERM, [](int) { endAsked = true; });

  ErrorCount reported;
  const int seed = options.seed.value_or(static_cast<int>(std::random_device()() & 0x7fffffff));
  Random::global() = Random(seed);
  logInfo("Random seed " + std::to_string(seed));

  setCurrentCulture(nearestCulture(Device::facts().language));

  if (options.fast) Clock::simulate();
  Story::switchesChannelsOn = options.log;
  if (options.badNetwork) GameServer::badNetwork = {.seed = seed};
  Loop::startUp();
  forget(openStartScene());
  play(options);
  Loop::shutDown();
  if (reported.errors == 0) return 0;
  std::fprintf(stderr, "The game reported %d errors.\n", reported.errors);
  return 1;
}

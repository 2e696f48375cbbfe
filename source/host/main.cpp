#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <random>
#include <thread>

#include "Game/Presentation/Debug/ProfilingUtils.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/SleepWatch.h"
#include "engine/display/Window.h"
#include "engine/frame/Loop.h"
#include "engine/http/HttpRequest.h"
#include "engine/maths/Random.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "engine/text/Culture.h"
#include "host/FightKeys.h"
#include "host/GameServer.h"
#include "host/Installation.h"
#include "host/Options.h"
#include "host/Story.h"
#include "host/Viewer.h"
#include "player/PhoneDialogs.h"
#include "player/RunningGame.h"
#include "player/Screen.h"
#include "player/ScriptedPlayer.h"

namespace {

using namespace engine;
using namespace std::chrono_literals;
using player::RunningGame;

constexpr double secondsUntilThePlayerGivesUp = 180;  // without those in which he waits for the network
constexpr auto patienceOfAFastRun = 1s;               // for each answer, in real time
constexpr auto longestFastRun = 10min;                // in real time, however slowly a server answers

std::atomic<bool> endAsked = false;
static_assert(std::atomic<bool>::is_always_lock_free, "a signal handler sets it");

// Counts the errors that the engine logs. The program's exit code tells whether there were any.
class ErrorCount : public Tracked {
 public:
  ErrorCount() { consoleLog().onLine.add(this, &ErrorCount::hear); }
  int errors = 0;
  std::string first;

 private:
  void hear(LogType type, const std::string& text) {
    if (type != LogType::Warning && type != LogType::Log && errors++ == 0) first = text;
  }
};

// Runs the loop at the game's frame rate.
class RealTime {
 public:
  // Each frame has its own time, so that a late awakening doesn't put off all those after it.
  void waitForFrame() {
    const std::chrono::duration<double> length(1.0 / std::max(1, Loop::targetFrameRate));
    due_ = std::max(due_ + std::chrono::duration_cast<Steady::duration>(length), Steady::now());
    std::this_thread::sleep_until(due_);
  }
  void frame() {
    const auto now = Steady::now();
    const double seconds = std::chrono::duration<double>(now - std::exchange(last_, now)).count();
    sleepWatch_.follow(seconds);
    Loop::frame(seconds);
  }

 private:
  using Steady = std::chrono::steady_clock;  // Stands still while the computer sleeps.
  Steady::time_point last_ = Steady::now(), due_ = last_;
  SleepWatch sleepWatch_;
};

// Returns false when the game doesn't reach the point from which it can be played.
bool play(const Options& options, Viewer& viewer) {
  const Player who = options.player.value_or(viewer.hasWindow() ? Player::Person : Player::Auto);
  if (who == Player::Person) {
    player::showPhoneDialogs();
    letKeysTouchTheFight();
  }
  Story story;
  RealTime realTime;
  player::ScriptedPlayer player;
  bool hasPressedInVain = false;  // No button makes room on a full device.
  player.onPress.add(&story, [&](const std::string& label) {
    logInfo("The player presses \"" + label + '"');
    hasPressedInVain = player::Screen::shows(player::Screen::wording("storage_error_desc"));
  });

  const auto begin = std::chrono::steady_clock::now();
  double secondsTried = 0;
  for (int played = 0; !endAsked; ++played) {
    if (who != Player::Person && RunningGame::hasReachedTheEnd()) {
      logInfo("The start-up is done: the player stands on the world map");
      break;
    }
    if (Device::timesSentToBackground > 0) break;  // He leaves the game, and here is no phone to return to.
    if (played == options.frames && (options.artViewer || RunningGame::hasReachedTheEnd())) break;
    if (played == options.frames || RunningGame::hasFailedToStart()) return false;
    if (!options.fast) realTime.waitForFrame();
    if (!viewer.beforeFrame(endAsked)) break;
    if (who == Player::Auto) {
      if (!HttpRequest::isAnyUnderWay()) secondsTried += Loop::unscaledDelta();
      if (secondsTried > secondsUntilThePlayerGivesUp) return false;
      if (hasPressedInVain) return false;
      if (options.fast && std::chrono::steady_clock::now() - begin > longestFastRun) return false;
      player.act();
    }
    options.fast ? (void)RunningGame::fastFrame(patienceOfAFastRun) : realTime.frame();
    story.follow();
    viewer.afterFrame(story.newViews());
  }
  return true;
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
    std::printf("%sOn this machine the data lie in %s.\n", usage, Device::facts().persistentFolder.c_str());
    return 0;
  }
  std::signal(SIGINT, [](int) { endAsked = true; });
  std::signal(SIGTERM, [](int) { endAsked = true; });

  ErrorCount reported;
  std::optional<Installation> installation;
  std::optional<Viewer> viewer;
  try {
    installation.emplace();
    viewer.emplace(options);
  } catch (const Error& error) {
    const std::string reason = std::string("The game can't start: ") + error.what() + '.';
    std::fprintf(stderr, "%s\n", reason.c_str());
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, SIG_DFL);  // They end the message, too.
    if (options.window && options.player.value_or(Player::Person) == Player::Person)
      Window::showMessage(Device::facts().product,
                          dynamic_cast<const FolderInUseError*>(&error) ? alreadyRunningNotice() : reason);
    return 1;
  }
  const int seed = options.seed.value_or(static_cast<int>(std::random_device()() & 0x7fffffff));
  Random::global() = Random(seed);
  logInfo("Random seed " + std::to_string(seed));
  logInfo("The device keeps its data in " + Device::facts().persistentFolder);

  setCurrentCulture(nearestCulture(Device::facts().language));

  if (options.fast) Clock::simulate();
  Story::switchesChannelsOn = options.log;
  if (options.badNetwork) GameServer::badNetwork = {.seed = seed, .silence = 15s, .inLoopTime = options.fast};
  options.artViewer ? RunningGame::launch("application/artviewer/Scene") : RunningGame::launch();
  if (!options.link.empty()) phone<Attribution>().openLink(options.link);
  if (options.frameRate) Tessarin::ProfilingUtils::ToggleFPS();
  const bool gotThere = play(options, *viewer);
  logInfo("The game ends");
  RunningGame::quit();

  if (!gotThere) {
    std::fputs("The game did not get as far as it can be played.\n", stderr);
    if (!reported.first.empty()) std::fprintf(stderr, "Its first error was: %s\n", reported.first.c_str());
    return 1;
  }
  if (reported.errors == 0 || options.badNetwork) return 0;  // which is there to cause some
  std::fprintf(stderr, "The game reported %d errors.\n", reported.errors);
  return 1;
}

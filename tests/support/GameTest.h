#pragma once
#include "State/TessarinStateMachine.h"
#include "player/RunningGame.h"
#include "player/ScriptedPlayer.h"
#include "support/BackendServers.h"
#include "support/LoopTest.h"
#include "support/ScreenWatcher.h"

namespace Tessarin {

// Base of tests that play the whole game, with its real assets, against a local backend:
//
//   launch();
//   ASSERT_TRUE(waitUntil(&asksForConsent));
//   ASSERT_TRUE(press("btn_mandatory_gdpr_consent_continue"));
//   ASSERT_TRUE(playToTheEnd());
//   relaunch();
//
// All seconds are those of the game's frames, which wait for the backend's answers and for nothing else. Texts
// are named by their keys. A layout fault in any view that opens fails the test.
class GameTest : public LoopTest, protected BackendServers, public Tracked {
 protected:
  using Condition = std::function<bool()>;
  using Result = testing::AssertionResult;  // a failure tells where the game stands

  explicit GameTest(backend::BackendSettings settings = {});
  ~GameTest() override;

  void launch();    // no frame has passed yet
  void quit();      // the device and the backend remember what they know
  void relaunch();  // both
  // Ends the program between two frames, as a dead battery would: from then on it stores, sends and logs nothing.
  void kill();

  // Nobody touches the screen.
  [[nodiscard]] Result waitUntil(const Condition& condition, double seconds = 120);
  void wait(double seconds);
  void passTime(double seconds);  // The game is in the background meanwhile. The backend's clock goes on too.
  template <class T>
  [[nodiscard]] Result waitFor(const Task<T>& task) {  // until it has ended, in whichever way
    return waitUntil([&] { return task.done(); });
  }
  // The scripted player does.
  [[nodiscard]] Result playUntil(const Condition& condition, double seconds = 120);
  [[nodiscard]] Result playToTheEnd(double seconds = 120);
  // Waits until that button can be reached, and taps it.
  [[nodiscard]] Result press(std::string_view key);

  static bool shows(std::string_view key);
  static bool asksForConsent() { return shows("mandatory_gdpr_consent_title"); }
  static bool asksToRetry() { return shows("server_generic_error_desc"); }

  static TessarinStateMachine& machine();  // throws between two sessions
  static const SessionServices& services() { return machine().GetServices(); }
  template <class T>
  static bool isIn() {
    return player::RunningGame::machine() && machine().IsInState<T>();
  }
  template <class T>
  static void enter() {  // in place of all states that are there
    machine().Stop();
    machine().Init<T>();
    machine().ProcessStateTransitions();
  }
  static Task<> forceReboot();
  static std::string userId();
  void expectWhatTheBackendKnows();  // after a launch or another full answer; see support/SameAccount.h

  // Without a network the device says so, and every connection ends at once. It takes the place of intercept().
  void setOnline(bool online);

  // A new player's first mission counts as over when it would begin.
  bool skipsTheTutorialMission = true;
  player::Skill skill;             // The scripted player's, from the next launch on.
  bool hearsEveryChannel = false;  // Also errors in the game's own log channels, which are off by themselves.

  // Since the last launch.
  std::vector<std::string> enteredStates;  // "RootState"
  std::vector<std::string> pressed;        // the labels of what the scripted player has pressed
  // Those to the game's server, without analytics: "GET /version".
  std::vector<std::string> requests() const;
  std::ptrdiff_t timesAsked(const std::string& request) const {
    return std::ranges::count(requests(), request);
  }
  std::ptrdiff_t timesEntered(const std::string& state) const {
    return std::ranges::count(enteredStates, state);
  }

  // How many requests with analytics have held the text, in all launches.
  std::ptrdiff_t timesReported(std::string_view text) const;

  // In real time, for each answer. Shorter where answers get lost, or each of them would take that long.
  std::chrono::milliseconds patience{20'000};

 private:
  Result runUntil(const Condition& condition, double seconds, bool playerActs);
  void followStates();
  void handleStateEntered(TessarinStateBase& state);

  std::optional<player::ScriptedPlayer> player_;  // while the game runs
  ScreenWatcher screenWatcher_;
  Ref<TessarinStateMachine> followed_;
  std::size_t requestsBeforeLaunch_ = 0;
};

}  // namespace Tessarin

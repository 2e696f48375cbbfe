#pragma once
#include "State/TessarinStateMachine.h"
#include "player/RunningGame.h"
#include "player/ScriptedPlayer.h"
#include "support/BackendServers.h"
#include "support/LoopTest.h"
#include "support/ScreenWatcher.h"

namespace Tessarin {

// Base of tests that play the whole game with its real assets and a local backend:
//
//   launch();
//   ASSERT_TRUE(waitUntil(&asksForConsent));
//   ASSERT_TRUE(press("btn_mandatory_gdpr_consent_continue"));
//   ASSERT_TRUE(playToTheEnd());
//   relaunch();
//
// Times are measured in the game's frames, which only wait for the backend's answers. Buttons are identified
// by the keys of their texts. A layout fault in any view that opens makes the test fail. Each test begins at the same
// date, on which events and offers depend; backend.advanceClock() leads to another.
class GameTest : public LoopTest, protected BackendServers, public Tracked {
 protected:
  using Condition = std::function<bool()>;
  using Result = testing::AssertionResult;  // A failure describes the game's state.

  explicit GameTest(backend::BackendSettings settings = {});
  ~GameTest() override;

  void launch();    // Returns before the first frame.
  void quit();      // The device and the backend keep their data.
  void relaunch();  // Calls quit() and launch().
  // Ends the program between two frames, as an empty battery would: from then on nothing is stored, sent or
  // logged.
  void kill();

  // Waits without touching the screen.
  [[nodiscard]] Result waitUntil(const Condition& condition, double seconds = 120);
  void wait(double seconds);
  // Puts the game into the background for this time, in which the backend's clock continues.
  void passTime(double seconds);
  template <class T>
  [[nodiscard]] Result waitFor(const Task<T>& task) {  // Waits until the task has completed or failed.
    return waitUntil([&] { return task.done(); });
  }
  // Lets the scripted player play meanwhile.
  [[nodiscard]] Result playUntil(const Condition& condition, double seconds = 120);
  [[nodiscard]] Result playToTheEnd(double seconds = 120);
  // Waits until the button with that text can be reached, and taps it.
  [[nodiscard]] Result press(std::string_view key);
  // Touches what this finds. Returns false when it is gone before the finger is lifted, and nothing is pressed: a message
  // about a lost connection may have opened there.
  [[nodiscard]] bool tryToTouch(const std::function<std::optional<Vec2>()>& find);
  // Taps the toast of a completed achievement, which leads to the tasks.
  [[nodiscard]] Result tapToast();

  static bool shows(std::string_view key);
  static bool asksForConsent() { return shows("mandatory_gdpr_consent_title"); }
  static bool asksToRetry() { return shows("server_generic_error_desc"); }

  static TessarinStateMachine& machine();  // Throws an error between two sessions.
  static const SessionServices& services() { return machine().GetServices(); }
  template <class T>
  static bool isIn() {
    return player::RunningGame::machine() && machine().IsInState<T>();
  }
  template <class T>
  static void enter() {  // Replaces all current states.
    machine().Stop();
    machine().Init<T>();
    machine().ProcessStateTransitions();
  }
  static Task<> forceReboot();
  static std::string userId();
  // Call it after a launch or another complete answer of the backend; see support/SameAccount.h.
  void expectWhatTheBackendKnows();

  // Without a network the device reports that it is offline, and each connection ends at once. Replaces the
  // function of intercept().
  void setOnline(bool online);

  // Completes a new player's first mission instead of starting it.
  bool skipsTheTutorialMission = true;
  player::Skill skill;  // The skill of the scripted player from the next launch on.
  // Also checks for errors in the game's own log channels, which are disabled by default.
  bool hearsEveryChannel = false;

  // Since the last launch.
  std::vector<std::string> enteredStates;  // For example "RootState".
  std::vector<std::string> pressed;        // The labels of the buttons that the scripted player has pressed.
  // Returns the requests to the game's server, except analytics, for example "GET /version".
  std::vector<std::string> requests() const;
  std::ptrdiff_t timesAsked(const std::string& request) const {
    return std::ranges::count(requests(), request);
  }
  std::ptrdiff_t timesEntered(const std::string& state) const {
    return std::ranges::count(enteredStates, state);
  }

  // Returns how many analytics requests of all launches contained the text.
  std::ptrdiff_t timesReported(std::string_view text) const;

  // How long it waits for each answer, in real time. Use a shorter time if answers get lost.
  std::chrono::milliseconds patience{20'000};

 private:
  Result runUntil(const Condition& condition, double seconds, bool playerActs);
  void followStates();
  void handleStateEntered(TessarinStateBase& state);

  std::optional<player::ScriptedPlayer> player_;  // Nullopt while the game isn't running.
  ScreenWatcher screenWatcher_;
  Ref<TessarinStateMachine> followed_;
  std::size_t requestsBeforeLaunch_ = 0;
};

}  // namespace Tessarin

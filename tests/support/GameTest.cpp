#include "support/GameTest.h"

#include <fmt/ranges.h>

#include "Core/RebootController.h"
#include "Data/Popups/ToastData.h"
#include "State/Loading/LoadingDoneState.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Mission/LaunchFTUEMissionState.h"
#include "State/TessarinStateBase.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/IdleState.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Toasts/IToastController.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/SecondTap.h"
#include "engine/core/TypeName.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/input/Input.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/Settings.h"
#include "player/Screen.h"
#include "support/AskedOperations.h"
#include "support/SameAccount.h"
#include "support/SoundNames.h"

namespace Tessarin {

using player::RunningGame;
using player::Screen;

// Marks the tutorial as completed on the device only. Its last sequence would otherwise lead the player away
// from the map.
static void finishTutorial(FTUEController& tutorial) {
  const bool isSaved = tutorial.IsSaveEnabled();
  tutorial.SetSaveEnabled(false);
  tutorial.ForceCompleteSequences(
      {"FTUE_Landing", tutorial.GetFTUEDatabase()->LastMainFTUESequence, "FTUE_Name"});
  tutorial.SetSaveEnabled(isSaved);
}

static backend::BackendSettings startAtNoon(backend::BackendSettings settings) {
  Clock::simulate({DateTime::utc(2026, 12, 29, 12), Clock::sinceBoot(), Clock::bootSession()});
  return settings;
}

GameTest::GameTest(backend::BackendSettings settings) : BackendServers(startAtNoon(std::move(settings))) {}

GameTest::~GameTest() { quit(); }

void GameTest::launch() {
  enteredStates.clear();
  pressed.clear();
  requestsBeforeLaunch_ = server.requests().size();
  player_.emplace(skill).onPress.add(this, [this](const std::string& label) { pressed.push_back(label); });

  Clock::simulate();
  RunningGame::launch();
  if (hearsEveryChannel)
    for (const Loggers::Channel& each : Loggers::GetAll()) {
      each->SetFilterLogType(LogType::Error);
      each->SetLogEnabled(true);
    }
  const auto settings = Resolver::GetInstance<Aldoran::ISettingsProvider<Aldoran::Vantor::Core::Settings>>();
  settings->Get()->GetActiveConfig()->SetEndPoints(server.url(""), documents.url(""));
}

void GameTest::quit() {
  if (!std::exchange(player_, std::nullopt)) return;
  EXPECT_EQ(eventsWithoutSound(Audio::calls), std::set<std::string>()) << "assets/sounds/ lacks them";
  EXPECT_EQ(unlistedRequests(server.requests()), std::set<std::string>())
      << "source/backend/README.md lacks them";
  const ClockReading clock{Clock::utcNow(), Clock::sinceBoot(), Clock::bootSession()};
  RunningGame::quit();
  Loop::reset();
  Clock::simulate(clock);  // Time doesn't go back to before what the game has lived through.
}

void GameTest::relaunch() {
  quit();
  launch();
}

void GameTest::kill() {
  const std::size_t linesBefore = log.lines.size();
  intercept([](const ServerRequest&) { return ServerAnswer{.cutAfter = 0}; });
  Files::failAfter(0, Files::Failure::Crash);
  quit();
  Files::failAfter(0, Files::Failure::None);
  intercept({});
  log.lines.resize(linesBefore);
}

GameTest::Result GameTest::waitUntil(const Condition& condition, double seconds) {
  return runUntil(condition, seconds, false);
}

void GameTest::wait(double seconds) {
  (void)waitUntil([] { return false; }, seconds);
}

void GameTest::passTime(double seconds) {
  // On the map a long absence would end in a new session.
  if (auto* idle = machine().GetState<IdleState>()) services().lifecycleDispatcher->Unregister(idle);
  Device::notify(DeviceNotice::Paused);
  frames();
  Clock::advance(Duration::fromSeconds(seconds));
  Device::notify(DeviceNotice::Resumed);
  wait(1);
}

GameTest::Result GameTest::playUntil(const Condition& condition, double seconds) {
  return runUntil(condition, seconds, true);
}

GameTest::Result GameTest::playToTheEnd(double seconds) {
  return playUntil(&RunningGame::hasReachedTheEnd, seconds);
}

bool GameTest::tryToTouch(const std::function<std::optional<Vec2>()>& find) {
  Input::touchDown(0, *find());
  RunningGame::fastFrame(patience);
  const bool isStillThere = Pointers::enabled() && find();
  Input::touchUp(0);
  RunningGame::fastFrame(patience);
  return isStillThere;
}

GameTest::Result GameTest::press(std::string_view key) {
  const auto findButton = [&] { return Screen::findButton(Screen::wording(key)); };
  for (;;) {
    // A popup shows its buttons for a frame before its animation begins to block the input.
    int frames = 0;
    Result reachable = waitUntil([&] {
      const auto button = findButton();
      const bool counts = !Screen::texts().empty() && Pointers::enabled() && button && !isSecondTap(*button);
      frames = counts ? frames + 1 : 0;
      return frames > 2;
    });
    if (!reachable) return reachable << "; no button " << key;
    if (tryToTouch(findButton)) return reachable;
  }
}

GameTest::Result GameTest::tapToast() {
  const char* title = "Achievement_Creatures_title";
  services().toastController->AddToastToQueue(std::make_shared<ToastData>(ToastData{.TitleLocKey = title}));
  return press(title);
}

bool GameTest::shows(std::string_view key) {
  return !Screen::texts().empty() && Screen::shows(Screen::wording(key));
}

TessarinStateMachine& GameTest::machine() { return *Ref(RunningGame::machine()); }

Task<> GameTest::forceReboot() { return services().rebootController->ForceRebootAsync(); }

std::string GameTest::userId() { return services().vantorLoginHelper->GetVantorUserId(); }

void GameTest::expectWhatTheBackendKnows() {
  backend.withPlayer(userId(), [](const backend::game::Player& account) {
    expectSameAccount(*services().userDataController, account);
  });
}

void GameTest::setOnline(bool online) {
  using Network = decltype(DeviceFacts::network);
  Device::facts().network = online ? Network::Local : Network::None;
  intercept(online ? Interceptor() : [](const ServerRequest&) { return ServerAnswer{.cutAfter = 0}; });
}

std::vector<std::string> GameTest::requests() const {
  std::vector<std::string> names;
  const std::vector<ServerRequest> all = server.requests();
  for (const ServerRequest& request : std::span(all).subspan(requestsBeforeLaunch_))
    if (!request.path.starts_with("/gameDataAnalytics")) names.push_back(request.method + " " + request.path);
  return names;
}

std::ptrdiff_t GameTest::timesReported(std::string_view text) const {
  return std::ranges::count_if(server.requests(), [&](const ServerRequest& request) {
    return request.path.starts_with("/gameDataAnalytics") && request.body.find(text) != std::string::npos;
  });
}

GameTest::Result GameTest::runUntil(const Condition& condition, double seconds, bool playerActs) {
  const double end = Loop::exactRealTime() + seconds;
  for (followStates(); !condition(); followStates()) {
    if (Loop::exactRealTime() >= end)
      return testing::AssertionFailure()
             << fmt::format("the game stands in [{}] and shows {}",
                            followed_ ? followed_->GetStateStackAsString() : "", Screen::texts());
    playerActs ? player_->act() : player_->rest();
    RunningGame::fastFrame(patience);
    screenWatcher_.afterFrame();
  }
  return testing::AssertionSuccess();
}

void GameTest::followStates() {
  if (followed_ == RunningGame::machine()) return;
  followed_ = RunningGame::machine();
  if (!followed_) return;
  followed_->OnStateEnter.add(this, &GameTest::handleStateEntered);
}

void GameTest::handleStateEntered(TessarinStateBase& state) {
  enteredStates.push_back(shortTypeName(typeid(state)));
  if (!skipsTheTutorialMission) return;
  if (dynamic_cast<LoadingDoneState*>(&state) && !followed_->IsAnonymousMode())
    finishTutorial(*services().ftueController);
  if (!dynamic_cast<LaunchFTUEMissionState*>(&state)) return;
  services().ftueController->ForceStopAllSequences();
  followed_->SetTargetContext(ContextType::AnonymousModeEnd);
}

}  // namespace Tessarin

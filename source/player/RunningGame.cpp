#include "player/RunningGame.h"

#include <thread>

#include "Application/TessarinSession.h"
#include "State/TessarinStateMachine.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Logging/TessarinLogger.h"
#include "engine/assets/AssetSystem.h"
#include "engine/device/Device.h"
#include "engine/frame/Static.h"
#include "engine/http/HttpRequest.h"
#include "framework/Application/BaseApplication.h"
#include "framework/Logger/LogHandler.h"

namespace player {

using namespace Tessarin;
using Aldoran::Application::BaseApplication;

static Static<bool> isStartSceneMissing;

static Task<> openStartScene(std::string key) {
  const auto scene = AssetSystem::loadScene(std::move(key), LoadMode::Single);
  co_await scene.ended();
  *isStartSceneMissing = scene.status() == OperationStatus::Failed;
  if (*isStartSceneMissing) throw NotFoundError(scene.error());
}

void RunningGame::launch(const std::string& scene) {
  Loop::startUp();
  // Errors in the game's frames would only reach its own log channel, which is switched off.
  if (const auto lifecycle = BaseApplication::GetLifecycle())
    lifecycle->SetLogger(
        std::make_shared<TessarinLogger>("Game", std::make_shared<Aldoran::Logger::LogHandler>()));
  forget(openStartScene(scene));
}

void RunningGame::quit() {
  Device::notify(DeviceNotice::Quit);
  Loop::frame(0);
  Loop::shutDown();
}

// Returns by what the length of the next frame is multiplied: between 0.3 and 4, and 1 on average.
static double unevenLength(Random& random) { return 0.3 + 3.7 * std::pow(random.fraction(), 4.3); }

bool RunningGame::fastFrame(std::chrono::milliseconds patience) {
  const bool answered = HttpRequest::waitForAnswers(patience);
  if (!answered) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // this may take long: don't spin
  Loop::frame((unevenFrames ? unevenLength(*unevenFrames) : 1) / std::max(1, Loop::targetFrameRate));
  return answered;
}

TessarinStateMachine* RunningGame::machine() {
  const auto session = std::dynamic_pointer_cast<TessarinSession>(BaseApplication::GetSession());
  return session ? session->GetStateMachine() : nullptr;
}

bool RunningGame::hasFailedToStart() {
  const bool hasNotBooted = BaseApplication::GetState() == Aldoran::Application::ApplicationState::None;
  return hasNotBooted || *isStartSceneMissing || BaseApplication::HasFailedToLoad();
}

bool RunningGame::hasReachedTheEnd() {
  const TessarinStateMachine* states = machine();
  const auto* selection = states ? states->GetState<MissionSelectionState>() : nullptr;
  return selection && selection->IsOpeningComplete();
}

}  // namespace player

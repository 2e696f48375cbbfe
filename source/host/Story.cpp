#include "host/Story.h"

#include <limits>

#include "Application/TessarinSession.h"
#include "Utilities/Loggers.h"
#include "Utilities/TessarinLogger.h"
#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"
#include "framework/Application/BaseApplication.h"
#include "framework/Boot/BootMethod.h"
#include "framework/HSM/StateMachine.h"
#include "framework/Logger/LogHandler.h"

namespace {

using namespace Aldoran;
using namespace Aldoran::Application;
using namespace Tessarin;

struct Moment {
  ApplicationState application = ApplicationState::None;
  ApplicationSessionState session = ApplicationSessionState::None;
  std::string states;  // "RootState / BootState"
};

Moment present() {
  Moment now{.application = BaseApplication::GetState()};
  if (const auto session = std::dynamic_pointer_cast<TessarinSession>(BaseApplication::GetSession())) {
    now.session = session->GetState();
    if (const StateMachine* machine = session->GetStateMachine())
      now.states = replaceAll(machine->GetStateStackAsString(), "Tessarin::", "");
  }
  return now;
}

}  // namespace

void Story::tellOfPreBoot() {
  logInfo("Boot: services and log channels are ready");
  if (!switchesChannelsOn) return;
  for (const auto& channel : Loggers::GetAll()) Loggers::SetLoggerEnabled(*channel, true);
}

void Story::tellOfBoot() {
  logInfo("Boot: the application loads");
  // Errors in the game's frames would only reach its own log channel.
  BaseApplication::GetLifecycle()->SetLogger(
      std::make_shared<TessarinLogger>("Game", std::make_shared<Aldoran::Logger::LogHandler>()));
}

void Story::tellOfFrame() {
  static Moment told;
  const Moment now = present();
  if (now.application != told.application && now.application == ApplicationState::Rebooting)
    logInfo("The game reboots");
  if (now.session != told.session && now.session == ApplicationSessionState::Loaded)
    logInfo("The session is loaded");
  if (now.states != told.states && !now.states.empty()) logInfo("States: " + now.states);
  told = now;
}

bool Story::hasReachedTheEnd() { return !present().states.empty(); }

const LoopHook Story::frames(LoopPlace::EndOfFrame, &Story::tellOfFrame);
template struct reflect::Function<&Story::tellOfPreBoot,
                                  BootMethod{BootStep::PreBoot, std::numeric_limits<int>::max()}>;
template struct reflect::Function<&Story::tellOfBoot,
                                  BootMethod{BootStep::Boot, std::numeric_limits<int>::max()}>;

#include "host/Story.h"

#include <fmt/ranges.h>

#include <limits>

#include "State/TessarinStateBase.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/core/TypeName.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Scenes.h"
#include "framework/Boot/BootMethod.h"
#include "framework/UI/View.h"
#include "player/RunningGame.h"
#include "player/Screen.h"

using namespace Aldoran;
using namespace Aldoran::Application;
using namespace Tessarin;

void Story::tellOfPreBoot() {
  logInfo("The game boots");
  if (!switchesChannelsOn) return;
  for (const auto& channel : Loggers::GetAll()) Loggers::SetLoggerEnabled(*channel, true);
}

void Story::follow() {
  followSession();
  followScreens();
}

void Story::followSession() {
  const ApplicationState now = BaseApplication::GetState();
  if (std::exchange(application_, now) != now && now == ApplicationState::Rebooting)
    logInfo("The game reboots");

  TessarinStateMachine* machine = player::RunningGame::machine();
  if (!machine || machine_ == machine) return;
  logInfo("A session begins");
  machine_ = machine;
  machine->OnStateEnter.add(this, &Story::tellOfState);
}

void Story::tellOfState(TessarinStateBase& state) {
  const std::string indent(2 * machine_->GetStateStack().size(), ' ');
  logInfo(indent + shortTypeName(typeid(state)));
}

void Story::followScreens() {
  std::vector<std::string> screens;
  for (const UI::View* view : Scenes::findAll<UI::View>()) {
    if (view->GetState() != UI::ViewState::Opened) continue;
    const auto texts = player::Screen::textsOf(view->object());
    screens.push_back(shortTypeName(typeid(*view)));
    if (!texts.empty()) screens.back() += fmt::format(": {}", fmt::join(texts, " | "));
    if (std::ranges::count(screens_, screens.back()) == 0) logInfo("On the screen: " + screens.back());
  }
  screens_ = std::move(screens);
}

template struct reflect::Function<&Story::tellOfPreBoot,
                                  BootMethod{BootStep::PreBoot, std::numeric_limits<int>::max()}>;

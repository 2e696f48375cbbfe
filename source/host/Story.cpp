#include "host/Story.h"

#include <fmt/ranges.h>

#include <limits>

#include "State/Login/VantorLoginHelper.h"
#include "State/TessarinStateBase.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/core/TypeName.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/Url.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Scenes.h"
#include "framework/Boot/BootMethod.h"
#include "framework/UI/View.h"
#include "player/RunningGame.h"
#include "player/Screen.h"

using namespace Aldoran;
using namespace Aldoran::Application;
using namespace Tessarin;

// Logs the address without its query, which may contain the key to an account.
static void tellOfRequest(const HttpRequest& request) {
  std::string outcome = std::to_string(request.status());
  if (request.result() == HttpResult::InProgress) outcome = "given up";
  if (request.result() == HttpResult::ConnectionError || request.result() == HttpResult::DataError)
    outcome = "no whole answer: " + request.error();
  logInfo(fmt::format("{} {} {}", request.method, urlPath(request.url), outcome));
}

Story::Story() {
  if (switchesChannelsOn) HttpRequest::onAnyEnded.add(this, &tellOfRequest);
}

void Story::tellOfPreBoot() {
  logInfo("The game boots");
  if (!switchesChannelsOn) return;
  for (const auto& channel : Loggers::GetAll()) channel->SetLogEnabled(true);
}

void Story::follow() {
  followSession();
  newViews_.clear();
  if (glances_.isDue()) followScreens();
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
  followLogin();
}

void Story::followLogin() {
  auto& login = machine_->GetServices().vantorLoginHelper->GetVantorLogin();
  if (std::exchange(login_, &login) == &login) return;  // It outlives a reboot.
  login.OnLoggingIn.add(this, [this](const Text&) {
    knownAccounts_.clear();
    for (const auto& [userId, account] : login_->GetLoginData().Accounts) knownAccounts_.push_back(userId);
  });
  login.OnLoggedIn.add(this, &Story::tellOfLogin);
}

void Story::tellOfLogin(const Text& userId) {
  const Text provider = login_->GetProviderKey();
  const bool isGuest = provider == VantorLoginHelper::kGuestProviderKey;
  const char* age = isGuest ? "a new account" : "an account that is new on this device";
  if (std::ranges::count(knownAccounts_, userId) > 0) age = "an account that this device knows";
  logInfo(
      fmt::format("The {} {} logs in to {}", isGuest ? "guest" : provider + " player", userId.view(), age));
}

void Story::tellOfState(TessarinStateBase& state) {
  const std::string indent(2 * machine_->GetStateStack().size(), ' ');
  logInfo(indent + shortTypeName(typeid(state)));
}

void Story::followScreens() {
  std::vector<std::string> screens;
  const std::vector<std::string> viewsBefore = std::exchange(views_, {});
  for (const UI::View* view : Scenes::findAll<UI::View>()) {
    if (view->GetState() != UI::ViewState::Opened) continue;
    const auto texts = player::Screen::textsOf(view->object());
    const std::string& name = views_.emplace_back(shortTypeName(typeid(*view)));
    if (std::ranges::count(viewsBefore, name) == 0) newViews_.push_back(name);
    screens.push_back(name);
    if (!texts.empty()) screens.back() += fmt::format(": {}", fmt::join(texts, " | "));
    if (std::ranges::count(screens_, screens.back()) == 0) logInfo("On the screen: " + screens.back());
  }
  screens_ = std::move(screens);
}

template struct reflect::Function<&Story::tellOfPreBoot,
                                  BootMethod{BootStep::PreBoot, std::numeric_limits<int>::max()}>;

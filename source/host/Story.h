#pragma once
#include "framework/Application/BaseApplication.h"
#include "player/Glances.h"

namespace Aldoran::Vantor::Login {
class VantorLogin;
}

namespace Tessarin {
class TessarinStateBase;
class TessarinStateMachine;
}  // namespace Tessarin

// Logs the course of the game, with a line for each event: states by their depth, and screens with their
// texts. The game's own log channels are switched off.
class Story : public engine::Tracked {
 public:
  // Whether all log channels are switched on, with a line for each request.
  static inline bool switchesChannelsOn = false;

  Story();
  void follow();  // Call it after each frame.
  // The class names of the views that have opened in that frame.
  const std::vector<std::string>& newViews() const { return newViews_; }

 private:
  static void tellOfPreBoot();
  void followSession();
  void followScreens();
  void followLogin();
  void tellOfLogin(const engine::Text& userId);
  void tellOfState(Tessarin::TessarinStateBase& state);

  Aldoran::Application::ApplicationState application_{};
  engine::Ref<Tessarin::TessarinStateMachine> machine_;
  player::Glances glances_;
  std::vector<std::string> screens_;
  std::vector<std::string> views_, newViews_;
  engine::Ref<Aldoran::Vantor::Login::VantorLogin> login_;
  std::vector<engine::Text> knownAccounts_;  // The accounts that were on the device before the present login.
};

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

// Tells how the game goes, with a line in the log for each thing that happens: states by their depth, screens with
// their texts. The game's own log channels are switched off.
class Story : public engine::Tracked {
 public:
  static inline bool switchesChannelsOn = false;  // All of them, and a line for each request.

  Story();
  void follow();  // after each frame
  // The views that have come up in that frame, by their classes.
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
  std::vector<engine::Text> knownAccounts_;  // Those that the device had before the present login.
};

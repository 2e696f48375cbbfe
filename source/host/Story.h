#pragma once
#include "framework/Application/BaseApplication.h"

namespace Tessarin {
class TessarinStateBase;
class TessarinStateMachine;
}  // namespace Tessarin

// Tells how the game goes, with a line in the log for each thing that happens: states by their depth, screens with
// their texts. The game's own log channels are switched off.
class Story : public engine::Tracked {
 public:
  static inline bool switchesChannelsOn = false;  // all of them, as soon as they are there

  void follow();  // after each frame

 private:
  static void tellOfPreBoot();
  void followSession();
  void followScreens();
  void tellOfState(Tessarin::TessarinStateBase& state);

  Aldoran::Application::ApplicationState application_{};
  engine::Ref<Tessarin::TessarinStateMachine> machine_;
  std::vector<std::string> screens_;
};

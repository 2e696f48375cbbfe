#pragma once

namespace Tessarin {

class BaseUISubsystem;
class IFTUEController;
class TessarinPersistentUISubsystem;
class TessarinSessionUISubsystem;

// Offers a press of the device's back key to the visible views until one handles it: first to the persistent
// views, then to those of the session, always from the top layer down.
class BackButtonController {
 public:
  BackButtonController(std::shared_ptr<TessarinPersistentUISubsystem> persistentUI,
                       std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                       Ref<IFTUEController> ftueController);

  void Update();  // Call it in every frame, after the state machine's update.

 private:
  std::shared_ptr<BaseUISubsystem> _persistentUI, _sessionUI;
  Ref<IFTUEController> _ftueController;  // Null in a session without a tutorial.
};

}  // namespace Tessarin

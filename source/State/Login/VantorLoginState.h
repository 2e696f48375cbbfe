#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Decides whether the session is played with an account, and logs the player in. A new player stays
// anonymous, and nothing is sent. He comes here again after the tutorial mission.
class VantorLoginState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  Task<bool> LoginAsync();
  Task<bool> AnnounceContentVersionAsync();
  Task<> StartServicesAsync(std::string userId);

  bool _loggedIn = false;
};

}  // namespace Tessarin

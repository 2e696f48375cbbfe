#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

class BaseUISubsystem;

// Covers the screens while the game waits for something outside. Neither touches nor the back key get past it.
// Several may wait at once, so it is shown only through a WaitingScreen.
class WaitingView final : public TessarinView {
 public:
  bool BackRequested(bool) override { return true; }

 private:
  friend class WaitingScreen;
  int _users = 0;
};

// The WaitingView is open while at least one of these exists. It does nothing while the view is not loaded.
//
//   const WaitingScreen waiting(*services.sessionUI);
//   co_await store.PurchaseAsync(offerId);
class [[nodiscard]] WaitingScreen {
 public:
  explicit WaitingScreen(BaseUISubsystem& ui);
  WaitingScreen(const WaitingScreen&) = delete;
  WaitingScreen& operator=(const WaitingScreen&) = delete;
  ~WaitingScreen();

 private:
  Ref<BaseUISubsystem> _ui;
  Ref<WaitingView> _view;
};

}  // namespace Tessarin

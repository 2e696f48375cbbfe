#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

class BaseUISubsystem;

// Covers the screens while the game waits for something, such as a purchase. It blocks touches and the back
// key. Show it only with a WaitingScreen, as several operations may wait at once.
class WaitingView final : public TessarinView {
 public:
  bool BackRequested(bool) override { return true; }

 private:
  friend class WaitingScreen;
  int _users = 0;
};

// Keeps the WaitingView open as long as it exists. Does nothing while that view is not loaded.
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

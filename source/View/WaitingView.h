#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// Covers the screens while the game waits for something outside. Neither touches nor the back key get past it.
class WaitingView final : public TessarinView {
 public:
  bool BackRequested(bool) override { return true; }
};

}  // namespace Tessarin

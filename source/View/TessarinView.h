#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// Base of the game's screens and popups: animations, sounds and the back key.
class TessarinView : public Aldoran::UI::View {
 public:
  virtual bool BackRequested(bool isFTUECurrentlyPlaying);  // true: it was handled
  bool RequestBack();
  Event<bool()> OnBackRequested;
  bool CanRequestBackAction = true;  // true again at every opening

 protected:
  bool IsCurrentlyBlockingInput() const;
};

}  // namespace Tessarin

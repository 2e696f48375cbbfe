#pragma once
#include "View/TessarinView.h"
#include "engine/canvas/Button.h"

namespace Tessarin {

struct TrackingConsentViewFields {
  Ref<Button> _continueButton;
};

// Explains why the platform will ask for permission to track the player. Its owner closes it.
class TrackingConsentView final : public TessarinView, TrackingConsentViewFields {
 public:
  Event<> OnContinue;

  Button& GetContinueButton() const { return *_continueButton; }

 protected:
  void OnEndOpening() override;
};

}  // namespace Tessarin

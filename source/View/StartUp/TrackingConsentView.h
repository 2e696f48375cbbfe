#pragma once
#include "View/TessarinView.h"
#include "engine/canvas/Button.h"

namespace Tessarin {

struct TrackingConsentViewFields {
  Ref<Button> _continueButton;
};

// Explains the question about tracking that the platform is going to ask. Who opens it closes it.
class TrackingConsentView final : public TessarinView, TrackingConsentViewFields {
 public:
  Event<> OnContinue;

  Button& GetContinueButton() const { return *_continueButton; }

 protected:
  void OnEndOpening() override;
};

}  // namespace Tessarin

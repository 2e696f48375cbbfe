#pragma once
#include "View/StartUp/ConsentView.h"

namespace Tessarin {

class EULAWidget;

struct MandatoryConsentViewFields {
  Ref<Button> _privacyPolicyButton;
  Ref<Button> _termsAndConditionsButton;
  Ref<EULAWidget> _eulaWidget;
};

// Asks for the consent without which nobody plays with an account, and lets the player read what it is about.
class MandatoryConsentView final : public ConsentView, MandatoryConsentViewFields {
 public:
  void OpenURL(const std::string& url) const;  // Does nothing while the consent is being recorded.

  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // The back key only closes the licence.

 protected:
  void onStart() override;
  void OnStartOpening() override;

 private:
  void HandlePrivacyPolicyClicked();
  void HandleTermsAndConditionsClicked();
};

}  // namespace Tessarin

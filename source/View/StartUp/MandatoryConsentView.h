#pragma once
#include "View/StartUp/ConsentView.h"

namespace Tessarin {

class EULAWidget;

struct MandatoryConsentViewFields {
  Ref<Button> _privacyPolicyButton;
  Ref<Button> _termsAndConditionsButton;
  Ref<EULAWidget> _eulaWidget;
};

// Asks for the consent that is needed to play with an account. The player can read the texts first.
class MandatoryConsentView final : public ConsentView, MandatoryConsentViewFields {
 public:
  void OpenURL(const std::string& url) const;  // Does nothing while the consent is being sent.

  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // The back key only closes the licence.

 protected:
  void onStart() override;
  void OnStartOpening() override;

 private:
  void HandlePrivacyPolicyClicked();
  void HandleTermsAndConditionsClicked();
};

}  // namespace Tessarin

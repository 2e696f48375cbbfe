#pragma once
#include "framework/UserExperience/UI/UXInterfaceElement.h"

namespace engine {
class Button;
}

namespace Tessarin {

class UXIdSubstringProvider;

struct TessarinUXInterfaceElementFields {
  Ref<Button> _button;  // By default the one on its own object, if there is any.
  // Fills "{0}" in the id. By default the nearest one on its object or above it.
  Ref<UXIdSubstringProvider> _idSubstringProvider;
};

// What guided sequences can point at and wait for. Pieces of the kit have one, which needs only a name:
//
//   "/Buy": {"use": "ui/kit/Button", "$key": "btn_buy", "$ux": "BuyButton"}
//   "/Level": {"use": "ui/kit/Button", "$ux": "LevelUp_{0}"}      in an entry of a list
//
// Anything else on a screen gets the component: "TessarinUXInterfaceElement": {"_id": "OfferPanel"}
class TessarinUXInterfaceElement : public Aldoran::UserExperience::UXInterfaceElement,
                                   TessarinUXInterfaceElementFields {
 public:
  Event<TessarinUXInterfaceElement&> OnClicked;  // Raised when its button is clicked.

 protected:
  void DoStart() override;

 private:
  void HandleButtonClicked() { OnClicked(*this); }
  void HandleUXIdSubstringUpdated(const Text& idSubstring);
  void HandleUXIdSubstringCleared() { SetId(""); }

  Text _idBaseString;  // The id as it was authored.
  Text _lastId;        // Stays when the substring is cleared.
};

}  // namespace Tessarin

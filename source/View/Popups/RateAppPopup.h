#pragma once
#include "View/Popups/Popup.h"
#include "engine/reflection/List.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct RateAppPopupData;

struct NegativeFeedbackStar {
  Ref<engine::Button> Button;
  Ref<SceneObject> Star;  // Active while the star is lit.
};

struct RateAppPopupFields {
  Ref<Button> _positiveButton;
  Ref<Button> _negativeButton;
  Ref<Button> _closeButton;
  Ref<SceneObject> _negativeFeedbackPopup;  // A panel inside this popup.
  Ref<Button> _negativeFeedbackPopupWriteToUsButton;
  Ref<Button> _negativeFeedbackPopupCloseButton;
  List<NegativeFeedbackStar> _negativeFeedbackPopupStars;
};

// Asks whether the player likes the game, and passes the answer to its RateAppPopupData. A player who doesn't
// like it is asked for a rating in stars, and can write to us; the popup stays open for that.
class RateAppPopup final : public Popup, RateAppPopupFields {
 public:
  using Parameters = std::shared_ptr<RateAppPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void HandlePositiveClicked();
  void HandleNegativeClicked();
  void HandleCloseClicked();

  void ShowNegativeFeedback();
  void HideNegativeFeedback();
  void SelectStars(std::int32_t count);
  void LightStars(std::int32_t count);
  void HandleWriteToUsClicked();

  std::shared_ptr<RateAppPopupData> _data;
  std::int32_t _negativeFeedbackStarCount = 0;
};

}  // namespace Tessarin

/*
 * Turns the clicks on the rating prompt into calls on its RateAppPopupData. The positive and close
 * buttons report to the data and request the closing, while the negative button opens an inner
 * panel with stars. There a click on a star stores the count and enables the write-to-us button,
 * which hands that count to the data and leaves the popup open.
 */
#include "View/Popups/RateAppPopup.h"

#include "Core/Analytics/GameEvents.h"
#include "Data/Popups/PlayerPopupData.h"
#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/UI/ViewController.h"

template struct reflect::Class<Tessarin::RateAppPopup, Tessarin::Popup, Tessarin::RateAppPopupFields>;

namespace Tessarin {

void RateAppPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _data = args.Read<Parameters>();
  Listen(_positiveButton->onClicked, &RateAppPopup::HandlePositiveClicked);
  Listen(_negativeButton->onClicked, &RateAppPopup::HandleNegativeClicked);
  Listen(_closeButton->onClicked, &RateAppPopup::HandleCloseClicked);

  std::int32_t count = 0;
  // The stars are numbered from 1 in list order: ++count runs once as each lambda is built, so the
  // third button passes 3.
  for (const NegativeFeedbackStar& star : _negativeFeedbackPopupStars)
    Listen(star.Button->onClicked, [this, stars = ++count] { SelectStars(stars); });
  Listen(_negativeFeedbackPopupWriteToUsButton->onClicked, &RateAppPopup::HandleWriteToUsClicked);
  Listen(_negativeFeedbackPopupCloseButton->onClicked, &RateAppPopup::HideNegativeFeedback);
  HideNegativeFeedback();
}

void RateAppPopup::HandlePositiveClicked() {
  _data->OnPositiveFeedbackRequested();
  RequestClose();
}

void RateAppPopup::HandleCloseClicked() {
  _data->OnCloseRequested();
  RequestClose();
}

void RateAppPopup::HandleNegativeClicked() {
  ShowNegativeFeedback();
  if (auto* analytics = GetController()->GetAnalyticsDispatcher()) {
    analytics->LogEvent(RateAppResponseEvent(
        {RateAppResponseEvent::Source::PrePromptSource, RateAppResponseEvent::Response::Negative}));
  }
}

void RateAppPopup::ShowNegativeFeedback() {
  // Forgets the choice of an earlier visit. The button stays disabled until SelectStars runs, so
  // the count it sends is at least 1.
  _negativeFeedbackStarCount = 0;
  LightStars(0);
  _negativeFeedbackPopupWriteToUsButton->setInteractable(false);
  _negativeFeedbackPopup->setActive(true);
}

void RateAppPopup::HideNegativeFeedback() { _negativeFeedbackPopup->setActive(false); }

void RateAppPopup::SelectStars(std::int32_t count) {
  _negativeFeedbackStarCount = count;
  LightStars(count);
  _negativeFeedbackPopupWriteToUsButton->setInteractable(true);
}

void RateAppPopup::LightStars(std::int32_t count) {
  std::int32_t number = 0;
  // With a count of 3, stars 1 to 3 are lit and the later ones go dark; 0 darkens them all.
  for (const NegativeFeedbackStar& star : _negativeFeedbackPopupStars)
    star.Star->setActive(++number <= count);
}

void RateAppPopup::HandleWriteToUsClicked() {
  HideNegativeFeedback();
  _data->OnWriteToUsRequested(_negativeFeedbackStarCount);
}

}  // namespace Tessarin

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
  _positiveButton->onClicked.add(this, &RateAppPopup::HandlePositiveClicked);
  _negativeButton->onClicked.add(this, &RateAppPopup::HandleNegativeClicked);
  _closeButton->onClicked.add(this, &RateAppPopup::HandleCloseClicked);
  HideNegativeFeedback();
}

void RateAppPopup::OnStartClosing() {
  Popup::OnStartClosing();
  _positiveButton->onClicked.remove(this);
  _negativeButton->onClicked.remove(this);
  _closeButton->onClicked.remove(this);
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
  _negativeFeedbackStarCount = 0;
  for (const NegativeFeedbackStar& star : _negativeFeedbackPopupStars)
    star.Button->onClicked.add(this, [this, count = ++_negativeFeedbackStarCount] { SelectStars(count); });
  LightStars(0);
  _negativeFeedbackPopupWriteToUsButton->setInteractable(false);
  _negativeFeedbackPopupWriteToUsButton->onClicked.add(this, &RateAppPopup::HandleWriteToUsClicked);
  _negativeFeedbackPopupCloseButton->onClicked.add(this, &RateAppPopup::HideNegativeFeedback);
  _negativeFeedbackPopup->setActive(true);
}

void RateAppPopup::HideNegativeFeedback() {
  _negativeFeedbackPopup->setActive(false);
  for (const NegativeFeedbackStar& star : _negativeFeedbackPopupStars) star.Button->removeAllListeners();
  _negativeFeedbackPopupWriteToUsButton->onClicked.remove(this);
  _negativeFeedbackPopupCloseButton->onClicked.remove(this);
}

void RateAppPopup::SelectStars(std::int32_t count) {
  _negativeFeedbackStarCount = count;
  LightStars(count);
  _negativeFeedbackPopupWriteToUsButton->setInteractable(true);
}

void RateAppPopup::LightStars(std::int32_t count) {
  std::int32_t number = 0;
  for (const NegativeFeedbackStar& star : _negativeFeedbackPopupStars)
    star.Star->setActive(++number <= count);
}

void RateAppPopup::HandleWriteToUsClicked() {
  HideNegativeFeedback();
  _data->OnWriteToUsRequested(_negativeFeedbackStarCount);
}

}  // namespace Tessarin

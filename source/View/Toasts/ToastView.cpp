/*
 * Fills the banner with a toast's texts, icon and progress, and runs it from opening to closing.
 * UpdateData() stores the toast; OnEndOpening() fills the bar, accepts taps and starts the timer.
 * Timer and tap both end in RequestClose(), which only raises an event: the listener closes the
 * view, and OnEndClosing() reports back through OnClosingEnded.
 */
#include "View/Toasts/ToastView.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ToastView, Tessarin::TessarinView, Tessarin::ToastViewFields>;

namespace Tessarin {

void ToastView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  _data = args.Get<Parameters>(0);
  // Without a toast the labels keep their former texts, and ShouldDisplayProgress() returns false.
  if (!_data) return;
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _titleText->setText(texts.GetText(_data->TitleLocKey));
  _descriptionText->setText(texts.GetText(_data->DescriptionLocKey, ToFormat(_data->DescriptionLocParams)));
  ShowProgress();
  ShowIcon();
}

bool ToastView::ShouldDisplayProgress() const {
  return _data && _data->Progress && _data->Progress->Total > 0;
}

void ToastView::ShowProgress() {
  _progressBarWidget->object().setActive(ShouldDisplayProgress());
  if (!ShouldDisplayProgress()) return _progressText->setText("");
  const auto [amount, total] = *_data->Progress;
  // The bar stays empty until OnEndOpening() fills it, when the banner has finished opening.
  EmptyProgressBar();
  _progressText->setText(
      GetLocalizationProvider()->GetText("genericProgressBar_GoalFraction_desc", {amount, total}));
  // 5 of 5 plays the filled sound, 3 of 5 the fill sound.
  AudioController::PostEvent(amount == total ? _progressBarFilledSoundEvent : _progressBarFillSoundEvent,
                             &object());
}

void ToastView::ShowIcon() {
  const bool hasIcon = static_cast<bool>(_data->SpriteKey);
  _iconImage->object().setActive(hasIcon);
  if (hasIcon) _iconImage->setSprite(GetSessionSpritesContainer()->GetSprite(_data->SpriteKey));
}

void ToastView::EmptyProgressBar() {
  _progressBarWidget->Setup(_config->ProgressBarAnimationSpeed, /*isLooping=*/false);
  _progressBarWidget->Initialize(/*shouldStartEmpty=*/true);
}

void ToastView::OnStartOpening() {
  TessarinView::OnStartOpening();
  EmptyProgressBar();
  // ToastPlace looks for buttons below the banner meanwhile, and would otherwise find the banner's
  // own.
  _touchableGroup->blocksTouches = false;
}

void ToastView::OnEndOpening() {
  TessarinView::OnEndOpening();
  if (ShouldDisplayProgress())
    _progressBarWidget->UpdateProgressBarFill(_data->Progress->Amount, _data->Progress->Total, 0);
  _touchableGroup->blocksTouches = true;
  _backgroundButton->onClicked.add(this, &ToastView::HandleTapped);
  _automaticClose = startRoutine(CloseAutomatically());
}

Steps ToastView::CloseAutomatically() {
  co_yield seconds(_config->DisplayTimeInSeconds);
  RequestClose();
}

void ToastView::HandleTapped() {
  // Otherwise the timer could request a second close.
  stopRoutine(_automaticClose);
  // Must come before RequestClose(): a view without a closing animation closes within that call,
  // and the controller then stops listening to OnRequestedGoTo.
  if (const auto destination = _data ? _data->GetGoToData() : std::nullopt) OnRequestedGoTo(*destination);
  RequestClose();
}

void ToastView::OnEndClosing() {
  TessarinView::OnEndClosing();
  _backgroundButton->onClicked.remove(this);
  // Comes last, since the controller may open the next toast within this call.
  OnClosingEnded(*this);
}

}  // namespace Tessarin

/*
 * Shows a random tip on the first update after Setup, then another one when the delay has run out
 * or the box is clicked. The click listener only sets a flag; onUpdate reads it, changes the tip
 * and restarts the delay. Setup must come before a tip is displayed, because the wording is looked
 * up through the provider that it stores.
 */
#include "View/Mission/LoadingMessageWidget.h"

#include "Utilities/Texts/LoadingMessagesData.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LoadingMessageWidget, engine::Component,
                               Tessarin::LoadingMessageWidgetFields>;

namespace Tessarin {

void LoadingMessageWidget::Setup(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  // Removes the listener of an earlier Setup, so that a second call doesn't leave two.
  Teardown();
  _loadingMessageBox->onClicked.add(this, [this] { _isClicked = true; });
  _icon->object().setActive(false);
  _timeElapsed = 0;
  _isClicked = true;  // The first frame shows a tip.
}

void LoadingMessageWidget::Teardown() { _loadingMessageBox->onClicked.remove(this); }

void LoadingMessageWidget::onUpdate() {
  if (_timeElapsed >= _updateDelay || _isClicked) {
    DisplayRandomMessage();
    _timeElapsed = 0;
    _isClicked = false;
  }
  // Added after the check, so the frame that shows a tip already counts towards that tip's delay.
  _timeElapsed += Loop::delta();
}

void LoadingMessageWidget::DisplayRandomMessage() { DisplayMessage(_loadingMessageData->GetRandomMessage()); }

void LoadingMessageWidget::DisplayMessage(const MessageData& message) {
  // A message without an icon hides the picture, which keeps its old sprite unseen.
  _icon->object().setActive(static_cast<bool>(message.Icon));
  if (message.Icon) _icon->setSprite(message.Icon);
  _loadingMessage->setText(FTUEDialogView::GetWording(message.Key, *_localizationProvider));
}

}  // namespace Tessarin

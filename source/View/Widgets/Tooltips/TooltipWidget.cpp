#include "View/Widgets/Tooltips/TooltipWidget.h"

#include "View/Rewards/RewardCollectionWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/SecondTap.h"

template struct reflect::Class<Tessarin::TooltipWidget, engine::Component, Tessarin::TooltipWidgetFields>;

namespace Tessarin {
namespace {

void ShowIfGiven(Label& label, const Text& text) {
  label.object().setActive(static_cast<bool>(text));
  if (text) label.setText(text);
}

void ShowIfGiven(Picture& image, const Ref<Sprite>& sprite) {
  image.object().setActive(static_cast<bool>(sprite));
  if (sprite) image.setSprite(sprite);
}

}  // namespace

void TooltipWidget::Initialize(const TooltipServices& services) {
  _rewardCollectionWidget->Initialize(services.localizationProvider, services.spritesContainer,
                                      services.vantorWallet, services.rewardController);
}

void TooltipWidget::Show(const TooltipContent& content) {
  StopListening();
  ShowIfGiven(*_descriptionText, content.Description);
  ShowIfGiven(*_titleText, content.Title);
  ShowIfGiven(*_iconImage, content.IconSprite);
  ShowIfGiven(*_iconBackgroundImage, content.IconBackgroundSprite);

  _button->object().setActive(content.UseButton);
  _buttonAction = content.ButtonAction;
  if (content.UseButton) {
    ShowIfGiven(*_buttonIconImage, content.ButtonIconSprite);
    _button->onClicked.add(this, &TooltipWidget::HandleButtonClicked);
  }
  _rewardCollectionWidget->object().setActive(content.Rewards.present());
  if (content.Rewards.present()) _rewardCollectionWidget->FillRewards(content.Rewards);

  _overlay->setActive(true);
  _overlayButton->onClicked.add(this, &TooltipWidget::HandleOverlayClicked);
  object().setActive(true);
  OnTooltipToggled(true);
}

void TooltipWidget::Hide() {
  _overlay->setActive(false);
  StopListening();
  _buttonAction = {};
  _rewardCollectionWidget->ClearRewards();
  object().setActive(false);
  OnTooltipToggled(false);
}

void TooltipWidget::StopListening() {
  _overlayButton->onClicked.remove(this);
  _button->onClicked.remove(this);
}

void TooltipWidget::HandleOverlayClicked() {
  Hide();
  forgetLastTap();  // The player saw all the while what he taps next.
}

void TooltipWidget::HandleButtonClicked() {
  if (const auto action = _buttonAction) action();  // A copy, because the action may show another tooltip.
  OnButtonClicked();
  Hide();
}

}  // namespace Tessarin

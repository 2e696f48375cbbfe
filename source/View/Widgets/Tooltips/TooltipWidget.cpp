#include "View/Widgets/Tooltips/TooltipWidget.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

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

void TooltipWidget::Initialize(const TooltipServices&) {
  // Open place: RewardCollectionWidget::Initialize on _rewardCollectionWidget, with these services.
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
  // Open place: RewardCollectionWidget::FillRewards with content.Rewards when they are given, all its switches off.

  _overlay->setActive(true);
  _overlayButton->onClicked.add(this, &TooltipWidget::Hide);
  object().setActive(true);
  OnTooltipToggled(true);
}

void TooltipWidget::Hide() {
  _overlay->setActive(false);
  StopListening();
  _buttonAction = {};
  // Open place: RewardCollectionWidget::ClearRewards.
  object().setActive(false);
  OnTooltipToggled(false);
}

void TooltipWidget::StopListening() {
  _overlayButton->onClicked.remove(this);
  _button->onClicked.remove(this);
}

void TooltipWidget::HandleButtonClicked() {
  if (const auto action = _buttonAction) action();  // A copy, because the action may show another tooltip.
  OnButtonClicked();
  Hide();
}

}  // namespace Tessarin

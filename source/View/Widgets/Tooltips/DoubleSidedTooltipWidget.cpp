#include "View/Widgets/Tooltips/DoubleSidedTooltipWidget.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"

template struct reflect::Class<Tessarin::DoubleSidedTooltipWidget, engine::Component,
                               Tessarin::DoubleSidedTooltipWidgetFields>;

namespace Tessarin {

void DoubleSidedTooltipWidget::onCreated() {
  for (const Ref<TooltipWidget>& side : {_rightTooltip, _leftTooltip}) {
    side->OnTooltipToggled.add(this, [this](bool isShown) { OnTooltipToggled(isShown); });
    side->OnButtonClicked.add(this, [this] { OnButtonClicked(); });
  }
}

void DoubleSidedTooltipWidget::Initialize(const TooltipServices& services) {
  _rightTooltip->Initialize(services);
  _leftTooltip->Initialize(services);
}

void DoubleSidedTooltipWidget::Show(const Rectangle& target, const TooltipContent& content) {
  if (!target.object().findAbove<Canvas>())
    return Loggers::UIViewController->LogError(
        "Tooltip", "The target has no parent canvas. The tooltip cannot be shown.");

  const auto pointOfTarget = [&](Vec2 fraction) { return target.toScreen(target.rect().pointAt(fraction)); };
  const float bubbleWidth = _rightRect->size().x * Ref(object().find<Canvas>())->scaleFactor();
  const bool fitsRight =
      pointOfTarget({1, 0}).x + bubbleWidth <= static_cast<float>(Device::facts().screenWidth);
  const Vec2 anchor = pointOfTarget({fitsRight ? 1.0f : 0.0f, 0.5f});

  Hide();
  TooltipWidget& side = fitsRight ? *_rightTooltip : *_leftTooltip;
  side.Show(content);
  side.transform().setPosition({anchor.x, anchor.y, transform().position().z});
}

void DoubleSidedTooltipWidget::Hide() {
  for (const Ref<TooltipWidget>& side : {_rightTooltip, _leftTooltip})
    if (side->object().activeSelf()) side->Hide();
}

bool DoubleSidedTooltipWidget::IsShowingBubble() const {
  return activeAndEnabled() && (_rightTooltip->object().active() || _leftTooltip->object().active());
}

}  // namespace Tessarin

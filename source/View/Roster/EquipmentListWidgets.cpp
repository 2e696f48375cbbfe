/*
 * Shows equipment in two ways: as a slot that switches between an empty and a filled look, and as
 * a scrolling list of names. A slot reports a click with the id it was given. A row reports its
 * index to the scroll handler, which passes it on, so the listener has to map it back to the item.
 */
#include "View/Roster/EquipmentListWidgets.h"

#include "View/Widgets/ButtonWithNotifier.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::EquipmentSlotWidget, engine::Component,
                               Tessarin::EquipmentSlotWidgetFields>;
template struct reflect::Class<Tessarin::EquipmentItemWidget, engine::Component,
                               Tessarin::EquipmentItemWidgetFields>;
template struct reflect::Class<Tessarin::EquipmentPoolingScrollHandler, Tessarin::UniformPoolingScroll>;
template struct engine::Callable<&Tessarin::EquipmentItemWidget::ButtonClicked>;

namespace Tessarin {

// ---- The slot

void EquipmentSlotWidget::Setup(const Ref<Sprite>& itemIcon, const Ref<Sprite>& typeIcon, Text equipmentId) {
  _equipmentId = std::move(equipmentId);
  _typeIconImage->setSprite(typeIcon);
  _equipmentIconImage->setSprite(itemIcon);
  SetIconAlpha(_ghostImageAlpha);
  _plusWidget->setActive(true);
  SetNotifier(false);
  // Drops the handler of an earlier Setup, so that a reused slot reports a click once.
  Teardown();
  _notifierButton->OnClick.add(this, [this] { OnEquipmentSlotSelected(*this, _equipmentId); });
}

void EquipmentSlotWidget::SetNotifier(bool shouldBeOn) { _notifierButton->SetNotifier(shouldBeOn); }

// Changes the look alone: the id and the click handler from Setup stay. Another Setup brings back
// the pale icon and the plus sign.
void EquipmentSlotWidget::FillSlot() {
  SetIconAlpha(_equippedImageAlpha);
  _plusWidget->setActive(false);
  SetNotifier(false);
}

void EquipmentSlotWidget::SetIconAlpha(float alpha) const {
  // Starts from the present colour so that the icon's tint survives and its alpha alone changes.
  Color color = _equipmentIconImage->color();
  color.a = alpha;
  _equipmentIconImage->setColor(color);
}

void EquipmentSlotWidget::Teardown() { _notifierButton->OnClick.remove(this); }

// ---- The list

void EquipmentItemWidget::Setup(Text itemName, int dataIndex) {
  _dataIndex = dataIndex;
  _itemNameText->setText(std::move(itemName));
}

void EquipmentPoolingScrollHandler::SetData(std::vector<Item> data) {
  // The scroll is emptied before the items are replaced, and the count is set last, because
  // UpdateShownItem indexes _data without a bounds check.
  EmptyScroll();
  _data = std::move(data);
  SetCount(static_cast<int>(_data.size()));
}

void EquipmentPoolingScrollHandler::UpdateShownItem(EquipmentItemWidget& item, int index) {
  // Rows are reused, so a handler left from an earlier showing is removed before the new one is
  // added.
  item.OnButtonClicked.remove(this);
  item.OnButtonClicked.add(this, [this](int clicked) { OnItemSelected(clicked); });
  item.Setup(_data[static_cast<std::size_t>(index)].second, index);
}

void EquipmentPoolingScrollHandler::UpdateHiddenItem(EquipmentItemWidget& item, int) {
  item.OnButtonClicked.remove(this);
}

}  // namespace Tessarin

#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

// Widgets for a screen with a list of equipment.
namespace Tessarin {

class ButtonWithNotifier;

struct EquipmentSlotWidgetFields {
  Ref<ButtonWithNotifier> _notifierButton;
  float _ghostImageAlpha = 0.5f, _equippedImageAlpha = 1;
  Ref<Picture> _equipmentIconImage, _typeIconImage;
  Ref<SceneObject> _plusWidget;
};

// A slot for a piece of equipment. While it is empty, it shows the piece pale under a plus sign.
class EquipmentSlotWidget final : public Component, EquipmentSlotWidgetFields {
 public:
  Event<EquipmentSlotWidget&, const Text&> OnEquipmentSlotSelected;  // Passes the piece's id.

  void Setup(const Ref<Sprite>& itemIcon, const Ref<Sprite>& typeIcon, Text equipmentId);
  void SetNotifier(bool shouldBeOn);
  void FillSlot();
  void Teardown();

 private:
  void SetIconAlpha(float alpha) const;

  Text _equipmentId;
};

struct EquipmentItemWidgetFields {
  Ref<Label> _itemNameText;
};

// A row of the list.
class EquipmentItemWidget final : public Component, EquipmentItemWidgetFields {
 public:
  Event<int> OnButtonClicked;  // Passes the row's index.

  void Setup(Text itemName, int dataIndex);
  void ButtonClicked() { OnButtonClicked(_dataIndex); }  // Templates bind their button to it.

 private:
  int _dataIndex = 0;
};

class EquipmentPoolingScrollHandler final : public PoolingScrollHandler<EquipmentItemWidget> {
 public:
  using Item = std::pair<Text, Text>;  // A piece's id and its name.

  Event<int> OnItemSelected;  // Passes the item's index.
  void SetData(std::vector<Item> data);

 protected:
  void UpdateShownItem(EquipmentItemWidget& item, int index) override;
  void UpdateHiddenItem(EquipmentItemWidget& item, int index) override;

 private:
  std::vector<Item> _data;
};

}  // namespace Tessarin

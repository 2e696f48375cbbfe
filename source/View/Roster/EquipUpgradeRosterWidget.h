#pragma once
#include "View/Roster/HeroEquipmentWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;

struct EquipUpgradeRosterWidgetFields {
  Ref<Picture> _equipmentIconImage;
  Ref<Label> _nameText;
  Ref<EquipmentUpgradeButtonWidget> _upgradeButtonWidget;
  Ref<Picture> _scIconImage;  // The price in coins.
  Ref<Label> _scCostText;
  Ref<Label> _scCostUnaffordableText;             // The same on another button. May be none.
  Ref<DinoProgressBarWidget> _progressBarWidget;  // The price in blueprints.
  Ref<SceneObject> _effectParentTransform;        // Of the lines that say what it does.
  Ref<GameObjectPoolerComponent> _effectPool;     // Holds labels.
};

// The popup in which a piece of a hero's equipment gets its next level. That can't be higher than the hero's.
class EquipUpgradeRosterWidget final : public RosterPopupWidget, EquipUpgradeRosterWidgetFields {
 public:
  Event<> OnEquipmentUpgradeRequested;
  Event<const std::string&> OnFloatingTextRequested;  // A finished text: why there can't be an upgrade.

  void Initialize(const RosterWidgetServices& services) override;
  void SetData(HeroEquipment equipment);
  const DataModels::Equipment& GetEquipment() const { return *_equipment.Equipment; }
  const CostList& GetCosts() const { return _costList; }

 protected:
  void RegisterLevelUpEvent() override;
  void UnregisterLevelUpEvent() override;
  void SetCosts() override;

 private:
  void InvokeEquipmentUpgradeRequested();

  HeroEquipment _equipment;
  PooledLines _displayedEffects;
};

}  // namespace Tessarin

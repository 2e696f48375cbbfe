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
  Ref<Label> _scCostUnaffordableText;             // The same on the other button. May be null.
  Ref<DinoProgressBarWidget> _progressBarWidget;  // The price in blueprints.
  Ref<SceneObject> _effectParentTransform;        // The parent of the lines that describe its effects.
  Ref<GameObjectPoolerComponent> _effectPool;     // Contains labels.
};

// The popup that raises the level of a hero's equipment, which can't exceed the hero's own level.
class EquipUpgradeRosterWidget final : public RosterPopupWidget, EquipUpgradeRosterWidgetFields {
 public:
  Event<> OnEquipmentUpgradeRequested;
  // Passes the localised reason why an upgrade is not possible.
  Event<const std::string&> OnFloatingTextRequested;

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

#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/Characters.h"
#include "View/Roster/PooledLines.h"
#include "View/Roster/RosterPopupWidget.h"
#include "engine/assets/Sprite.h"

namespace engine {
class ClipPlayer;
}

namespace Tessarin {

class EquipmentUpgradeButtonWidget;
struct EquipmentTemplate;

// A piece of a hero's equipment, including the changes that the player's data predicts.
struct HeroEquipment {
  const DataModels::Equipment* Equipment = nullptr;
  const EquipmentTemplate* Template = nullptr;  // Null if it has no picture.
  const DataModels::Character* Character = nullptr;
  std::optional<CharacterSplinteredState> State;  // Empty if the player doesn't own the hero.
  Text ProgressionType;                           // Names the slot. The first one is "Equipment01Level".

  int GetLevel() const;
  int GetHeroLevel() const { return State ? State->data.level : 1; }
  CostList GetUpgradeCosts(const GameContent& content) const;
  Ref<Sprite> GetIcon(const SpritesContainer& sprites) const;
  // Returns texts that describe the effects. They take the piece's highest level into account, so that no
  // higher values are promised.
  std::vector<std::string> GetEffects(const RosterWidgetServices& services) const;
};

struct HeroEquipmentWidgetFields {
  Ref<SceneObject> _lockedStateGameObject, _unlockedStateGameObject;
  Ref<Picture> _iconImage;
  Ref<Label> _nameText, _lockedText, _levelText;
  Ref<SceneObject> _effectParentTransform;     // The parent of the lines that describe its effects.
  Ref<GameObjectPoolerComponent> _effectPool;  // Contains labels.
  Ref<EquipmentUpgradeButtonWidget> _upgradeButtonWidget;
  Ref<ClipPlayer> _animation;  // Contains the three clips that are named in HeroEquipmentWidget.cpp.
};

// A piece of equipment on the hero's screen. Its button is updated with the player's balance until
// Teardown().
class HeroEquipmentWidget final : public Component, HeroEquipmentWidgetFields {
 public:
  Event<HeroEquipmentWidget&> OnEquipmentPopupRequested;

  void Initialize(const RosterWidgetServices& services) { _services = services; }
  void Setup(HeroEquipment equipment);
  // Null when the player doesn't own the hero.
  void UpdateWidget(const CharacterSplinteredState* splinteredState);
  void Teardown();

  // Call these only after the setup.
  const DataModels::Equipment& GetEquipment() const { return *_equipment.Equipment; }
  const HeroEquipment& GetHeroEquipment() const { return _equipment; }
  bool IsSetUp() const { return _equipment.Equipment != nullptr; }

 private:
  void UpdateWidgetState();
  void ShowUnlocked();

  RosterWidgetServices _services;
  HeroEquipment _equipment;
  PooledLines _displayedEffects;
};

}  // namespace Tessarin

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

// A piece of equipment of a hero, with the predictions that the player's data holds now.
struct HeroEquipment {
  const DataModels::Equipment* Equipment = nullptr;
  const EquipmentTemplate* Template = nullptr;  // Null if it has no picture.
  const DataModels::Character* Character = nullptr;
  std::optional<CharacterSplinteredState> State;  // Empty if the player doesn't own the hero.
  Text ProgressionType;                           // Of its slot: "Equipment01Level" is the first.

  int GetLevel() const;
  int GetHeroLevel() const { return State ? State->data.level : 1; }
  CostList GetUpgradeCosts(const GameContent& content) const;
  Ref<Sprite> GetIcon(const SpritesContainer& sprites) const;
  // What it does. With its highest level, the texts don't promise more than there is.
  std::vector<std::string> GetEffects(const RosterWidgetServices& services) const;
};

struct HeroEquipmentWidgetFields {
  Ref<SceneObject> _lockedStateGameObject, _unlockedStateGameObject;
  Ref<Picture> _iconImage;
  Ref<Label> _nameText, _lockedText, _levelText;
  Ref<SceneObject> _effectParentTransform;     // Of the lines that say what it does.
  Ref<GameObjectPoolerComponent> _effectPool;  // Holds labels.
  Ref<EquipmentUpgradeButtonWidget> _upgradeButtonWidget;
  Ref<ClipPlayer> _animation;  // With the three clips that HeroEquipmentWidget.cpp names.
};

// A piece of equipment on the hero's screen. Until Teardown() its button follows the player's balance.
class HeroEquipmentWidget final : public Component, HeroEquipmentWidgetFields {
 public:
  Event<HeroEquipmentWidget&> OnEquipmentPopupRequested;

  void Initialize(const RosterWidgetServices& services) { _services = services; }
  void Setup(HeroEquipment equipment);
  void UpdateWidget(const CharacterSplinteredState* splinteredState);  // Null: not owned.
  void Teardown();

  // These have to be set up.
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

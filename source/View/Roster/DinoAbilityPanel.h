#pragma once
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace DataModels {
struct MetaAbility;
}

namespace Tessarin {

class DinoAbilityWidget;
class GameObjectPoolerComponent;
class PassiveDinoAbilityGroupWidget;
class RosterAbilityIconWidget;
class TooltipControllerBehaviour;

struct DinoAbilityPanelFields {
  Ref<DinoAbilityWidget> _activeDinoAbilityWidget, _dinoBioAbilityWidget;  // Both show the active ability.
  Ref<Label> _dinoBioText;                                                 // What it does.
  // The passive abilities, in groups by the rank that unlocks them.
  Ref<SceneObject> _passiveDinoAbilityParentTransform;
  Ref<GameObjectPoolerComponent> _passiveAbilityGroupPool, _passiveAbilityPool;
  // Their icons, and those of abilities that are only described.
  Ref<SceneObject> _passiveAbilityIconParent, _descriptiveIconParent;
  Ref<GameObjectPoolerComponent> _passiveAbilityIconPool, _descriptiveIconPool;
};

// All abilities of the creature that a screen shows.
class DinoAbilityPanel final : public Component, DinoAbilityPanelFields {
 public:
  static constexpr std::string_view kActive = "Active", kPassive = "Passive", kDescribed = "RosterDisplay";

  // At which the ability is unlocked; 0 for one that is never locked.
  static int GetRequiredRank(const DataModels::MetaAbility& ability, const GameContent& content);

  void Initialize(RosterWidgetServices services, Ref<TooltipControllerBehaviour> tooltipController,
                  FactionTag missionFactionTag);
  // Null: the player doesn't own it.
  void Setup(const Character& character, const CharacterSplinteredState* state);
  void Refresh(const CharacterSplinteredState* state);  // The same creature has another level or rank.
  void ShowActiveDinoAbilityTooltip();                  // Templates bind their control to it.

 private:
  void DescribeActiveAbility();
  void ShowPassiveAbilities();
  void ShowGroups(const std::set<int>& reachedRanks, const std::set<int>& lockedRanks);
  void ShowIcons(std::string_view type, GameObjectPoolerComponent& pool, SceneObject& parent,
                 std::vector<Ref<RosterAbilityIconWidget>>& icons, bool areLocked);
  void InitializeCard(DinoAbilityWidget& card) const;

  RosterWidgetServices _with;
  Ref<TooltipControllerBehaviour> _tooltipController;
  FactionTag _missionFactionTag = FactionTag::None;

  const Character* _character = nullptr;
  const CharacterSplinteredState* _state = nullptr;  // Set only during a call.
  int _level = -1, _rank = -1;                       // -1: not owned.
  std::vector<const DataModels::MetaAbility*> _sortedMetaAbilities;
  const DataModels::MetaAbility* _activeAbility = nullptr;  // Null if the creature has none.
  Text _activeDinoTooltipTitle, _activeDinoTooltipDesc;

  Ref<PassiveDinoAbilityGroupWidget> _unlockedPassiveAbilityGroup;  // Of all ranks that are reached.
  std::vector<Ref<PassiveDinoAbilityGroupWidget>> _lockedPassiveAbilityGroups;  // One for each other rank.
  std::vector<Ref<DinoAbilityWidget>> _displayedPassiveAbilities;
  std::vector<Ref<RosterAbilityIconWidget>> _displayedAbilityIcons, _displayedDescriptiveIcons;
};

}  // namespace Tessarin

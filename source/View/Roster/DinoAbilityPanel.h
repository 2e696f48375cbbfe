#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace DataModels {
struct Character;
struct MetaAbility;
}  // namespace DataModels

namespace Tessarin {

class DinoAbilityWidget;
class GameObjectPoolerComponent;
class PassiveDinoAbilityGroupWidget;
class RosterAbilityIconWidget;
class TooltipControllerBehaviour;

struct DinoAbilityPanelFields {
  Ref<DinoAbilityWidget> _activeDinoAbilityWidget, _dinoBioAbilityWidget;  // Both show the active ability.
  Ref<Label> _dinoBioText;                                                 // Describes the active ability.
  // The parent of the passive abilities, which are grouped by the rank that unlocks them.
  Ref<SceneObject> _passiveDinoAbilityParentTransform;
  Ref<GameObjectPoolerComponent> _passiveAbilityGroupPool, _passiveAbilityPool;
  // The parents of their icons, and of the icons of abilities that only have a description.
  Ref<SceneObject> _passiveAbilityIconParent, _descriptiveIconParent;
  Ref<GameObjectPoolerComponent> _passiveAbilityIconPool, _descriptiveIconPool;
};

// Shows all abilities of a creature.
class DinoAbilityPanel final : public Component, DinoAbilityPanelFields {
 public:
  static constexpr std::string_view kActive = "Active", kPassive = "Passive", kDescribed = "RosterDisplay";

  // Returns the rank that unlocks the ability, or 0 if it is never locked.
  static int GetRequiredRank(const DataModels::MetaAbility& ability, const GameContent& content);

  void Initialize(RosterWidgetServices services, Ref<TooltipControllerBehaviour> tooltipController,
                  FactionTag missionFactionTag);
  // The state is null when the player doesn't own the creature.
  void Setup(const Character& character, const CharacterSplinteredState* state);
  // Call it when the level or rank of the shown creature has changed.
  void Refresh(const CharacterSplinteredState* state);
  void ShowActiveDinoAbilityTooltip();  // Templates bind their control to it.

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
  int _level = -1, _rank = -1;                       // Both are -1 when the player doesn't own the creature.
  std::vector<const DataModels::MetaAbility*> _sortedMetaAbilities;
  const DataModels::MetaAbility* _activeAbility = nullptr;  // Null if the creature has none.
  Text _activeDinoTooltipTitle, _activeDinoTooltipDesc;

  // For all ranks that the creature has reached.
  Ref<PassiveDinoAbilityGroupWidget> _unlockedPassiveAbilityGroup;
  std::vector<Ref<PassiveDinoAbilityGroupWidget>> _lockedPassiveAbilityGroups;  // One for each higher rank.
  std::vector<Ref<DinoAbilityWidget>> _displayedPassiveAbilities;
  std::vector<Ref<RosterAbilityIconWidget>> _displayedAbilityIcons, _displayedDescriptiveIcons;
};

}  // namespace Tessarin

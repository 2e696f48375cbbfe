#pragma once
#include "View/MissionSetup/RequirementWidgets.h"
#include "View/Roster/CharacterSorter.h"
#include "View/Roster/CharacterWidget.h"

namespace engine {
class Button;
}

namespace Tessarin {

class DinoAbilityWidget;
class EnemyTypesWidget;
class RarityMaterials;
class UITimer;
struct ClassDatabase;
struct UIColorTemplate;

struct MissionSetupCharacterWidgetFields {
  Ref<SceneObject> _characterContent, _emptyContent, _unselectableState;
  Ref<IntValueWidget> _healthValueWidget, _attackValueWidget, _abilityCostValueWidget;  // Any may be null.
  Ref<DinoAbilityWidget> _dinoAbilityWidget;                                            // May be null.
  List<Ref<Picture>> _abilityIcons;
  Ref<Button> _backgroundButton;
  Ref<Picture> _vfxBackgroundImage;
  Ref<RarityMaterials> _rarityMaterials;
  Ref<MissionSetupRequirementWidget> _requirementWidget;
  Ref<SceneObject> _selectedWidgetHighlight;
  Ref<EnemyTypesWidget> _synergyEnemyTypesWidget;
  Ref<UITimer> _busyTimer;
  Ref<SceneObject> _busyTimerVisuals, _unavailableState;
  Ref<Button> _skipSquadMissionButton, _claimSquadMissionButton;
  Ref<Label> _powerDescriptionText;
  Ref<UIColorTemplate> _powerColorTemplate;  // May be null, like the next three.
  Ref<SceneObject> _synergyBonusState;
  Ref<Label> _bonusDamageAgainstFactionText;
  Ref<Picture> _bonusDamageAgainstFactionImage;
};

// A slot in the line-up of a mission: the chosen character, how strong it is for the mission, and the slot's
// requirements.
class MissionSetupCharacterWidget final : public CharacterWidget, MissionSetupCharacterWidgetFields {
 public:
  using Character = const CharacterSplinteredState*;

  // These pass the character in the slot, or null when it is empty.
  Event<Character> OnClicked, OnSkipSquadMissionRequested, OnClaimSquadMissionRequested;

  struct Services {
    Ref<const GameDefinitions> GameDefinitions;
    Ref<const SpritesContainer> Sprites;
    Ref<const CharacterDatabase> Characters;
    Ref<const ILocalizationProvider> Localization;
    Ref<const UserDataController> UserData;
    Ref<const ClassDatabase> Classes;
    Ref<const Aldoran::Vantor::Time::VantorTime> Time;
  };
  void Initialize(const Services& services);  // Also clears the requirements.

  struct SlotRules {
    List<SlotRequirement> Requirements;
    Text ForcedCharacterId;  // The only character that the slot accepts. Blank if any may be chosen.
    // The character must have a bonus against this faction.
    FactionTag RequiredFactionSynergy = FactionTag::None;
  };
  void SetRequirements(SlotRules rules, Ref<GameObjectPoolerComponent> portraitPool);
  // Returns the same characters. Those that don't meet the requirements are barred and come last.
  std::vector<RosterEntry> GetFilteredCharacters(const std::vector<RosterEntry>& all) const;
  void SetMissionEnemyTypes(const List<Text>& missionEnemyTypes);

  void SelectCharacter(const CharacterSplinteredState& character, bool isBusy,
                       std::optional<double> busyEndDate);
  void ClearCharacter();
  bool HasCharacter() const { return GetCharacterState() != nullptr; }
  void SetIsSelectable(bool isSelectable);
  void SetIsHighlighted(bool isHighlighted) { _selectedWidgetHighlight->setActive(isHighlighted); }
  void SetHealth(int health) const;
  void SetAttack(int attack) const;
  void Cleanup() { _requirementWidget->Cleanup(); }

 protected:
  void onCreated() override;
  void UpdateCharacterPowerDisplay() override;

 private:
  void ShowContent(bool hasCharacter);
  void ShowBusy(bool isBusy, std::optional<double> busyEndDate);
  void ShowCompanion(const CharacterSplinteredState& character, const CharacterTemplate* look);
  void ShowEnemyTypes();
  bool Fits(const RosterEntry& entry) const;

  Services _services;
  SlotRules _rules;
  List<Text> _missionEnemyTypes;
  std::optional<double> _busyEndDate;
  bool _isSelectable = true;
};

}  // namespace Tessarin

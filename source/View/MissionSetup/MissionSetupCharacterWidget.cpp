/*
 * Fills one slot of the line-up and decides which characters fit it. Initialize stores the
 * services and resets the rules, so SetRequirements has to come after it. SelectCharacter and
 * ClearCharacter then change the content, and both end by letting the requirement widget check it.
 * The base class holds the current character, which the click events, the enemy types and the
 * companion's part read back, so SetCharacterData runs before them.
 */
#include "View/MissionSetup/MissionSetupCharacterWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/UIColorTemplate.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/RosterUtils.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Looks/RarityMaterials.h"
#include "Utilities/Time/UITimer.h"
#include "View/Roster/DinoAbilityWidget.h"
#include "View/Roster/PowerWidget.h"
#include "View/Widgets/EnemyTypesWidget.h"
#include "View/Widgets/IntValueWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MissionSetupCharacterWidget, Tessarin::CharacterWidget,
                               Tessarin::MissionSetupCharacterWidgetFields>;

namespace Tessarin {

// A null object is skipped, so the parts that are shown through this helper are optional.
static void Show(const Ref<SceneObject>& object, bool isShown) {
  if (object) object->setActive(isShown);
}

void MissionSetupCharacterWidget::onCreated() {
  CharacterWidget::onCreated();
  // The character is read at the moment of the click, so one subscription serves whoever is in the
  // slot by then. The event can be captured by reference because it is a member of this widget.
  const auto pass = [this](const Ref<Button>& button, Event<Character>& event) {
    if (button) button->onClicked.add(this, [this, &event] { event(GetCharacterState()); });
  };
  pass(_backgroundButton, OnClicked);
  pass(_skipSquadMissionButton, OnSkipSquadMissionRequested);
  pass(_claimSquadMissionButton, OnClaimSquadMissionRequested);
  // On expiry the stored end date is evaluated again, which lets the slot change from the skip
  // button to the claim button.
  if (_busyTimer) _busyTimer->OnTimerExpired.add(this, [this] { ShowBusy(true, _busyEndDate); });
}

void MissionSetupCharacterWidget::Initialize(const Services& services) {
  _services = services;
  _rules = {};
  CharacterWidget::Initialize(services.GameDefinitions, services.Sprites, services.Localization,
                              services.UserData);
  // A slot that is initialized again starts out selectable, whatever was set before.
  SetIsSelectable(true);
  for (const Ref<IntValueWidget>& value : {_healthValueWidget, _attackValueWidget, _abilityCostValueWidget})
    if (value) value->Initialize(services.Localization);
  // The faction tag is passed on here, so the owner has to fill PowerSetupData before it calls
  // Initialize.
  if (_dinoAbilityWidget)
    _dinoAbilityWidget->Initialize(services.Localization, services.Sprites, services.GameDefinitions,
                                   services.UserData, PowerSetupData.MissionFactionTag);
}

void MissionSetupCharacterWidget::SetIsSelectable(bool isSelectable) {
  // ShowContent reads this flag for the empty look, so a change reaches that part with the next
  // SelectCharacter or ClearCharacter.
  _isSelectable = isSelectable;
  Show(_unselectableState, !isSelectable);
  _backgroundButton->setInteractable(isSelectable);
}

void MissionSetupCharacterWidget::SetHealth(int health) const {
  if (_healthValueWidget) _healthValueWidget->SetValue(health);
}
void MissionSetupCharacterWidget::SetAttack(int attack) const {
  if (_attackValueWidget) _attackValueWidget->SetValue(attack);
}

// ---- Which characters are allowed

void MissionSetupCharacterWidget::SetRequirements(SlotRules rules,
                                                  Ref<GameObjectPoolerComponent> portraitPool) {
  _rules = std::move(rules);
  const bool hasAny = !_rules.Requirements.empty();
  if (hasAny)
    _requirementWidget->Initialize(_rules.Requirements,
                                   {_services.Characters, _services.Sprites, _services.Localization},
                                   std::move(portraitPool));
  // UpdateCharacterPowerDisplay looks at this active state to see whether the place is free for
  // the bonus text.
  _requirementWidget->object().setActive(hasAny);
}

bool MissionSetupCharacterWidget::Fits(const RosterEntry& entry) const {
  // A forced id decides alone: the matching character passes even without a state, and the others
  // fail whatever the requirements say.
  if (!isBlank(_rules.ForcedCharacterId)) return entry.Definition->id == _rules.ForcedCharacterId;
  // Without a state there is nothing to evaluate the requirements against, so the character
  // doesn't fit.
  if (!entry.State) return false;
  if (!RequirementsUtils::Evaluate(_rules.Requirements, &*entry.State, GetGameContent(),
                                   GetUserDataController()))
    return false;
  if (_rules.RequiredFactionSynergy == FactionTag::None) return true;
  const auto bonus = GetUserDataController().TryGetCharacterFactionBonus(*entry.Definition, GetGameContent());
  // A character without any faction bonus fails here, just like one with a bonus against another
  // faction.
  return bonus && bonus->Faction == _rules.RequiredFactionSynergy;
}

std::vector<RosterEntry> MissionSetupCharacterWidget::GetFilteredCharacters(
    const std::vector<RosterEntry>& all) const {
  // Works on a copy in the order of the input and overwrites IsBarred on each entry. A caller that
  // wants the barred ones last has to sort, as RefreshCompanionList does.
  std::vector<RosterEntry> filtered = all;
  for (RosterEntry& entry : filtered) entry.IsBarred = !Fits(entry);
  return filtered;
}

// ---- The chosen character

void MissionSetupCharacterWidget::ShowContent(bool hasCharacter) {
  _characterContent->setActive(hasCharacter);
  // An empty slot that can't be selected shows neither content.
  _emptyContent->setActive(!hasCharacter && _isSelectable);
}

void MissionSetupCharacterWidget::SelectCharacter(const CharacterSplinteredState& character, bool isBusy,
                                                  std::optional<double> busyEndDate) {
  ShowContent(true);
  const Text& id = character.data.definitionId;
  const CharacterTemplate* look = _services.Characters->GetTemplateById(id);
  // The state goes in as a pointer and is handed out again by the click events, so the character
  // has to stay alive while it is in the slot.
  SetCharacterData({.CharacterId = id, .State = &character, .Template = look});
  ShowEnemyTypes();
  const DataModels::Character& definition = *GetCharacterDefinition();
  if (definition.type == "Companion") ShowCompanion(character, look);
  if (definition.type == "Hero") {
    SetHealth(RosterUtils::GetCharacterMaxHealth(definition, GetGameContent(), GetUserDataController(),
                                                 /*offsets=*/nullptr, &character,
                                                 PowerSetupData.MissionFactionTag));
    SetAttack(definition.attack);
  }
  // Runs for a free character too, because that removes the busy state and the countdown of the
  // one before.
  ShowBusy(isBusy, busyEndDate);
  if (_vfxBackgroundImage && _rarityMaterials)
    if (const Ref<Material>* material = _rarityMaterials->TryGetMaterial(definition.rarity))
      _vfxBackgroundImage->setMaterial(*material);
  _requirementWidget->ValidateCharacter(&character, GetGameContent(), GetUserDataController());
}

void MissionSetupCharacterWidget::ClearCharacter() {
  ClearCharacterData();
  ShowContent(false);
  ShowBusy(false, {});
  _requirementWidget->ValidateCharacter(nullptr, GetGameContent(), GetUserDataController());
}

void MissionSetupCharacterWidget::ShowCompanion(const CharacterSplinteredState& character,
                                                const CharacterTemplate* look) {
  // The cast gives null both for a missing look and for one of another type, so one check covers
  // both before the companion's data is looked up.
  const auto* companion = dynamic_cast<const CompanionTemplate*>(look);
  const auto* data = companion ? GetGameContent().Companions.find(companion->CompanionId) : nullptr;
  if (data && _abilityCostValueWidget) _abilityCostValueWidget->SetValue(data->summonCost);

  const List<MetaAbility>& abilities = GetCharacterDefinition()->metaAbilities;
  // The loop goes by the icons: with 3 icons and 2 abilities the third icon is hidden, and
  // abilities beyond the last icon aren't shown.
  for (std::size_t i = 0; i < _abilityIcons.size(); ++i) {
    _abilityIcons[i]->object().setActive(i < abilities.size());
    if (i < abilities.size()) _abilityIcons[i]->setSprite(GetSprites().GetSprite(abilities[i].iconId));
  }
  if (!_dinoAbilityWidget) return;
  const auto active =
      std::ranges::find_if(abilities, [](const auto& ability) { return ability.type == "Active"; });
  // Null is passed when no ability has the type "Active", so the widget is set up anew for each
  // companion.
  _dinoAbilityWidget->Setup(active == abilities.end() ? nullptr : active, &character,
                            *GetCharacterDefinition(), character.data.level, character.data.rank);
}

// Whoever is back still has to hand over what he has brought. Until then he can't go on another mission.
void MissionSetupCharacterWidget::ShowBusy(bool isBusy, std::optional<double> busyEndDate) {
  _busyEndDate = busyEndDate;
  // Three cases follow for a busy character. Without an end date it is unavailable, has neither
  // button and starts no countdown. With a date still ahead it gets the skip button and the
  // countdown. Once it is back, only the claim button is left.
  const bool isKnown = isBusy && _busyEndDate;
  const bool isBack = isKnown && SquadMissionUtils::IsBack(*_busyEndDate, *_services.Time);
  Show(_unavailableState, isBusy && !isBack);
  Show(_busyTimerVisuals, isBusy && !isBack);
  if (_skipSquadMissionButton) _skipSquadMissionButton->object().setActive(isKnown && !isBack);
  if (_claimSquadMissionButton) _claimSquadMissionButton->object().setActive(isBack);
  if (!_busyTimer) return;
  // Stopped in every case, so that the countdown of an earlier character can't expire for the
  // present one.
  _busyTimer->ClearTimer();
  // Rounding up, such as 100.2 to 101, keeps the countdown from ending before the real date, when
  // the character could still count as away.
  if (isKnown && !isBack)
    _busyTimer->Initialize(static_cast<std::int64_t>(std::ceil(*_busyEndDate)), _services.Localization,
                           _services.Time, {}, LocalizationUtils::kTwoUnits);
}

void MissionSetupCharacterWidget::SetMissionEnemyTypes(const List<Text>& missionEnemyTypes) {
  // Stored even for an empty slot, since SelectCharacter shows the enemy types of whoever comes
  // later.
  _missionEnemyTypes = missionEnemyTypes;
  if (HasCharacter()) ShowEnemyTypes();
}

void MissionSetupCharacterWidget::ShowEnemyTypes() {
  if (!_synergyEnemyTypesWidget) return;
  _synergyEnemyTypesWidget->Teardown();
  const std::vector<Text> all = _services.Classes->AllClassIds();
  std::vector<EnemyTypeSynergy> synergies;
  // Lists the types that the character has an advantage against. The flag beside each tells
  // whether the mission has that type.
  for (const Text& type :
       UserDataUtils::GetEnemyTypesAdvantages(GetCharacterDefinition(), GetCharacterState(), GetGameContent(),
                                              List<Text>(all.begin(), all.end())))
    synergies.push_back({type, std::ranges::count(_missionEnemyTypes, type) > 0});
  _synergyEnemyTypesWidget->Setup(synergies, GetSprites(), *_services.Classes);
}

void MissionSetupCharacterWidget::UpdateCharacterPowerDisplay() {
  CharacterWidget::UpdateCharacterPowerDisplay();
  // A mission without a power level has nothing to compare with, so the description is hidden.
  const bool isRated = PowerSetupData.MissionPowerLevel > 0;
  if (_powerDescriptionText) {
    _powerDescriptionText->object().setActive(isRated);
    // This is the fallback: any difficulty type other than "Easy" and "Medium" keeps it.
    const char* key = "character_power_weak";
    if (_powerDifficultyType == "Easy") key = "character_power_strong";
    if (_powerDifficultyType == "Medium") key = "character_power_normal";
    _powerDescriptionText->setText(GetLocalizationProvider()->GetText(key));
    const ColorData* colors =
        _powerColorTemplate ? _powerColorTemplate->ColorData.find(_powerDifficultyType) : nullptr;
    // Without a template, or an entry for this type, the text keeps its present color.
    if (colors) _powerDescriptionText->setColor(colors->Text);
  }
  // The const reference extends the life of the temporary pair to the end of the method.
  const auto& [bonus, faction] = std::pair(_bonusDamageRatioAgainstFaction.Value,
                                           reflect::nameOf(_bonusDamageRatioAgainstFaction.Faction));
  if (_bonusDamageAgainstFactionImage) {
    Show(_synergyBonusState, bonus > 0);
    const Ref<Sprite> sprite = GetSprites().GetSprite(format("UI_Icon_Synergy_{0}", std::string(faction)));
    ShowOrHide(*_bonusDamageAgainstFactionImage, sprite);
  }
  if (_bonusDamageAgainstFactionText) {
    // What a mission asks for stands in the same place.
    const bool hasPlace = !_requirementWidget || !_requirementWidget->object().activeSelf();
    // This is stricter than the bonus state above: a bonus against a faction other than the
    // mission's turns that state on, but not this text.
    _bonusDamageAgainstFactionText->object().setActive(
        hasPlace && bonus > 0 && _bonusDamageRatioAgainstFaction.Faction == PowerSetupData.MissionFactionTag);
    // The bonus is a ratio, so 0.25 is written as 25.
    const std::string percent = GetLocalizationProvider()->GetText("float_number", {bonus * 100});
    _bonusDamageAgainstFactionText->setText(
        GetLocalizationProvider()->GetText("bonus_damage_against_faction", {percent}));
  }
}

}  // namespace Tessarin

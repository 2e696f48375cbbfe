/*
 * Shows the requirements of a mission slot as pooled icons and as text, and marks them as met or
 * not for a given character. A slot widget fills itself in Initialize: requirements from "AND"
 * groups share one icon, and each of the others gets its own. ValidateCharacter then asks the
 * icons one by one, and each icon tests the requirements stored in it by AddPortrait. Cleanup
 * empties the icons before they go back to the pool, and Initialize starts with it, so a widget
 * can be filled again.
 */
#include "View/MissionSetup/RequirementWidgets.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Parse.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::RequirementPortrait, engine::Component,
                               Tessarin::RequirementPortraitFields>;
template struct reflect::Class<Tessarin::BaseRequirementWidget, engine::Component,
                               Tessarin::BaseRequirementWidgetFields>;
template struct reflect::Class<Tessarin::MissionSetupRequirementWidget, Tessarin::BaseRequirementWidget,
                               Tessarin::MissionSetupRequirementWidgetFields>;

namespace Tessarin {
namespace {

enum class PortraitKind { None, Rank, Level, Power, Character, Rarity, Synergy, Any };

// Hero and Dino types lead to the same kind, so "HeroMinLevel" and "DinoMinLevel" both give Level.
// The match is exact and case-sensitive, and a type that isn't in the table gives None.
PortraitKind GetPortraitKind(std::string_view type) {
  static constexpr std::pair<std::string_view, PortraitKind> kinds[] = {
      {"DinoMinRank", PortraitKind::Rank},     {"HeroMinRank", PortraitKind::Rank},
      {"DinoMinLevel", PortraitKind::Level},   {"HeroMinLevel", PortraitKind::Level},
      {"DinoMinPower", PortraitKind::Power},   {"HeroMinPower", PortraitKind::Power},
      {"DinoOwned", PortraitKind::Character},  {"HeroOwned", PortraitKind::Character},
      {"DinoMinRarity", PortraitKind::Rarity}, {"DinoSynergy", PortraitKind::Synergy},
      {"AlwaysTrue", PortraitKind::Any}};
  for (const auto& [name, kind] : kinds)
    if (name == type) return kind;
  return PortraitKind::None;
}

}  // namespace

// ---- One icon

std::vector<Ref<SceneObject>> RequirementPortrait::GetParts() const {
  // Initialize hides just the parts returned here, so a new part must be added or it stays visible
  // when the icon is reused.
  return {_anyWidget,   _rankWidget,   _levelWidget,  _portraitWidget,
          _powerWidget, _rarityWidget, _synergyWidget};
}

void RequirementPortrait::ShowValidated(bool isValidated) const {
  _normalBackground->setActive(!isValidated);
  _validatedBackground->setActive(isValidated);
}

void RequirementPortrait::Initialize() {
  for (const Ref<SceneObject>& part : GetParts())
    if (part) part->setActive(false);
  ShowValidated(false);
}

// Reads the same table as AddPortrait, so a type accepted here has a part to turn on.
bool RequirementPortrait::IsDisplayableType(std::string_view type) {
  return GetPortraitKind(type) != PortraitKind::None;
}

void RequirementPortrait::AddPortrait(const Requirement& requirement, const RequirementServices& services) {
  // Stored whatever its type, so a requirement without a part of its own still counts in
  // ValidateCharacter.
  _requirements.push_back(requirement);
  // Only the first value is shown. Without one the text is empty, which showNumber turns into 0.
  const Text value = requirement.values.empty() ? Text() : requirement.values[0];
  const auto showNumber = [&](const Ref<SceneObject>& part, const Ref<Label>& label) {
    part->setActive(true);
    label->setText(services.Localization->GetInt(parseInt(value).value_or(0)));
  };
  const auto showSprite = [&](const Ref<SceneObject>& part, const Ref<Picture>& picture, const Text& sprite) {
    part->setActive(true);
    picture->setSprite(services.Sprites->GetSprite(sprite));
  };
  // Parts are turned on here but never off, so a level and a rank added to one icon are both
  // visible. With two of the same kind, the later value replaces the earlier one on screen, yet
  // both are still tested.
  switch (GetPortraitKind(requirement.type)) {
    case PortraitKind::None: break;
    case PortraitKind::Rank: return showNumber(_rankWidget, _rankNumber);
    case PortraitKind::Level: return showNumber(_levelWidget, _levelNumber);
    case PortraitKind::Power: return showNumber(_powerWidget, _powerNumberText);
    case PortraitKind::Character: {
      // An unknown id has no template, and the sprite is then looked up with an empty name.
      const CharacterTemplate* look = services.Characters->GetTemplateById(value);
      return showSprite(_portraitWidget, _portraitImage, look ? look->IconSpriteName : Text());
    }
    case PortraitKind::Rarity:
      // With the default key, the value "3" asks for "UI_Icon_Rarity_3".
      return showSprite(_rarityWidget, _rarityImage, format(_raritySpriteFormattableKey.view(), value));
    case PortraitKind::Synergy:
      return showSprite(_synergyWidget, _synergyImage, format("UI_Icon_Synergy_{0}", value));
    case PortraitKind::Any: return _anyWidget->setActive(true);
  }
}

bool RequirementPortrait::ValidateCharacter(const CharacterSplinteredState* character,
                                            const GameContent& gameContent, const IPlayerState& player) {
  // The null test must come first, as the character is dereferenced for Evaluate.
  const bool isValidated =
      character && RequirementsUtils::Evaluate(_requirements, *character, gameContent, player);
  ShowValidated(isValidated);
  return isValidated;
}

void RequirementPortrait::Cleanup() {
  // Initialize doesn't empty this list. Without this step a reused icon would also test the
  // requirements of its previous slot.
  _requirements.clear();
  Initialize();
}

// ---- All requirements of a slot

RequirementPortrait& BaseRequirementWidget::AddActivePortrait() {
  // Needs _portraitWidgetPool to be set. The result refers to the component itself, not to an
  // element of _activePortraits, so it stays usable while the list grows.
  auto& portrait = _portraitWidgetPool->SpawnFromPool<RequirementPortrait>(_portraitContainer.get());
  portrait.Initialize();
  _activePortraits.emplace_back(&portrait);
  return portrait;
}

void BaseRequirementWidget::Initialize(const List<SlotRequirement>& slotRequirements,
                                       const RequirementServices& services,
                                       Ref<GameObjectPoolerComponent> portraitWidgetPool) {
  // Must come before the new pool is stored, so that the old icons return to the pool they came
  // from.
  Cleanup();
  _portraitWidgetPool = std::move(portraitWidgetPool);
  // Created at the first requirement of an "AND" group, so no empty icon appears without one. For
  // example, an "AND" group of a level and a rank plus an "OR" group of two heroes gives three
  // icons.
  RequirementPortrait* forAll = nullptr;
  for (const SlotRequirement& slot : slotRequirements) {
    if (slot.operator_ != "AND") continue;
    for (const Requirement& requirement : slot.requirements) {
      if (!forAll) forAll = &AddActivePortrait();
      forAll->AddPortrait(requirement, services);
    }
  }
  // A second pass keeps the shared icon first, wherever its groups stand in the list.
  for (const SlotRequirement& slot : slotRequirements) {
    if (slot.operator_ == "AND") continue;
    for (const Requirement& requirement : slot.requirements)
      AddActivePortrait().AddPortrait(requirement, services);
  }
}

void BaseRequirementWidget::Cleanup() {
  // The list is emptied before the loop, so a second call finds nothing to return.
  for (const Ref<RequirementPortrait>& portrait : std::exchange(_activePortraits, {})) {
    if (!portrait) continue;
    portrait->Cleanup();
    if (_portraitWidgetPool) _portraitWidgetPool->ReturnToPool(portrait->object());
  }
  _portraitWidgetPool = nullptr;
}

// Requirements without a text key are left out. The first one shown of a group is joined by the
// group's operator, later ones by their own: "AND" {a, b with "AND"} followed by "OR" {c} reads as
// a and b or c.
static std::string DescribeRequirements(const List<SlotRequirement>& slotRequirements,
                                        const ILocalizationProvider& localization) {
  const auto join = [&](const Text& operation) {
    return ' ' + localization.GetText(operation == "AND" ? "requirement_and_desc" : "requirement_or_desc") +
           ' ';
  };
  std::string description;
  for (const SlotRequirement& slot : slotRequirements) {
    bool isFirst = true;
    for (const Requirement& requirement : slot.requirements) {
      if (isBlank(requirement.requirementFailedLocKey)) continue;
      if (!description.empty()) description += join(isFirst ? slot.operator_ : requirement.operator_);
      description += localization.GetText(requirement.requirementFailedLocKey);
      isFirst = false;
    }
  }
  return description;
}

void MissionSetupRequirementWidget::Initialize(const List<SlotRequirement>& slotRequirements,
                                               const RequirementServices& services,
                                               Ref<GameObjectPoolerComponent> portraitWidgetPool) {
  BaseRequirementWidget::Initialize(slotRequirements, services, std::move(portraitWidgetPool));
  _standardBackground->setActive(true);
  _verifiedBackground->setActive(false);
  _text->setText(DescribeRequirements(slotRequirements, *services.Localization));
}

void MissionSetupRequirementWidget::ValidateCharacter(const CharacterSplinteredState* character,
                                                      const GameContent& gameContent,
                                                      const IPlayerState& player) {
  bool isVerified = false;
  // One met icon is enough, and without icons the result is false. The |= doesn't stop at the
  // first success, because each call also updates that icon's background.
  for (const Ref<RequirementPortrait>& portrait : GetActivePortraits())
    isVerified |= portrait->ValidateCharacter(character, gameContent, player);
  _standardBackground->setActive(!isVerified);
  _verifiedBackground->setActive(isVerified);
}

}  // namespace Tessarin

/*
 * Fills the panel that describes one creature. Initialize has to run first, because the other
 * methods read the services and the tooltip controller that it stores. Setup then rewrites the
 * whole panel, while ShowPowerAndHealth can also be called alone when only those two numbers have
 * changed. ShowFaction keeps the tooltip's texts in fields, so that ShowSynergyIconTooltip can
 * show them later without knowing the creature.
 */
#include "View/Roster/DinoInfoPanel.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/RosterUtils.h"
#include "GameData/Characters.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Looks/RarityColor.h"
#include "View/Roster/CharacterIconWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoInfoPanel, engine::Component, Tessarin::DinoInfoPanelFields>;
template struct engine::Callable<&Tessarin::DinoInfoPanel::ShowSynergyIconTooltip>;

namespace Tessarin {

// The id of a synergy or a tag replaces {0}, so the id X gives dinoRoster_Tag_X_title. ShowTags
// uses the title key as well, so a synergy and a tag with the same id share one title.
static constexpr std::string_view kSynergyTooltipTitle = "dinoRoster_Tag_{0}_title",
                                  kSynergyTooltipDesc = "dinoRoster_Tag_{0}_desc";
// Positions in the creature's list of tags, counted from 0. The order of the tags in the content
// therefore carries meaning: swapping the second and the third would swap the two labels.
static constexpr std::size_t kSizeTagIndex = 1, kDietTagIndex = 2;

void DinoInfoPanel::Initialize(RosterWidgetServices services,
                               Ref<TooltipControllerBehaviour> tooltipController,
                               FactionTag missionFactionTag) {
  _with = std::move(services);
  _tooltipController = std::move(tooltipController);
  _missionFactionTag = missionFactionTag;
}

// The state matters only to the power and the health. All else depends on the definition alone, so
// a creature looks the same here before and after it is unlocked, apart from those numbers.
void DinoInfoPanel::Setup(const Character& character, const CharacterSplinteredState* state) {
  const ILocalizationProvider& texts = *_with.localizationProvider;
  _speciesText->setText(texts.GetText(format("{0}_title", character.id)));
  _nameText->setText(texts.GetText(format("{0}_name", character.id)));
  _rarityText->setText(texts.GetText(format("rarity_{0}", character.rarity)));
  const Color color = _rarityColors->GetRarityColor(character.rarity);
  _rarityText->setColor(color);
  _leftDecorStripes->setColor(color);
  _characterTypeImage->setSprite(_with.spritesContainer->GetSprite(format("UI_Icon_{0}", character.master)));
  ShowFaction(character);
  ShowTags(character);
  ShowDnaLocation(character);
  ShowPowerAndHealth(character, state);
}

void DinoInfoPanel::ShowPowerAndHealth(const Character& character, const CharacterSplinteredState* state) {
  const GameContent& content = _with.GetGameContent();
  const UserDataController& player = *_with.userDataController;
  const ILocalizationProvider& texts = *_with.localizationProvider;
  // Both calculations get the state as it came, null included, and the faction of the mission, so
  // that power and health rest on the same inputs.
  _powerValue->setText(texts.GetText(
      "int_number",
      {PowerRatingUtils::GetPowerRating(content, state, &character, player, nullptr, _missionFactionTag)}));
  _characterHealthText->setText(texts.GetInt(
      RosterUtils::GetCharacterMaxHealth(character, content, player, nullptr, state, _missionFactionTag)));
}

// The synergy isn't part of the character but of a companion entry, whose id is derived: a
// creature X is looked up as Comp_X. Without such an entry the icon is hidden and the method stops
// before it touches the sprite and the tooltip's texts.
void DinoInfoPanel::ShowFaction(const Character& character) {
  const auto* companion = _with.GetGameContent().Companions.find(format("Comp_{0}", character.id));
  _synergyIcon->object().setActive(companion != nullptr);
  if (!companion) return;
  _synergyIcon->setSprite(
      _with.spritesContainer->GetSprite(format("UI_Icon_Synergy_{0}", companion->synergy)));
  _synergyTooltipTitle =
      _with.localizationProvider->GetText(format(kSynergyTooltipTitle, companion->synergy));
  _synergyTooltipDesc = _with.localizationProvider->GetText(format(kSynergyTooltipDesc, companion->synergy));
}

void DinoInfoPanel::ShowSynergyIconTooltip() {
  _tooltipController->ShowTooltip(&_synergyIcon->transform(),
                                  {.Description = _synergyTooltipDesc, .Title = _synergyTooltipTitle});
}

// Translates all tags first, then makes sure that there are enough widgets, then fills them. The
// widgets are kept between creatures, and their number only grows.
void DinoInfoPanel::ShowTags(const Character& character) {
  std::vector<std::string> tags;
  for (const Text& tag : character.tags)
    tags.push_back(_with.localizationProvider->GetText(format(kSynergyTooltipTitle, tag)));

  // The template is itself the first entry, so it shows a tag instead of staying behind as an
  // unused original. This happens once, before the loop below counts what is missing.
  if (_characterTagWidgets.empty()) _characterTagWidgets.push_back(_characterTagWidget);
  // With one widget and three tags, two copies are made. A later creature with two tags needs no
  // copy, and the third widget is hidden below.
  while (_characterTagWidgets.size() < tags.size()) {
    SceneObject& copy = instantiate(_characterTagWidget->object(), _characterTagWidget->object().parent());
    _characterTagWidgets.emplace_back(copy.find<CharacterTagWidget>());
  }
  // Runs over the widgets, not the tags, so that those left from a creature with more tags are
  // switched off. The same comparison keeps tags[i] within its range.
  for (std::size_t i = 0; i < _characterTagWidgets.size(); ++i) {
    _characterTagWidgets[i]->object().setActive(i < tags.size());
    if (i < tags.size()) _characterTagWidgets[i]->SetTagText(tags[i]);
  }
  // The comparisons guard the indexes: with two tags, 2 > 1 holds and tags[1] is read, but 2 > 2
  // fails and tags[2] is not.
  if (tags.size() > kSizeTagIndex) _sizeTagText->setText(tags[kSizeTagIndex]);
  if (tags.size() > kDietTagIndex) _dietTagText->setText(tags[kDietTagIndex]);
}

void DinoInfoPanel::ShowDnaLocation(const Character& character) {
  // Whether a location is known depends only on the presence of this text. Adding it to the
  // localization is enough to make the section appear for a creature.
  const std::string key = format("dinoRoster_{0}_Find_desc", character.id);
  const bool isKnown = _with.localizationProvider->ContainsKey(key);
  _shardLocationContainer->setActive(isKnown);
  if (!isKnown) return;
  _shardLocationText->setText(_with.localizationProvider->GetText(key));
  _shardImage->setSprite(_with.spritesContainer->GetCurrencySprite(character.dnaCurrencyId));
  const Ref<Sprite> background = _with.spritesContainer->GetCurrencyBackgroundSprite(character.dnaCurrencyId);
  ShowOrHide(*_shardBackgroundImage, background);
}

}  // namespace Tessarin

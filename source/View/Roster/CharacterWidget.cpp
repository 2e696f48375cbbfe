/*
 * Fills a character's card from the game's definitions and, if the player owns the character, from
 * a copy of its state. Initialize must come first, because SetCharacterData uses the stored
 * services for pictures, texts and power. PowerSetupData must also be set before SetCharacterData,
 * which works out the power and its difficulty from it. Level and rank can be changed alone
 * afterwards, but that leaves the stored state and the power as they were.
 */
#include "View/Roster/CharacterWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Characters.h"
#include "View/Roster/PowerWidget.h"
#include "View/Widgets/IntValueWidget.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CharacterWidget, engine::Component, Tessarin::CharacterWidgetFields>;

namespace Tessarin {

void CharacterWidget::Initialize(Ref<const GameDefinitions> gameDefinitions,
                                 Ref<const SpritesContainer> spritesContainer,
                                 Ref<const ILocalizationProvider> localizationProvider,
                                 Ref<const UserDataController> userDataController) {
  _gameDefinitions = std::move(gameDefinitions);
  _spritesContainer = std::move(spritesContainer);
  _localizationProvider = std::move(localizationProvider);
  _userDataController = std::move(userDataController);
  // Uses the members, because the parameters are empty after the moves above.
  _powerWidget->Initialize(_localizationProvider, _spritesContainer);
  for (const Ref<IntValueWidget>& widget : {_levelWidget, _rankWidget})
    if (widget) widget->Initialize(_localizationProvider);
}

const GameContent& CharacterWidget::GetGameContent() const { return _gameDefinitions->GetGameContent(); }

void CharacterWidget::SetCharacterData(const CharacterData& data) {
  const Character& character = GetGameContent().Characters.at(data.CharacterId);
  _characterDefinition = &character;
  _characterState = data.State ? std::optional(*data.State) : std::nullopt;
  const bool isOwned = data.State != nullptr;

  _characterImage->setSprite(data.Template ? _spritesContainer->GetSprite(data.Template->IconSpriteName)
                                           : nullptr);
  _characterTypeImage->setSprite(_spritesContainer->GetSprite(format("UI_Icon_{0}", character.master)));
  _characterNameText->setText(_localizationProvider->GetText(format("{0}_name", character.id)));
  if (_characterTitleText)
    _characterTitleText->setText(_localizationProvider->GetText(format("{0}_title", character.id)));

  if (_levelWidget) _levelWidget->object().setActive(isOwned);
  // A given DisplayedLevel wins over the character's own level.
  SetCharacterLevel(data.DisplayedLevel.value_or(isOwned ? data.State->data.level : 0));
  SetCharacterRank(isOwned ? data.State->data.rank : 0);
  _powerWidget->object().setActive(isOwned);
  // If the character has level 5 and the card displays level 8, the offset is 3 and the power is
  // that of level 8. Without a displayed level the offset is 0.
  const std::int32_t levelsAbove =
      isOwned && data.DisplayedLevel ? *data.DisplayedLevel - data.State->data.level : 0;
  const FormulaOffsets offsets{{Constants::UnlockType::kLevel, levelsAbove}};
  // Also fills _bonusDamageRatioAgainstFaction. The power must be set before
  // UpdateCharacterPowerDisplay, which reads it back from the widget.
  _powerWidget->SetPower(PowerRatingUtils::GetPowerRating(
      GetGameContent(), data.State, &character, *_userDataController, &offsets,
      PowerSetupData.MissionFactionTag, &_bonusDamageRatioAgainstFaction));
  UpdateCharacterPowerDisplay();
  OnUXIdSubstringUpdated(character.id);
}

void CharacterWidget::UpdateCharacterPowerDisplay() {
  // Without a mission there is nothing to compare with, so a fixed type is used and
  // _powerDifficultyType keeps its earlier value.
  if (PowerSetupData.MissionPowerLevel <= 0) return _powerWidget->SetDifficultyType("Medium");
  _powerDifficultyType =
      PowerRatingUtils::GetDifficultyRating(GetGameContent(), static_cast<float>(_powerWidget->GetPower()),
                                            static_cast<float>(PowerSetupData.MissionPowerLevel));
  _powerWidget->SetDifficultyType(_powerDifficultyType);
}

// Forgets the character but leaves pictures and texts as they are until the card is filled again.
void CharacterWidget::ClearCharacterData() {
  _characterDefinition = nullptr;
  _characterState.reset();
  OnUXIdSubstringCleared();
}

Text CharacterWidget::GetCharacterId() const { return _characterDefinition ? _characterDefinition->id : ""; }

std::optional<Text> CharacterWidget::TryGetUXIdSubstring() const {
  return _characterDefinition ? std::optional(_characterDefinition->id) : std::nullopt;
}

void CharacterWidget::SetCharacterLevel(int level) {
  if (_levelWidget) _levelWidget->SetValue(level);
}

void CharacterWidget::SetCharacterRank(int rank) {
  if (_rankWidget) _rankWidget->SetValue(rank);
}

// Changes just the display: GetCharacterState still returns what it did before. The power is
// hidden, as no state has been rated yet. Calling SetCharacterData replaces the prediction with
// the real data, also after a refusal.
void CharacterWidget::PredictCharacterUnlocked() {
  if (_levelWidget) _levelWidget->object().setActive(true);
  SetCharacterLevel(1);
  _powerWidget->object().setActive(false);
  SetCharacterRank(1);
}

}  // namespace Tessarin

#pragma once
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Models/SplinteredStates.h"
#include "Data/Rules/Formulas.h"
#include "GameData/FactionTag.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class GameDefinitions;
class IntValueWidget;
class PowerWidget;
class SpritesContainer;
class UserDataController;
struct CharacterTemplate;

// The values with which a character's power is compared.
struct CharacterPowerSetupData {
  std::int32_t MissionPowerLevel = 0;  // 0 outside a mission.
  FactionTag MissionFactionTag = FactionTag::None;
};

struct CharacterWidgetFields {
  Ref<Picture> _characterImage, _characterTypeImage;
  Ref<IntValueWidget> _levelWidget, _rankWidget;  // Either may be null.
  Ref<PowerWidget> _powerWidget;
  Ref<Label> _characterNameText;
  Ref<Label> _characterTitleText;  // May be null.
};

// Base of the cards of heroes and creatures, with picture, name, level, rank and power. The colour of the
// power shows how difficult the mission is for the character.
//
//   card.Initialize(definitions, sprites, texts, player);
//   card.PowerSetupData = {mission.power, mission.faction};
//   card.SetCharacterData({.CharacterId = id, .State = player.GetOwnedCharacters().find(id), .Template = look});
//   …
//   card.ClearCharacterData();
class CharacterWidget : public UXIdSubstringProvider, protected CharacterWidgetFields {
 public:
  struct CharacterData {
    Text CharacterId;  // Must be the id of an existing character.
    // Null when the player doesn't own the character. The card makes a copy.
    const CharacterSplinteredState* State = nullptr;
    const CharacterTemplate* Template = nullptr;  // If null, the card has no picture.
    std::optional<std::int32_t> DisplayedLevel;  // Replaces the character's own level, and the power with it.
    bool IsBusy = false;                         // On a squad mission. Only selection cards show it.
    std::optional<double> BusyEndDate;           // Unix seconds.
    bool IsBarred = false;  // The character can't be chosen here. Only selection cards show it.
  };

  CharacterPowerSetupData PowerSetupData;

  void Initialize(Ref<const GameDefinitions> gameDefinitions, Ref<const SpritesContainer> spritesContainer,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const UserDataController> userDataController);

  virtual void SetCharacterData(const CharacterData& data);
  void ClearCharacterData();

  Text GetCharacterId() const;  // Returns an empty text while the card shows no character.
  const Character* GetCharacterDefinition() const { return _characterDefinition; }
  const CharacterSplinteredState* GetCharacterState() const {
    return _characterState ? &*_characterState : nullptr;
  }
  std::optional<Text> TryGetUXIdSubstring() const override;

  void SetCharacterLevel(int level);
  void SetCharacterRank(int rank);
  // Shows the character as unlocked before the backend has confirmed it.
  virtual void PredictCharacterUnlocked();

 protected:
  virtual void UpdateCharacterPowerDisplay();

  const GameContent& GetGameContent() const;
  const SpritesContainer& GetSprites() const { return *_spritesContainer; }
  const Ref<const ILocalizationProvider>& GetLocalizationProvider() const { return _localizationProvider; }
  const UserDataController& GetUserDataController() const { return *_userDataController; }

  Text _powerDifficultyType;  // The latest rating of the power.
  BonusDamageRatioAgainstFaction _bonusDamageRatioAgainstFaction;

 private:
  Ref<const GameDefinitions> _gameDefinitions;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const UserDataController> _userDataController;
  const Character* _characterDefinition = nullptr;
  std::optional<CharacterSplinteredState> _characterState;
};

}  // namespace Tessarin

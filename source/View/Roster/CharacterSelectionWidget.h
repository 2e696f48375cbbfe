#pragma once
#include "Utilities/Time/UITimer.h"
#include "View/Roster/CharacterWidget.h"

namespace Tessarin {

class RarityMaterials;

struct CharacterSelectionWidgetFields {
  Ref<Picture> _backgroundImage, _selectedIndicatorImage, _vfxBackgroundImage;
  Ref<SceneObject> _selectedCheck;       // Only on characters that the player owns. May be none.
  Ref<SceneObject> _newlyUpdatedWidget;  // The badge "new".
  Ref<SceneObject> _characterInfo;
  Ref<UITimer> _busyTimer;
  Ref<SceneObject> _busyTimerVisuals;
  Color _unlockedColor = Color::white, _lockedColor = Color::white;  // Colours of the picture.
  Ref<RarityMaterials> _rarityMaterials;
  // The last one is for characters that can't be chosen.
  Ref<SceneObject> _lockedState, _unlockedState, _unavailableState;
  Ref<SceneObject> _barredState;  // May be null.
};

// The card of a character that can be chosen. It also shows whether the character is new, locked, busy or
// barred.
class CharacterSelectionWidget : public CharacterWidget, protected CharacterSelectionWidgetFields {
 public:
  Event<CharacterSelectionWidget&> OnClicked;

  // If the backend's time is null, a busy character has no countdown. This also removes all listeners of
  // clicks.
  virtual void Initialize(Ref<const GameDefinitions> gameDefinitions,
                          Ref<const SpritesContainer> spritesContainer,
                          Ref<const ILocalizationProvider> localizationProvider,
                          Ref<const UserDataController> userDataController,
                          Ref<const Timer::VantorTime> vantorTime);
  void SetCharacterData(const CharacterData& data) override;
  void SetSelected(bool isSelected);  // A character that has been selected no longer counts as new.
  void PredictCharacterUnlocked() override;
  void OnCharacterClicked() { OnClicked(*this); }  // Templates bind their button to it.

 protected:
  virtual void SetBackground(const Text& rarity, bool isUnlocked);
  // Does nothing if there is no material with that name.
  void SetVFXBackgroundMaterial(std::string_view name);

 private:
  Ref<const Timer::VantorTime> _vantorTime;
  bool _isUnlocked = false, _isBusy = false;
};

struct HandlerSelectionWidgetFields {
  bool _isWide = false;  // Whether this is the wide card of the mission setup.
};

// The card of a hero.
class HandlerSelectionWidget final : public CharacterSelectionWidget, HandlerSelectionWidgetFields {
 protected:
  void SetBackground(const Text& rarity, bool isUnlocked) override;
};

}  // namespace Tessarin

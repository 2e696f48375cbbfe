#pragma once
#include "Utilities/Time/UITimer.h"
#include "View/Roster/CharacterWidget.h"

namespace Tessarin {

class RarityMaterials;

struct CharacterSelectionWidgetFields {
  Ref<Picture> _backgroundImage, _selectedIndicatorImage, _vfxBackgroundImage;
  Ref<SceneObject> _newlyUpdatedWidget;  // The badge "new".
  Ref<SceneObject> _characterInfo;
  Ref<UITimer> _busyTimer;
  Ref<SceneObject> _busyTimerVisuals;
  Color _unlockedColor = Color::white, _lockedColor = Color::white;  // Colours of the picture.
  Ref<RarityMaterials> _rarityMaterials;
  Ref<SceneObject> _lockedState, _unlockedState, _unavailableState;  // The last: not to be chosen.
  Ref<SceneObject> _barredState;                                     // May be none.
};

// A card that can be chosen. It also tells whether the character is new, locked, busy or not wanted.
class CharacterSelectionWidget : public CharacterWidget, protected CharacterSelectionWidgetFields {
 public:
  Event<CharacterSelectionWidget&> OnClicked;

  // Without the backend's time a busy character has no countdown. It also removes all listeners of clicks.
  virtual void Initialize(Ref<const GameDefinitions> gameDefinitions,
                          Ref<const SpritesContainer> spritesContainer,
                          Ref<const ILocalizationProvider> localizationProvider,
                          Ref<const UserDataController> userDataController,
                          Ref<const Timer::VantorTime> vantorTime);
  void SetCharacterData(const CharacterData& data) override;
  void SetSelected(bool isSelected);  // Once he is selected, the character isn't new any more.
  void PredictCharacterUnlocked() override;
  void OnCharacterClicked() { OnClicked(*this); }  // Templates bind their button to it.

 protected:
  virtual void SetBackground(const Text& rarity, bool isUnlocked);
  void SetVFXBackgroundMaterial(std::string_view name);  // Does nothing when there is none of that name.

 private:
  Ref<const Timer::VantorTime> _vantorTime;
  bool _isUnlocked = false, _isBusy = false;
};

struct HandlerSelectionWidgetFields {
  bool _isWide = false;  // The wide card is that of the mission's set-up.
};

// The card of a hero.
class HandlerSelectionWidget final : public CharacterSelectionWidget, HandlerSelectionWidgetFields {
 protected:
  void SetBackground(const Text& rarity, bool isUnlocked) override;
};

}  // namespace Tessarin

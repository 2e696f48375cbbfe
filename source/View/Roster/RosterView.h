#pragma once
#include "View/FTUEView.h"
#include "View/Roster/CharacterSorter.h"
#include "View/Roster/RosterPopupWidget.h"
#include "View/ViewNeeds.h"
#include "engine/animation/NameHash.h"

namespace engine {
class Material;
}

namespace Tessarin {

class AssetLoaderController;
class ErrorFloatingTextWidget;
class RosterPopupWidget;
class RosterPopupWidgetController;
class WorldMapCharacterVisualsContainer;
struct CharacterDatabase;
struct CharacterTemplate;

// A character, with what is needed to show it close up.
struct CharacterInformation {
  CharacterSplinteredState State;
  const DataModels::Character* Definition = nullptr;
  Ref<SceneObject> PreviewPrefab;
  Vec3 PreviewCameraPosition;
  float PreviewInitialRotation = 0;  // Degrees.
};

// The animations of a roster screen: names of its animator's triggers and states.
struct RosterAnimationTriggers {
  Text _showPopup = "ShowPopup", _hidePopup = "HidePopup";
  Text _inUnlockedCharacter = "InUnlockedCharacter";  // The opening of the screen.
  Text _clickLockedCharacter = "ClickedLockedCharacter", _clickUnlockedCharacter = "ClickedUnlockedCharacter";
  Text _unlockCharacter = "UnlockCharacter";
  Text _showExtraInfoUnlocked = "ShowExtraInfoUnlocked", _hideExtraInfoUnlocked = "HideExtraInfoUnlocked";
  Text _showExtraInfoLocked = "ShowExtraInfoLocked", _hideExtraInfoLocked = "HideExtraInfoLocked";
  Text _out = "Out";

  int ShowPopupHash() const { return nameHash(_showPopup); }
  int HidePopupHash() const { return nameHash(_hidePopup); }
  int InUnlockedCharacterHash() const { return nameHash(_inUnlockedCharacter); }
  int ClickLockedCharacterHash() const { return nameHash(_clickLockedCharacter); }
  int ClickUnlockedCharacterHash() const { return nameHash(_clickUnlockedCharacter); }
  int UnlockCharacterHash() const { return nameHash(_unlockCharacter); }
  int ShowExtraInfoUnlockedHash() const { return nameHash(_showExtraInfoUnlocked); }
  int HideExtraInfoUnlockedHash() const { return nameHash(_hideExtraInfoUnlocked); }
  int ShowExtraInfoLockedHash() const { return nameHash(_showExtraInfoLocked); }
  int HideExtraInfoLockedHash() const { return nameHash(_hideExtraInfoLocked); }
  int OutHash() const { return nameHash(_out); }
};

struct RosterViewFields {
  RosterAnimationTriggers _animationNames;
  Ref<RosterPopupWidgetController> _rosterPopupWidget;
  Ref<ErrorFloatingTextWidget> _errorMessageWidget;
  Ref<Button> _backButton;
  Ref<SceneObject> _camera;  // Shows the character on the turntable.
};

// Base of the screens of heroes and creatures: the list of characters, which follows the player's data, the
// popups for upgrades, and the animations, of which one plays at a time. A state opens the screen and handles
// its events.
//
// While a popup is open, CanRequestBackAction is false, and the back key closes the popup.
class RosterView : public FTUEView,
                   public ILocalizedView,
                   public ISessionSpriteView,
                   public IUserDataView,
                   public IGameContentView,
                   public ITooltipControllerView,
                   protected RosterViewFields {
 public:
  struct ParamsBase {
    Ref<const CharacterDatabase> Characters;
    Ref<const WorldMapCharacterVisualsContainer> CharacterVisuals;
    std::shared_ptr<AssetLoaderController> AssetLoader;
    // Selected at first. If it is blank or unknown, the first character is selected.
    Text CharacterIdToFocus;
    // The faction of the selected mission, which changes the power of the characters.
    FactionTag MissionFactionTag = FactionTag::None;
  };

  // The state is null when the player doesn't own the character.
  Event<const Character&, const CharacterSplinteredState*> OnCharacterUnlockRequested;

  SceneObject& GetCamera() const { return *_camera; }
  void DisplayFloatingText(std::string_view messageLocKey);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;
  Steps DoAnimationAsync(int stateHash) override;

 protected:
  void PrepareRoster(const ParamsBase& params);  // The first step of PrepareOpening().
  void OnStartOpening() override;
  void OnStartClosing() override;  // Also starts the screen's closing animation.
  Steps DoClose() override;

  // Called when the player's characters have changed, including predicted changes. Overrides call this
  // function first.
  virtual void HandleUnlockablesDataUpdated();
  // Returns null if the player doesn't own the character.
  const CharacterSplinteredState* FindOwned(const Text& characterId) const;

  void ShowPopup(RosterPopupWidget& widget);
  virtual void HidePopup();
  virtual void HandlePopupClosed() {}  // Called when the popup has started to close.
  // Returns false as soon as the popup starts to close.
  bool IsRosterPopupWidgetShown() const {
    return _rosterPopupWidget->IsRosterPopupWidgetShown() && !_isPopupHiding;
  }

  // Each animation ends the previous one.
  void DoAnimation(int hash) { StartAnimation(DoAnimationAsync(hash)); }
  void DoOpeningAnimation();
  void StartAnimation(Steps steps);
  void StopCurrentAnimationCoroutine();
  bool IsPlaying(int stateHash) const;

  struct Preview {
    Ref<SceneObject> Figure;  // Null if it can't be loaded.
    // Set only for a character that the player doesn't own, and that has such a material.
    Ref<Material> LockedMaterial;
  };
  // Both assets stay loaded until ReleasePreviews(), which is called on closing. Returns nullopt if another
  // preview was requested or the screen was closed in the meantime.
  Task<std::optional<Preview>> LoadPreviewAsync(Ref<const CharacterTemplate> character, bool isOwned);
  void ReleasePreviews();

  void HandleCharacterUnlockRequested(const Character& definition, const CharacterSplinteredState* state) {
    OnCharacterUnlockRequested(definition, state);
  }
  RosterWidgetServices GetWidgetServices() const;
  const DataModels::GameContent& GetGameContent() const;

  ParamsBase _roster;
  std::vector<RosterEntry> _characters;  // All active characters of the content, in its order.
  int _lastAnimationTriggerHash = 0;

 private:
  Steps PlayPopupShowing();
  Steps PlayPopupHiding();
  Steps PlayOpening();

  std::shared_ptr<Routine> _currentAnimationCoroutine;
  bool _isPopupHiding = false;
  // By characters whose assets have to be released.
  std::vector<const CharacterTemplate*> _characterVisuals, _lockedMaterials;
  int _lastPreview = 0;
};

}  // namespace Tessarin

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

// A character with what it takes to show him from near.
struct CharacterInformation {
  CharacterSplinteredState State;
  const DataModels::Character* Definition = nullptr;
  Ref<SceneObject> PreviewPrefab;
  Vec3 PreviewCameraPosition;
  float PreviewInitialRotation = 0;  // Degrees.
};

// The animations of a roster screen: triggers of its animator, and the states of the same names.
struct RosterAnimationTriggers {
  Text _showPopup = "ShowPopup", _hidePopup = "HidePopup";
  Text _inUnlockedCharacter = "InUnlockedCharacter";  // The screen opens.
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
  Ref<SceneObject> _camera;  // Looks at the character on his turntable.
};

// Base of the screens of heroes and creatures: the list of characters, which follows the player's data, the popup in
// which they get better, and one animation at a time. A state opens it and does what it asks for.
//
// While a popup shows, CanRequestBackAction is false, and the back key closes the popup.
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
    Text CharacterIdToFocus;                          // Shown first. Blank or unknown: the first one.
    FactionTag MissionFactionTag = FactionTag::None;  // Of the selected mission, for the characters' power.
  };

  // The state is null for a character that the player doesn't own.
  Event<const Character&, const CharacterSplinteredState*> OnCharacterUnlockRequested;

  SceneObject& GetCamera() const { return *_camera; }
  void DisplayFloatingText(std::string_view messageLocKey);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;
  Steps DoAnimationAsync(int stateHash) override;

 protected:
  void PrepareRoster(const ParamsBase& params);  // The first step of PrepareOpening().
  void OnStartOpening() override;
  void OnStartClosing() override;  // Also begins the animation that ends the screen.
  Steps DoClose() override;

  // The player's characters have changed, in truth or by a prediction. Overrides call this one first.
  virtual void HandleUnlockablesDataUpdated();
  const CharacterSplinteredState* FindOwned(
      const Text& characterId) const;  // Null if the player doesn't own the character.

  void ShowPopup(RosterPopupWidget& widget);
  virtual void HidePopup();
  virtual void HandlePopupClosed() {}  // The popup has begun to hide.
  // False as soon as it begins to hide.
  bool IsRosterPopupWidgetShown() const {
    return _rosterPopupWidget->IsRosterPopupWidgetShown() && !_isPopupHiding;
  }

  // Each ends the one before it.
  void DoAnimation(int hash) { StartAnimation(DoAnimationAsync(hash)); }
  void DoOpeningAnimation();
  void StartAnimation(Steps steps);
  void StopCurrentAnimationCoroutine();
  bool IsPlaying(int stateHash) const;

  struct Preview {
    Ref<SceneObject> Figure;       // Null when it can't be loaded.
    Ref<Material> LockedMaterial;  // Only for a character that the player doesn't own, if he has one.
  };
  // Both stay loaded until ReleasePreviews(), which closing calls. The result is empty once another preview was
  // asked for, or when the screen has closed meanwhile.
  Task<std::optional<Preview>> LoadPreviewAsync(Ref<const CharacterTemplate> character, bool isOwned);
  void ReleasePreviews();

  void HandleCharacterUnlockRequested(const Character& definition, const CharacterSplinteredState* state) {
    OnCharacterUnlockRequested(definition, state);
  }
  RosterWidgetServices GetWidgetServices() const;
  const DataModels::GameContent& GetGameContent() const;

  ParamsBase _roster;
  std::vector<RosterEntry> _characters;  // All of the content that are switched on, in its order.
  int _lastAnimationTriggerHash = 0;

 private:
  Steps PlayPopupShowing();
  Steps PlayPopupHiding();
  Steps PlayOpening();

  std::shared_ptr<Routine> _currentAnimationCoroutine;
  bool _isPopupHiding = false;
  std::vector<const CharacterTemplate*> _characterVisuals,
      _lockedMaterials;  // Characters whose assets have to be released.
  int _lastPreview = 0;
};

}  // namespace Tessarin

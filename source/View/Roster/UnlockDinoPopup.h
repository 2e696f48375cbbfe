#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Popups/PopupData.h"
#include "GameData/Characters.h"
#include "Utilities/Scene/TimelineSkipPoints.h"
#include "View/Popups/Popup.h"
#include "View/Roster/RaisedQuality.h"

namespace engine {
class Button;
class Label;
class Picture;
class RigCamera;
class Timeline;
}  // namespace engine

namespace Tessarin {

class PrefabPreviewWidget;
class RarityColor;
class SpritesContainer;
struct CharacterTemplate;

// A creature that the player has just received.
struct UnlockDino {
  const DataModels::Character* Character = nullptr;
  Tessarin::CharacterSplinteredState CharacterSplinteredState;
  Ref<const Tessarin::CharacterTemplate> CharacterTemplate;
  Ref<SceneObject> CharacterPrefab;       // The character's model. Null if it could not be loaded.
  std::shared_ptr<const void> PrefabUse;  // Keeps the model in memory as long as it exists.
};

struct UnlockDinoPopupData : FTUEPopupData {
  std::vector<UnlockDino> UnlockableCharacters;  // Each creature is removed after its presentation.
  std::shared_ptr<const Tessarin::SpritesContainer> SpritesContainer;
  const List<Currency>* Currencies = nullptr;
  const Map<LevelableWithXp>* Masteries = nullptr;
  bool ShowDinosaurButton = false;  // Whether to show the button that opens the creatures' screen.

  // Raised when the player wants to see the creature on that screen.
  Event<const Text&> OnDinosaursRequested;
};

struct DinosaurRarityBackgrounds {
  Text Rarity;
  Ref<SceneObject> Background;
};

struct UnlockDinoPopupFields {
  Ref<Button> _skipAllButton, _continueButton, _dinosaursButton;
  Ref<TimelineDirector> _director;
  Ref<Timeline> _timeline;  // Plays for each creature.
  Text _skipTrack = "Skip Track";
  Ref<PrefabPreviewWidget> _prefabPreviewWidget;
  Ref<Light> _keylight;
  Ref<RigCamera> _camera;
  Ref<Label> _dinoNameText, _rarityText, _masteryText;
  Ref<RarityColor> _rarityColors;
  List<DinosaurRarityBackgrounds> _vfxRarityBackgrounds;
  List<Ref<Picture>> _dinoMasterIcons;  // Icons of the creature's mastery.
};

// Presents the player's new creatures on a pedestal, one after the other. The player can skip to the markers
// of the timeline's skip track, each of which must call SkipPoint().
class UnlockDinoPopup final : public Popup, UnlockDinoPopupFields {
 public:
  using Parameters = std::shared_ptr<UnlockDinoPopupData>;

  // Returns an empty text before the first one.
  const Text& GetCurrentDinosaurId() const { return _currentDinosaurId; }
  const Ref<RigCamera>& GetCamera() const { return _camera; }
  void SkipPoint() { _skipPoints.Pass(); }
  void Skip();

 protected:
  bool ShouldOpen(const Args& args) override;
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void StartSequence();
  Task<> PlaySequenceAsync();
  void EndSequence();
  void ShowDinosaur(UnlockDino dinosaur);
  void ShowTexts(const DataModels::Character& character, const Text& name);
  void SetButtons(bool isPlayingSequence);
  void HandleContinueClicked();

  Parameters _data;
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  TimelineSkipPoints _skipPoints;
  std::optional<RaisedQuality> _quality;
  UnlockDino _shown;  // Keeps the shown model in memory.
  Text _currentDinosaurId = "";
};

}  // namespace Tessarin

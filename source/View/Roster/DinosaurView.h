#pragma once
#include "View/Roster/RaisedQuality.h"
#include "View/Roster/RosterView.h"

namespace engine {
class GridLayout;
}

namespace Tessarin {

class CharacterWidget;
class CharacterWidgetPoolingScrollHandler;
class CompanionSelectionWidget;
class DinoAbilityPanel;
class DinoInfoPanel;
class DinoRankUpRosterWidget;
class DinoUnlockPanel;
class DinoUpgradePanel;
class GameObjectPoolerComponent;
class LevelUpRosterWidget;
class PrefabPreviewWidget;

struct DinosaurRarityPrefabs {
  Text Rarity;
  Ref<SceneObject> Prefab;
};
struct DinosaurRarityEffect {
  Text Rarity;
  Ref<GameObjectPoolerComponent> Pool;  // Contains ParticleEffects.
};

struct DinosaurViewFields {
  Ref<CharacterWidgetPoolingScrollHandler> _characterPoolHandler;  // Contains CompanionSelectionWidgets.
  Ref<GridLayout> _characterGridLayoutGroup;                       // Determines how many cards are in a row.
  Ref<SceneObject> _previewSection;                                // Hidden until the first model is shown.
  Ref<PrefabPreviewWidget> _prefabPreview;
  Ref<Light> _keylight;
  List<DinosaurRarityPrefabs> _vfxRarityBackgrounds;  // Shown behind the models of owned creatures.
  List<DinosaurRarityEffect> _vfxRarityLevelUps;      // One of them plays for a new level or rank.
  Ref<SceneObject> _levelUpEffectParent;
  Ref<DinoInfoPanel> _infoPanel;
  Ref<DinoAbilityPanel> _abilityPanel;
  Ref<DinoUpgradePanel> _upgradePanel;
  Ref<DinoUnlockPanel> _unlockPanel;
  Ref<Button> _showInfoButton, _closeInfoButton;  // They open and close the information about the creature.
  Ref<Button> _showFindButton;
  Ref<LevelUpRosterWidget> _levelUpRosterWidget;
  Ref<DinoRankUpRosterWidget> _dinoRankUpRosterWidget;
};

// The screen of the creatures: the player's own ones, and those that can be unlocked. It shows the selected
// creature on a turntable, with buttons to unlock it or to raise its level and rank.
class DinosaurView final : public RosterView, DinosaurViewFields {
 public:
  struct Parameters : ParamsBase {
    // The tutorial points at this creature, so it is placed near the start of the list. May be empty.
    Text RankUpFTUEDinosaurId;
  };

  // The state handles these. It reads the creature's level and rank from the player's data.
  Event<const Character&, const CostList&> OnLevelUpRequested, OnRankUpRequested;
  // Passes what the DNA is needed for, or nullopt.
  Event<const Character&, const std::optional<Cost>&> OnFindPopupRequested;
  Event<const Character&> OnBuyCharacterRequested;

  // Call the first function when the player's data has the new level or rank and the backend has not
  // confirmed it yet. When it has answered, call the second one; after a refusal the data has the old values
  // again.
  void StartCompanionLevelUp(const Character& character);
  void CompleteCompanionLevelUp(const Character& character, bool wasSuccessful);
  void StartCompanionRankUp(const Character& character);
  void CompleteCompanionRankUp(const Character& character, bool wasSuccessful);

  // Call it when a creature was unlocked while the screen is open, whether or not it is the selected one.
  void UpdateUnlockedCharacters();
  void HideRosterWidgetPopup() { HidePopup(); }
  Text GetCurrentCharacterId() const;  // Returns an empty text when none is selected.

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void OnEndClosing() override;
  void SetupAnimationEnd() override;
  void HandleUnlockablesDataUpdated() override;
  void HandlePopupClosed() override;

 private:
  const CharacterSplinteredState* FindSelectedState() const;
  bool IsSelected(const Character& character) const { return _currentCharacter == &character; }

  void FillShownCharacters();
  void ShowCompanions();
  int FindIndex(std::string_view characterId) const;  // Returns -1 for a creature that is not in the list.
  void ShowCard(CharacterWidget& widget, int index);
  void HideCard(CharacterWidget& widget);
  // Returns null for a card that is scrolled out of view.
  CompanionSelectionWidget* FindCard(const Character& character) const;
  void FillCard(CompanionSelectionWidget& card, const Character& character) const;

  void Select(const Character& character);
  void ShowSelected();
  Task<> ShowFigureAsync(bool isOwned);
  void PlaySelection(bool isOwned);
  Steps PlayAfterOpening(int stateHash);
  Steps PlayUnlocking();
  void RefreshProgress(const Character& character);
  void RefreshIndicators() const;
  using FillPopup = void (DinosaurView::*)();
  void StartUpgrade(const Character& character, RosterPopupWidget& popup, FillPopup fillPopup);
  void CompleteUpgrade(const Character& character, bool wasSuccessful, const RosterPopupWidget& popup,
                       FillPopup fillPopup);
  void PlayLevelUpVFX(const Text& rarity);
  Steps PlayEffect(Ref<GameObjectPoolerComponent> pool);

  void OpenLevelUpPopup();
  void OpenRankUpPopup();
  void FillLevelUpPopup();
  void FillRankUpPopup();
  void ShowUpgradePopup(RosterPopupWidget& popup);
  void MoveFigureAside() const;
  void MoveFigureBack() const;
  void HandleLevelUpAnimationFinished();
  void HandleRankUpAnimationFinished();
  void RequestFindPopup();
  void OpenBio();
  void CloseBio();

  Text _rankUpFTUEDinosaurId;
  std::vector<RosterEntry> _currentlyShownCharacters;  // In the order of their cards.
  const Character* _currentCharacter = nullptr;        // The selected creature.
  Ref<const CharacterTemplate> _currentCharacterTemplate;
  bool _isShownAsOwned = false;
  bool _isBioOpen = false;
  std::optional<RaisedQuality> _quality;
};

}  // namespace Tessarin

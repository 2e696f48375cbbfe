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
  Ref<GameObjectPoolerComponent> Pool;  // Holds ParticleEffects.
};

struct DinosaurViewFields {
  Ref<CharacterWidgetPoolingScrollHandler> _characterPoolHandler;  // Holds CompanionSelectionWidgets.
  Ref<GridLayout> _characterGridLayoutGroup;                       // Tells how many cards stand in a line.
  Ref<SceneObject> _previewSection;                                // Hidden until there is a first figure.
  Ref<PrefabPreviewWidget> _prefabPreview;
  Ref<Light> _keylight;
  List<DinosaurRarityPrefabs> _vfxRarityBackgrounds;  // Behind the figures of owned creatures.
  List<DinosaurRarityEffect> _vfxRarityLevelUps;      // One plays for a new level or rank.
  Ref<SceneObject> _levelUpEffectParent;
  Ref<DinoInfoPanel> _infoPanel;
  Ref<DinoAbilityPanel> _abilityPanel;
  Ref<DinoUpgradePanel> _upgradePanel;
  Ref<DinoUnlockPanel> _unlockPanel;
  Ref<Button> _showInfoButton, _closeInfoButton;  // Of what is told about the creature.
  Ref<Button> _showFindButton;
  Ref<LevelUpRosterWidget> _levelUpRosterWidget;
  Ref<DinoRankUpRosterWidget> _dinoRankUpRosterWidget;
};

// The player's creatures and those that he can still get. He sees the selected one on a turntable, and unlocks it or raises
// its level and rank here.
class DinosaurView final : public RosterView, DinosaurViewFields {
 public:
  struct Parameters : ParamsBase {
    Text RankUpFTUEDinosaurId;  // The tutorial points at this one, so it stands near the top. May be empty.
  };

  // The state answers these; it finds the creature's level and rank in the player's data.
  Event<const Character&, const CostList&> OnLevelUpRequested, OnRankUpRequested;
  // With what the DNA is needed for, if anything.
  Event<const Character&, const std::optional<Cost>&> OnFindPopupRequested;
  Event<const Character&> OnBuyCharacterRequested;

  // The player's data already has the new level or rank, which the backend may still refuse. Then it has the old one
  // again when the second function is called.
  void StartCompanionLevelUp(const Character& character);
  void CompleteCompanionLevelUp(const Character& character, bool wasSuccessful);
  void StartCompanionRankUp(const Character& character);
  void CompleteCompanionRankUp(const Character& character, bool wasSuccessful);

  // A creature has been unlocked while the screen is open, not always the selected one.
  void UpdateUnlockedCharacters();
  void HideRosterWidgetPopup() { HidePopup(); }
  Text GetCurrentCharacterId() const;  // Empty when none is selected.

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
  int FindIndex(std::string_view characterId) const;  // -1 when it isn't shown.
  void ShowCard(CharacterWidget& widget, int index);
  void HideCard(CharacterWidget& widget);
  CompanionSelectionWidget* FindCard(const Character& character) const;  // Null when it is out of view.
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
  void TakeUpgradeBack(const Character& character, FillPopup fillPopup);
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
  const Character* _currentCharacter = nullptr;        // The selected one.
  Ref<const CharacterTemplate> _currentCharacterTemplate;
  bool _isShownAsOwned = false;
  bool _isBioOpen = false;
  std::optional<RaisedQuality> _quality;
};

}  // namespace Tessarin

#pragma once
#include "View/Roster/HeroEquipmentWidget.h"
#include "View/Roster/RaisedQuality.h"
#include "View/Roster/RosterView.h"

namespace engine {
class Light;
class ScrollView;
}  // namespace engine

namespace Tessarin {

class DinoProgressBarWidget;
class EquipUpgradeRosterWidget;
class HandlerSelectionWidget;
class HeroProfileWidget;
class IntValueWidget;
class LevelUpRosterWidget;
class PrefabPreviewWidget;
struct EquipmentDatabase;

struct CharacterViewFields {
  Ref<PrefabPreviewWidget> _prefabPreview;
  Ref<Light> _keylight;
  // There must be as many cards as heroes, and as many equipment widgets as a hero has pieces at the most.
  // The others are hidden.
  List<Ref<HandlerSelectionWidget>> _characterWidgets;
  List<Ref<HeroEquipmentWidget>> _equipmentWidgets;
  Ref<HeroProfileWidget> _profile;
  // Objects for heroes that the player owns, and for the others.
  Ref<SceneObject> _ownedState, _notOwnedState;

  Ref<IntValueWidget> _levelWidget;
  Ref<Button> _affordableLevelUpButton, _unaffordableLevelUpButton;
  List<Ref<Label>> _levelUpButtonTexts;  // The labels of both buttons.
  Ref<SceneObject> _levelUpButtonIcon;
  Ref<DinoProgressBarWidget> _levelUpProgressBarWidget;
  Text _notEnoughCurrencyColor;
  Ref<SceneObject> _levelUpCostContainer;
  Ref<Picture> _levelUpXpCostIcon, _levelUpCostIcon;
  Ref<Label> _levelUpXpCostText, _levelUpCostText;
  Ref<LevelUpRosterWidget> _levelUpRosterWidget;
  Ref<EquipUpgradeRosterWidget> _equipUpgradeRosterWidget;

  Ref<Button> _unlockButton;
  Ref<SceneObject> _unlockCost;  // Hidden if the hero is free.
  Ref<Label> _requiredCurrencyText, _currentCurrencyText;
  Ref<Picture> _currencyImage;

  Ref<SceneObject> _infoPanel;  // The hero's biography.
  Ref<Button> _showInfoButton, _closeInfoButton;
  Ref<ScrollView> _biographyScrollRect;
};

// The screen of the heroes: the selected one on a turntable, with attributes, equipment and upgrades.
//
// Upgrades are shown before the backend has confirmed them. The state changes the player's data and calls a
// Start… function, and the Complete… function when the answer has arrived. After a failure that shows the
// restored data.
class CharacterView final : public RosterView, CharacterViewFields {
 public:
  struct Parameters : ParamsBase {
    Ref<const EquipmentDatabase> Equipments;
  };

  // The listener may change the player's data, and so what the screen shows.
  Event<const Character&, const CharacterSplinteredState&, const CostList&> OnLevelUpRequested;
  Event<const CharacterSplinteredState&, const Text&, const CostList&> OnEquipmentUpgradeRequested;

  Text CurrentCharacterId() const { return _definition ? _definition->id : Text(); }

  void StartLevelUp(const Character& character);
  void CompleteLevelUp(const Character& character, bool wasSuccessful);
  void StartEquipmentUpgrade(const Text& equipmentId);
  void CompleteEquipmentUpgrade(const Text& equipmentId, bool wasSuccessful);
  void UnlockCharacter();  // Call it when the request was sent to the backend.
  void CompleteCharacterUnlock(bool wasSuccessful);

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Aldoran::Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;
  void HandleUnlockablesDataUpdated() override;
  void HidePopup() override;

 private:
  void ListenToPanels();

  std::vector<const RosterEntry*> GetCurrentlyShownHeroes() const;
  void UpdateCharacterWidgets();
  void SelectCharacter(std::size_t index, bool shouldAnimate);
  void ShowHero(const Character& hero, bool canPlayAnimation);
  void RefreshHero();
  void PlayClickAnimation();
  void ShowPreviewIfChanged();
  Task<> ShowPreviewAsync();

  const CharacterSplinteredState* GetState() const { return _splinteredState ? &*_splinteredState : nullptr; }
  int GetDisplayedLevel() const { return _splinteredState ? _splinteredState->data.level : 1; }
  int GetMaxLevelForCurrentRank(const Character& hero) const;
  bool IsBelowLevelCap() const { return GetDisplayedLevel() < GetMaxLevelForCurrentRank(*_definition); }
  CostList GetLevelUpCosts() const;
  void UpdateLevel();
  void ShowLevelUpPrice(const CostList& costs, std::string_view currencyGroup, const Ref<Label>& text,
                        const Ref<Picture>& icon) const;
  void ShowUnlockPrice();

  void SetupEquipmentWidgets();
  void UpdateEquipmentWidgets();
  void TeardownEquipmentWidgets();
  HeroEquipmentWidget* FindEquipmentWidget(const Text& equipmentId) const;

  void InvokeLevelUpRequested();
  void FillLevelUpPopup();
  void InvokeEquipmentUpgradeRequested(HeroEquipmentWidget& widget);
  void HandleEquipmentUpgradeAnimationFinishing(int equipmentLevel);

  Steps PlayUnlock();
  void ShowInfo();
  void HideInfo();
  Steps PlayInfoHiding();

  Ref<const EquipmentDatabase> _equipmentDatabase;
  std::optional<RaisedQuality> _raisedQuality;
  Ref<HandlerSelectionWidget> _selectedWidget;
  const Character* _definition = nullptr;  // Null while the screen is closed.
  // The state of the selected hero, if the player owns it.
  std::optional<CharacterSplinteredState> _splinteredState;
  Text _previewedHero;  // The hero whose model is shown or being loaded.
  bool _isPreviewUnlocked = false;
  bool _isInfoOpen = false;
};

}  // namespace Tessarin

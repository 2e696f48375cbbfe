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
  // There have to be as many cards as heroes, and as many equipment widgets as pieces that a hero has at the most. Those
  // that are left over are hidden.
  List<Ref<HandlerSelectionWidget>> _characterWidgets;
  List<Ref<HeroEquipmentWidget>> _equipmentWidgets;
  Ref<HeroProfileWidget> _profile;
  Ref<SceneObject> _ownedState, _notOwnedState;  // What only one kind of hero has.

  Ref<IntValueWidget> _levelWidget;
  Ref<Button> _affordableLevelUpButton, _unaffordableLevelUpButton;
  List<Ref<Label>> _levelUpButtonTexts;  // On both of them.
  Ref<SceneObject> _levelUpButtonIcon;
  Ref<DinoProgressBarWidget> _levelUpProgressBarWidget;
  Text _notEnoughCurrencyColor;
  Ref<SceneObject> _levelUpCostContainer;
  Ref<Picture> _levelUpXpCostIcon, _levelUpCostIcon;
  Ref<Label> _levelUpXpCostText, _levelUpCostText;
  Ref<LevelUpRosterWidget> _levelUpRosterWidget;
  Ref<EquipUpgradeRosterWidget> _equipUpgradeRosterWidget;

  Ref<Button> _unlockButton;
  Ref<SceneObject> _unlockCost;          // Hidden for a hero who costs nothing.
  Ref<Sprite> _unaffordableUnlockPlate;  // Under the unlock button, which still tells what is missing.
  Ref<Label> _requiredCurrencyText, _currentCurrencyText;
  Ref<Picture> _currencyImage;

  Ref<SceneObject> _infoPanel;  // His biography and abilities.
  Ref<Button> _showInfoButton, _closeInfoButton;
  Ref<ScrollView> _biographyScrollRect;
};

// The screen of the heroes: one of them on a turntable, with his values, his equipment and what makes him better.
//
// Upgrades show before the backend has confirmed them. The state changes the player's data and calls a Start… function;
// when the answer is there, it calls the Complete… function, which after a failure shows the data again.
class CharacterView final : public RosterView, CharacterViewFields {
 public:
  struct Parameters : ParamsBase {
    Ref<const EquipmentDatabase> Equipments;
  };

  // The listener may change the player's data, and with it what the screen shows.
  Event<const Character&, const CharacterSplinteredState&, const CostList&> OnLevelUpRequested;
  Event<const CharacterSplinteredState&, const Text&, const CostList&> OnEquipmentUpgradeRequested;

  Text CurrentCharacterId() const { return _definition ? _definition->id : Text(); }

  void StartLevelUp(const Character& character);
  void CompleteLevelUp(const Character& character, bool wasSuccessful);
  void StartEquipmentUpgrade(const Text& equipmentId);
  void CompleteEquipmentUpgrade(const Text& equipmentId, bool wasSuccessful);
  void UnlockCharacter();  // The backend is being asked.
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
  void HandleUpgradePaid();
  void InvokeEquipmentUpgradeRequested(HeroEquipmentWidget& widget);
  void HandleEquipmentUpgradeAnimationFinishing(int equipmentLevel);

  Steps PlayUnlock();
  void ShowInfo();
  void HideInfo();
  Steps PlayInfoHiding();

  Ref<const EquipmentDatabase> _equipmentDatabase;
  std::optional<RaisedQuality> _raisedQuality;
  Ref<HandlerSelectionWidget> _selectedWidget;
  const Character* _definition = nullptr;                    // Null while the screen is closed.
  std::optional<CharacterSplinteredState> _splinteredState;  // Of the shown hero, if the player owns him.
  Text _previewedHero;                                       // Whose figure is there, or being loaded.
  bool _isPreviewUnlocked = false;
  bool _isInfoOpen = false;
};

}  // namespace Tessarin

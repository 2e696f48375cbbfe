#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Rules/Formulas.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;

struct LevelUpRosterWidgetFields {
  Ref<Button> _affordableLevelUpButton, _unaffordableLevelUpButton;  // One of them shows, below the cap.
  bool _shouldCheckLevelCap = false;  // At the cap of the character's rank the next button takes their place.
  Ref<Button> _levelCapReachedLevelUpButton;  // May be null.
  Ref<SceneObject> _currencyContainer;        // The price in coins.
  Ref<Label> _currencyValueText;
  Ref<Picture> _currencyImage;
  bool _useProgressBar = false;  // Shows the second currency as a bar, and otherwise as the numbers below.
  Ref<DinoProgressBarWidget> _progressBarWidget;
  Ref<SceneObject> _xpContainer;  // May be null with a bar, like all that belongs to it.
  Ref<Label> _requiredXpText, _currentXpText;
  Ref<Picture> _xpImage, _xpBackgroundImage;
  Ref<Label> _powerIncreaseText, _healthIncreaseText, _attackIncreaseText;
};

// The popup in which a hero or a creature gets its next level: the price in coins and experience, and what it brings.
// A derived popup may raise something else, and ask for another second currency.
class LevelUpRosterWidget : public RosterPopupWidget, protected LevelUpRosterWidgetFields {
 public:
  // The listener may fill the popup anew: copy what is needed afterwards.
  Event<const Character&, const CharacterSplinteredState&, const CostList&> OnLevelUpRequested;

  void Initialize(const RosterWidgetServices& services) override;

  // The level is the one that the screen shows, the costs are those of the next one.
  void SetData(const Character& definition, const CharacterSplinteredState& state, CostList costs, int level);

 protected:
  // Without incrementLevel the next step is a rank.
  void SetData(const Character& definition, const CharacterSplinteredState& state, CostList costs, int level,
               int rank, bool incrementLevel);

  void RegisterLevelUpEvent() override;
  void UnregisterLevelUpEvent() override;
  void SetCosts() override;

  virtual void LogSecondCurrencyError() {}  // Called when the price has no cost of the second group.
  virtual std::string_view GetSecondCurrencyGroup() const;

  const Character* _characterDefinition = nullptr;
  std::optional<CharacterSplinteredState> _splinteredState;

 private:
  void InvokeLevelUpRequested();
  bool ShowSecondCurrency();  // False: the player can't pay it.
  void ShowXpNumbers(const Cost& cost) const;
  void UpdateOffset(int level, int rank, bool incrementLevel);
  void UpdateAttributeText() const;

  FormulaOffsets _currentLevelOffset, _nextLevelOffset;
};

}  // namespace Tessarin

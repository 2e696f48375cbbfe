#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Rules/Formulas.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;

struct LevelUpRosterWidgetFields {
  // Only one of them is shown.
  Ref<Button> _affordableLevelUpButton, _unaffordableLevelUpButton;
  bool _shouldCheckLevelCap =
      false;  // Whether the next button replaces them at the highest level of the rank.
  Ref<Button> _levelCapReachedLevelUpButton;  // May be null.
  Ref<SceneObject> _currencyContainer;        // The price in coins.
  Ref<Label> _currencyValueText;
  Ref<Picture> _currencyImage;
  bool _useProgressBar = false;  // Shows the second currency as a bar instead of the numbers below.
  Ref<DinoProgressBarWidget> _progressBarWidget;
  Ref<SceneObject> _xpContainer;  // May be null if the bar is used, like the members that belong to it.
  Ref<Label> _requiredXpText, _currentXpText;
  Ref<Picture> _xpImage, _xpBackgroundImage;
  Ref<Label> _powerIncreaseText, _healthIncreaseText, _attackIncreaseText;
};

// The popup that raises the level of a hero or a creature, with the price in coins and experience, and the
// improvements. Derived popups may raise something else, and use another second currency.
class LevelUpRosterWidget : public RosterPopupWidget, protected LevelUpRosterWidgetFields {
 public:
  // The listener may change the popup's data: copy what is needed afterwards.
  Event<const Character&, const CharacterSplinteredState&, const CostList&> OnLevelUpRequested;

  void Initialize(const RosterWidgetServices& services) override;

  // The level is the displayed one; the costs are those of the next level.
  void SetData(const Character& definition, const CharacterSplinteredState& state, CostList costs, int level);

 protected:
  // With `incrementLevel` false the next step is a higher rank.
  void SetData(const Character& definition, const CharacterSplinteredState& state, CostList costs, int level,
               int rank, bool incrementLevel);

  void RegisterLevelUpEvent() override;
  void UnregisterLevelUpEvent() override;
  void SetCosts() override;

  virtual void LogSecondCurrencyError() {}  // Called when the price contains no currency of the second group.
  virtual std::string_view GetSecondCurrencyGroup() const;

  const Character* _characterDefinition = nullptr;
  std::optional<CharacterSplinteredState> _splinteredState;

 private:
  void InvokeLevelUpRequested();
  bool ShowSecondCurrency();  // Returns whether the player can pay it.
  void ShowXpNumbers(const Cost& cost) const;
  void UpdateOffset(int level, int rank, bool incrementLevel);
  void UpdateAttributeText() const;

  FormulaOffsets _currentLevelOffset, _nextLevelOffset;
};

}  // namespace Tessarin

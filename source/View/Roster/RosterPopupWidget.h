#pragma once
#include "GameData/Currencies.h"
#include "GameData/Rewards.h"
#include "Utilities/Texts/InjectCssUtils.h"
#include "View/Tutorial/FTUEWidget.h"
#include "framework/Names.h"

namespace engine {
class Animator;
class Button;
class Label;
class Picture;
struct StateInfo;
}  // namespace engine
namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class CharacterSimpleLevelWidget;
class GameDefinitions;
class SpritesContainer;
class UserDataController;

// What the widgets of the roster screens work with. A view has them all.
struct RosterWidgetServices {
  Ref<const GameDefinitions> gameDefinitions;
  Ref<const SpritesContainer> spritesContainer;
  Ref<const UserDataController> userDataController;
  Ref<const ILocalizationProvider> localizationProvider;

  const GameContent& GetGameContent() const;
  // The first cost in a currency of that group, such as "BasicCurrency", or null.
  const Cost* TryGetCost(const CostList& costs, std::string_view currencyGroup) const;
  // The amount, in the given colour when the player can't pay it.
  std::string GetPriceText(const Cost& cost, const Text& notEnoughColor) const;
  // Shows the price in a currency of that group. Null, and nothing changes, when there is none.
  const Cost* ShowPrice(const CostList& costs, std::string_view currencyGroup, const Text& notEnoughColor,
                        Label& text, Picture& icon) const;
};

struct RosterPopupWidgetFields {
  Ref<Animator> _animator;
  // States of the animator, and the triggers of the same names. Each of them carries a BaseAnimatorState.
  Text _animatorOpenStateAndTriggerName = "Open";
  Text _animatorLevelUpStateAndTriggerName = "LevelUp";
  Text _animatorLevelUpFastStateAndTriggerName = "LevelUpFast";  // For an upgrade right after another one.
  Text _animatorFinishLevelUpStateAndTriggerName = "FinishLevelUp";
  Ref<CharacterSimpleLevelWidget> _previousLevelWidget, _currentLevelWidget,
      _nextLevelWidget;                             // Any may be null.
  InjectCssUtils::CssText _currentCurrencyCssText;  // Of what the player has.
  Text _notEnoughCurrencyColor;                     // Of a price that he can't pay.
  Text _levelUpSFX;                                 // A sound event; may be blank.
};

// Base of the popups in which a character, or something of his, gets better by one level. They show and ask; the
// screen decides, and fills them anew after each step. Prices follow the player's balance by themselves.
class RosterPopupWidget : public FTUEWidget, protected RosterPopupWidgetFields {
 public:
  Event<int> OnFinishingLevelUpAnimation;  // Passes the level that the popup shows.

  virtual void Initialize(const RosterWidgetServices& services);  // At each opening of the screen.
  void LevelUp();                                                 // Only the animation and its sound.
  void SetLevel(int level);
  void Clean();  // Before it is switched off.

 protected:
  virtual void RegisterLevelUpEvent() = 0;  // Begins to listen to the popup's buttons.
  virtual void UnregisterLevelUpEvent() = 0;
  virtual void SetCosts() = 0;  // Shows the price. Called again whenever a balance changes.

  void SetLevelBasedData(CostList levelUpCostList, int level);
  // Shows the price in a currency of that group, or hides the container when there is none. False: the player can't
  // pay it.
  bool ShowPrice(std::string_view currencyGroup, SceneObject& container, Label& text, Picture& icon) const;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

  RosterWidgetServices _services;
  CostList _costList;  // Of the next step.
  int _displayedLevel = 0;

 private:
  void AddCurrencyListeners();
  void RemoveCurrencyListeners();
  void HandleStateExit(const StateInfo& state);
  void StartAnimation(int stateHash, bool isLevelingUp);
  void SetupForAnimation(bool isAnimating);
  void ResetAnimator();

  int _openHash = 0, _levelUpHash = 0, _levelUpFastHash = 0, _finishLevelUpHash = 0;
  bool _isLevelingUp = false;
};

struct RosterPopupWidgetControllerFields {
  Ref<Button> _backButton, _areaBackButton;  // The second one is all that lies around the popup.
};

// The part of a roster screen in which its popups show, one at a time.
class RosterPopupWidgetController final : public Component, RosterPopupWidgetControllerFields {
 public:
  Event<> OnBackRequested;

  void Show(RosterPopupWidget& widget);  // Cleans up the one before it.
  void Clean();
  bool IsRosterPopupWidgetShown() const { return static_cast<bool>(_currentRosterPopupWidget); }

 protected:
  void onCreated() override;

 private:
  Ref<RosterPopupWidget> _currentRosterPopupWidget;
};

}  // namespace Tessarin

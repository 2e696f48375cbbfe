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

// The services that the widgets of the roster screens need. Every view can provide them.
struct RosterWidgetServices {
  Ref<const GameDefinitions> gameDefinitions;
  Ref<const SpritesContainer> spritesContainer;
  Ref<const UserDataController> userDataController;
  Ref<const ILocalizationProvider> localizationProvider;

  const GameContent& GetGameContent() const;
  // Returns the first cost in a currency of that group, such as "BasicCurrency", or null.
  const Cost* TryGetCost(const CostList& costs, std::string_view currencyGroup) const;
  // Returns the amount, in the given colour if the player can't pay it.
  std::string GetPriceText(const Cost& cost, const Text& notEnoughColor) const;
  // Shows the price in a currency of that group and returns it. Returns null and changes nothing if there is
  // none.
  const Cost* ShowPrice(const CostList& costs, std::string_view currencyGroup, const Text& notEnoughColor,
                        Label& text, Picture& icon) const;
};

struct RosterPopupWidgetFields {
  Ref<Animator> _animator;
  // Names of the animator's states and of their triggers. Each state needs a BaseAnimatorState.
  Text _animatorOpenStateAndTriggerName = "Open";
  Text _animatorLevelUpStateAndTriggerName = "LevelUp";
  // For an upgrade that directly follows another one.
  Text _animatorLevelUpFastStateAndTriggerName = "LevelUpFast";
  Text _animatorFinishLevelUpStateAndTriggerName = "FinishLevelUp";
  // Any may be null.
  Ref<CharacterSimpleLevelWidget> _previousLevelWidget, _currentLevelWidget, _nextLevelWidget;
  InjectCssUtils::CssText _currentCurrencyCssText;  // The format of the player's amount.
  Text _notEnoughCurrencyColor;                     // The colour of a price that the player can't pay.
  Text _levelUpSFX;                                 // A sound event. May be blank.
};

// Base of the popups that raise the level of a character or of its equipment. They only show data and report
// requests; the screen handles those and sets the data again after each step. Prices are updated with the
// player's balance.
class RosterPopupWidget : public FTUEWidget, protected RosterPopupWidgetFields {
 public:
  Event<int> OnFinishingLevelUpAnimation;  // Passes the displayed level.

  virtual void Initialize(const RosterWidgetServices& services);  // Call it at each opening of the screen.
  void LevelUp();                                                 // Only plays the animation and the sound.
  void SetLevel(int level);
  void Clean();  // Call it before deactivating the popup.

 protected:
  virtual void RegisterLevelUpEvent() = 0;  // Adds the listeners of the popup's buttons.
  virtual void UnregisterLevelUpEvent() = 0;
  virtual void SetCosts() = 0;  // Shows the price. Called again after each change of a balance.

  void SetLevelBasedData(CostList levelUpCostList, int level);
  // Shows the price in a currency of that group, or hides the container when there is none. False: the player can't
  // pay it.
  bool ShowPrice(std::string_view currencyGroup, SceneObject& container, Label& text, Picture& icon) const;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

  RosterWidgetServices _services;
  CostList _costList;  // The price of the next step.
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
  Ref<Button> _backButton, _areaBackButton;  // The second button fills the area around the popup.
};

// The part of a roster screen that shows its popups, one at a time.
class RosterPopupWidgetController final : public Component, RosterPopupWidgetControllerFields {
 public:
  Event<> OnBackRequested;

  void Show(RosterPopupWidget& widget);  // Calls Clean() on the previous one.
  void Clean();
  bool IsRosterPopupWidgetShown() const { return static_cast<bool>(_currentRosterPopupWidget); }

 protected:
  void onCreated() override;

 private:
  Ref<RosterPopupWidget> _currentRosterPopupWidget;
};

}  // namespace Tessarin

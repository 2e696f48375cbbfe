#pragma once
#include "Data/Models/SplinteredStates.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;
class IntValueWidget;
class ItemAmountWidget;

// A button that opens an upgrade, with its price.
struct DinoUpgradeButton {
  Ref<Button> Affordable;
  Ref<Button> Unaffordable;  // Replaces the other button when the upgrade is not possible now.
  Ref<Label> UnaffordableText;
  Ref<SceneObject> Icon, Costs;  // Hidden when no higher level or rank exists.
  Ref<Picture> CostIcon;         // The icon of the coins.
  Ref<Label> CostText;
};

struct DinoUpgradePanelFields {
  Ref<IntValueWidget> _levelWidget, _rankWidget;
  DinoUpgradeButton _levelUp, _rankUp;
  Ref<Picture> _dinoLevelUpXpCostIcon;
  Ref<Label> _dinoLevelUpXpCostText;
  // The player's DNA, compared with the price of the next rank.
  Ref<DinoProgressBarWidget> _rankProgressBarWidget;
  Text _notEnoughCurrencyColor;
};

// The level and rank of one of the player's creatures, with buttons to raise them.
class DinoUpgradePanel final : public Component, DinoUpgradePanelFields {
 public:
  Event<> OnLevelUpClicked, OnRankUpClicked;

  void Initialize(RosterWidgetServices services);
  void Show(const Character& character, const CharacterSplinteredState& state);

 protected:
  void onCreated() override;

 private:
  void ShowLevel(const Character& character, const CharacterSplinteredState& state);
  void ShowRank(const Character& character, const CharacterSplinteredState& state);
  void ShowButton(const DinoUpgradeButton& button, bool isAvailable, bool isAtEnd, std::string_view textKey,
                  const CostList& costs) const;

  RosterWidgetServices _with;
};

struct DinoUnlockPanelFields {
  Ref<ItemAmountWidget> _currencyWidget;  // The price.
  Ref<Button> _unlockButton;
  Ref<Label> _currentCurrencyText;  // The player's amount of that currency.
  InjectCssUtils::CssText _currencyCssText;
  Text _notEnoughCurrencyColor;
};

// The price of a creature that the player doesn't own.
class DinoUnlockPanel final : public Component, DinoUnlockPanelFields {
 public:
  Event<> OnUnlockClicked;

  void Initialize(RosterWidgetServices services);
  void Show(const Character& character);

 protected:
  void onCreated() override;

 private:
  RosterWidgetServices _with;
};

}  // namespace Tessarin

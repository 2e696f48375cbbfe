#pragma once
#include "Data/Models/SplinteredStates.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;
class IntValueWidget;
class ItemAmountWidget;

// The button that leads to an upgrade, and its price.
struct DinoUpgradeButton {
  Ref<Button> Affordable;
  Ref<Button> Unaffordable;  // Takes its place when the player can't have the upgrade now.
  Ref<Label> UnaffordableText;
  Ref<SceneObject> Icon, Costs;  // Hidden when there is nothing left to raise.
  Ref<Picture> CostIcon;         // In coins.
  Ref<Label> CostText;
};

struct DinoUpgradePanelFields {
  Ref<IntValueWidget> _levelWidget, _rankWidget;
  DinoUpgradeButton _levelUp, _rankUp;
  Ref<Picture> _dinoLevelUpXpCostIcon;
  Ref<Label> _dinoLevelUpXpCostText;
  Ref<DinoProgressBarWidget> _rankProgressBarWidget;  // How much DNA there is for the next rank.
  Text _notEnoughCurrencyColor;
};

// The level and rank of a creature that the player owns, and the ways to raise them.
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
  Ref<Label> _currentCurrencyText;  // What the player has of it.
  InjectCssUtils::CssText _currencyCssText;
  Text _notEnoughCurrencyColor;
};

// What a creature costs that the player doesn't own.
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

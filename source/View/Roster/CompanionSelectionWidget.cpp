/*
 * Fills the card of a creature with what goes beyond CharacterSelectionWidget. Initialize equips
 * both DNA bars before the base class; SetCharacterData lets the base class take the data and then
 * branches on whether a character state exists. With a state, RefreshIndicators decides on the
 * marks and the rank-up bar; without one, the other bar gets the price. RefreshIndicators can also
 * run alone, since it reads all it needs through the getters.
 */
#include "View/Roster/CompanionSelectionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Widgets/ShowOrHide.h"

template struct reflect::Class<Tessarin::CompanionSelectionWidget, Tessarin::CharacterSelectionWidget,
                               Tessarin::CompanionSelectionWidgetFields>;

namespace Tessarin {

void CompanionSelectionWidget::Initialize(Ref<const GameDefinitions> gameDefinitions,
                                          Ref<const SpritesContainer> spritesContainer,
                                          Ref<const ILocalizationProvider> localizationProvider,
                                          Ref<const UserDataController> userDataController,
                                          Ref<const Timer::VantorTime> vantorTime) {
  // The bars get copies of the references. This has to precede the base call, which moves the
  // parameters away.
  for (const Ref<DinoProgressBarWidget>& bar : {_unlockedDnaProgressBarWidget, _lockedDnaProgressBarWidget})
    bar->Setup(userDataController, spritesContainer, localizationProvider, gameDefinitions->GetCurrencies());
  CharacterSelectionWidget::Initialize(std::move(gameDefinitions), std::move(spritesContainer),
                                       std::move(localizationProvider), std::move(userDataController),
                                       std::move(vantorTime));
}

void CompanionSelectionWidget::SetCharacterData(const CharacterData& data) {
  // The base class goes first because the rest of the method reads the character through members
  // and getters, not from data.
  CharacterSelectionWidget::SetCharacterData(data);
  if (_synergyBonus) _synergyBonus->setActive(_bonusDamageRatioAgainstFaction.Value > 0);
  // The image depends on the faction alone, so it is set even when the bonus is 0 and
  // _synergyBonus is hidden.
  const Ref<Sprite> faction =
      GetSprites().GetSprite(format("UI_Icon_Synergy_Variant_{0}", _bonusDamageRatioAgainstFaction.Faction));
  ShowOrHide(*_characterSynergyImage, faction);

  const bool isOwned = GetCharacterState() != nullptr;
  _currentRankDisplay->setActive(isOwned);
  if (isOwned) {
    RefreshIndicators();
  } else {
    // RefreshIndicators would return at once without a state, so the marks of a creature shown
    // earlier are cleared here.
    _levelUpIndicator->setActive(false);
    _rankUpIndicator->setActive(false);
    if (const CostList* price = GetGameContent().Costs.find(GetCharacterDefinition()->costsArrayId))
      _lockedDnaProgressBarWidget->SetData(*price, Constants::Currencies::kDNA);
  }
  // Has to follow RefreshIndicators, which may just have switched one of these marks on.
  if (_newlyUpdatedWidget->activeSelf()) {  // One mark is enough.
    _levelUpIndicator->setActive(false);
    _rankUpIndicator->setActive(false);
  }
}

void CompanionSelectionWidget::RefreshIndicators() {
  if (!GetCharacterState()) return;
  const Character& definition = *GetCharacterDefinition();
  const CharacterSplinteredState& state = *GetCharacterState();
  const GameContent& content = GetGameContent();
  const UserDataController& player = GetUserDataController();

  // The same costs decide whether the rank can be raised and fill the bar below.
  const CostList rankUpCosts = UserDataUtils::GetRankUpCosts(definition, state, content, state.data.rank);
  const bool hasMaxRank = state.data.rank >= UserDataUtils::GetMaxRank(definition, content);
  // Ranking up needs a rank below both the final maximum and the maximum that currently applies,
  // and enough means to pay.
  const bool canRankUp = !hasMaxRank && !UserDataUtils::IsAtCurrentMaxRank(definition, state, content) &&
                         UserDataUtils::CanAfford(rankUpCosts, player);
  _rankUpIndicator->setActive(canRankUp);
  // Ranking up takes precedence, so at most one of the two marks is on.
  _levelUpIndicator->setActive(
      !canRankUp && !UserDataUtils::IsAtCurrentMaxLevel(definition, state, content) &&
      UserDataUtils::CanAfford(UserDataUtils::GetLevelUpCosts(definition, state, content, state.data.level),
                               player));
  _maxRankText->setActive(hasMaxRank);
  // The bar and the text exclude each other: with a maximum of 5, rank 5 shows the text and rank 4
  // shows the bar.
  _unlockedDnaProgressBarWidget->object().setActive(!hasMaxRank);
  if (!hasMaxRank) _unlockedDnaProgressBarWidget->SetData(rankUpCosts, Constants::Currencies::kDNA);
}

}  // namespace Tessarin

/*
 * Fills the popup that offers a creature's next rank. SetData passes the creature and the costs to
 * the base class, and then adds the sanctuary's gain, the passive abilities of the next rank and
 * the current rank. The call to the base class has to stay first, because ShowNewAbilities works
 * with the inherited definition and state instead of taking them as parameters.
 */
#include "View/Roster/DinoRankUpRosterWidget.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/ResizePooled.h"
#include "View/Roster/DinoAbilityPanel.h"
#include "View/Roster/DinoAbilityWidget.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoRankUpRosterWidget, Tessarin::LevelUpRosterWidget,
                               Tessarin::DinoRankUpRosterWidgetFields>;

namespace Tessarin {

std::string_view DinoRankUpRosterWidget::GetSecondCurrencyGroup() const {
  return Constants::Currencies::kDNA;
}

void DinoRankUpRosterWidget::SetData(const Character& definition, const CharacterSplinteredState& state,
                                     CostList rankUpCosts, int rank, FactionTag missionFactionTag) {
  // The level goes in unchanged and without an increment, since only the rank rises here.
  LevelUpRosterWidget::SetData(definition, state, std::move(rankUpCosts), state.data.level, rank,
                               /*incrementLevel=*/false);
  _sanctuaryXpText->setText(_services.localizationProvider->GetText(
      "roster_attributes_bonus", {LevelProgressionUtils::GetSanctuaryXPForRank(
                                     definition, _services.GetGameContent(), &state, /*offset=*/1)}));
  // The parameter is the rank that the creature has now. At rank 2 the popup shows the abilities
  // that require rank 3.
  ShowNewAbilities(rank + 1, missionFactionTag);
  SetLevel(rank);
}

void DinoRankUpRosterWidget::ShowNewAbilities(int rank, FactionTag missionFactionTag) {
  std::vector<const MetaAbility*> abilities;
  // The ranks are compared for equality, so abilities of earlier ranks and of ranks still further
  // away are left out. The list holds pointers into the definition and is not kept after the call.
  for (const MetaAbility& ability : _characterDefinition->metaAbilities)
    if (ability.type == DinoAbilityPanel::kPassive &&
        DinoAbilityPanel::GetRequiredRank(ability, _services.GetGameContent()) == rank)
      abilities.push_back(&ability);
  _passiveDinoAbilityGroupWidget->object().setActive(!abilities.empty());
  // The cards of an earlier call stay in _displayedAbilities under the hidden group, and are
  // resized when there is something to show again.
  if (abilities.empty()) return;
  ResizePooled(_displayedAbilities, abilities.size(), *_passiveAbilityPool,
               _passiveDinoAbilityGroupWidget->GetPassiveAbilityParent(), [&](DinoAbilityWidget& card) {
                 card.Initialize(_services.localizationProvider, _services.spritesContainer,
                                 _services.gameDefinitions, _services.userDataController, missionFactionTag);
               });
  // Setup runs for every card on each call, because a reused card may still show another ability.
  // The cards get the creature's present level and rank, not the ones it would have after the
  // upgrade.
  for (std::size_t i = 0; i < abilities.size(); ++i)
    _displayedAbilities[i]->Setup(abilities[i], &*_splinteredState, *_characterDefinition,
                                  _splinteredState->data.level, _splinteredState->data.rank);
}

}  // namespace Tessarin

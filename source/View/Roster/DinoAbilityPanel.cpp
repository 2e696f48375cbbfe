/*
 * Lays out the abilities of one creature: two cards for the active one, cards grouped by required
 * rank for the passive ones, and two rows of icons. Initialize stores the services that everything
 * else draws on, so it comes first. Setup then sorts the abilities and picks the active one, and
 * ends in Refresh, which can be repeated alone when level or rank change. Cards, groups and icons
 * come from pools and are reused between calls. The sorted list is shared by all these steps and
 * sets the order on screen.
 */
#include "View/Roster/DinoAbilityPanel.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "Data/Rules/UnlockConditions.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Pooling/ResizePooled.h"
#include "View/Roster/DinoAbilityWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoAbilityPanel, engine::Component,
                               Tessarin::DinoAbilityPanelFields>;
// Instantiates the template for the method that templates bind to, so its code exists without a
// direct C++ call.
template struct engine::Callable<&Tessarin::DinoAbilityPanel::ShowActiveDinoAbilityTooltip>;

namespace Tessarin {

// Turns a missing condition into 0, so callers can compare ranks without a null check.
int DinoAbilityPanel::GetRequiredRank(const MetaAbility& ability, const GameContent& content) {
  const Unlock* condition = GetLockStatusFromSourceId(ability.unlockType, ability.unlockSourceId, content);
  return condition ? condition->minValue : 0;
}

void DinoAbilityPanel::Initialize(RosterWidgetServices services,
                                  Ref<TooltipControllerBehaviour> tooltipController,
                                  FactionTag missionFactionTag) {
  // The members are set before the loop because InitializeCard reads them instead of taking
  // parameters. The cards spawned later for passive abilities go through it too.
  _with = std::move(services);
  _tooltipController = std::move(tooltipController);
  _missionFactionTag = missionFactionTag;
  for (const Ref<DinoAbilityWidget>& card : {_activeDinoAbilityWidget, _dinoBioAbilityWidget})
    InitializeCard(*card);
}

void DinoAbilityPanel::InitializeCard(DinoAbilityWidget& card) const {
  card.Initialize(_with.localizationProvider, _with.spritesContainer, _with.gameDefinitions,
                  _with.userDataController, _missionFactionTag);
}

// The panel keeps pointers to the character and into its metaAbilities, so both must stay in place
// until the next Setup. Refresh works on these pointers and doesn't collect the abilities again.
void DinoAbilityPanel::Setup(const Character& character, const CharacterSplinteredState* state) {
  _character = &character;
  _sortedMetaAbilities.clear();
  for (const MetaAbility& ability : character.metaAbilities) _sortedMetaAbilities.push_back(&ability);
  MergeSort(std::span(_sortedMetaAbilities),
            [](const MetaAbility* a, const MetaAbility* b) { return a->sortingOrder < b->sortingOrder; });
  // If several abilities are active, the one with the lowest sortingOrder is taken, as the list is
  // already sorted.
  const auto active = std::ranges::find(_sortedMetaAbilities, kActive,
                                        [](const MetaAbility* ability) { return ability->type.view(); });
  _activeAbility = active == _sortedMetaAbilities.end() ? nullptr : *active;
  DescribeActiveAbility();
  Refresh(state);
}

// Without a state, level and rank become -1, which is below even a requirement of 0. The cards
// raise these numbers to 1 for their own texts, while the grouping and the icons use them as they
// are.
void DinoAbilityPanel::Refresh(const CharacterSplinteredState* state) {
  _state = state;
  _level = state ? state->data.level : -1;
  _rank = state ? state->data.rank : -1;
  for (const Ref<DinoAbilityWidget>& card : {_activeDinoAbilityWidget, _dinoBioAbilityWidget})
    if (_activeAbility) card->Setup(_activeAbility, state, *_character, _level, _rank);
  ShowPassiveAbilities();
  // An ability without a condition wouldn't count as locked by itself, so the icons of a creature
  // that isn't owned are locked by force.
  ShowIcons(kPassive, *_passiveAbilityIconPool, *_passiveAbilityIconParent, _displayedAbilityIcons,
            /*areLocked=*/state == nullptr);
  // Not forced here, but a level or rank condition of the ability itself can still lock its icon.
  ShowIcons(kDescribed, *_descriptiveIconPool, *_descriptiveIconParent, _displayedDescriptiveIcons,
            /*areLocked=*/false);
  // The pointer isn't kept, so the panel doesn't depend on how long the caller's state lives.
  _state = nullptr;
}

// ---- The active ability

void DinoAbilityPanel::DescribeActiveAbility() {
  for (const Ref<DinoAbilityWidget>& card : {_activeDinoAbilityWidget, _dinoBioAbilityWidget})
    card->object().setActive(_activeAbility != nullptr);
  // Everything is cleared before the early return, so a creature without an active ability doesn't
  // keep the texts of the one before.
  _activeDinoTooltipTitle = _activeDinoTooltipDesc = "";
  _dinoBioText->setText("");
  if (!_activeAbility) return;
  std::vector<std::string> lines;
  RosterUtils::UpdateAbilityDisplayLocalizations(_activeAbility->abilityDisplays,
                                                 {.Localization = *_with.localizationProvider,
                                                  .Player = *_with.userDataController,
                                                  .Content = _with.GetGameContent(),
                                                  .Character = _character},
                                                 lines);
  _activeDinoTooltipTitle = _with.localizationProvider->GetText(_activeAbility->localizationKey);
  // Only the first line is used, both for the tooltip and for the text on the panel.
  _activeDinoTooltipDesc = lines.empty() ? "" : lines.front();
  _dinoBioText->setText(_activeDinoTooltipDesc);
}

// Relies on the title and description that DescribeActiveAbility prepared during Setup.
void DinoAbilityPanel::ShowActiveDinoAbilityTooltip() {
  _tooltipController->ShowTooltip(&_activeDinoAbilityWidget->transform(),
                                  {.Description = _activeDinoTooltipDesc, .Title = _activeDinoTooltipTitle});
}

// ---- The passive abilities

void DinoAbilityPanel::ShowPassiveAbilities() {
  // The cards go back before ShowGroups resizes the groups, so that no group is given up while it
  // still holds cards. The exchange leaves the member empty for the new cards.
  for (const Ref<DinoAbilityWidget>& card : std::exchange(_displayedPassiveAbilities, {}))
    _passiveAbilityPool->ReturnToPool(card->object());

  const auto rankOf = [this](const MetaAbility* ability) {
    return GetRequiredRank(*ability, _with.GetGameContent());
  };
  // The sets drop duplicates and sort ascending. With required ranks 0, 2, 2 and 4, a creature of
  // rank 2 gives reached {0, 2} and locked {4}. One that isn't owned has rank -1, so all three
  // ranks are locked.
  std::set<int> reachedRanks, lockedRanks;
  for (const MetaAbility* ability : _sortedMetaAbilities)
    if (ability->type == kPassive)
      (_rank < rankOf(ability) ? lockedRanks : reachedRanks).insert(rankOf(ability));
  ShowGroups(reachedRanks, lockedRanks);

  for (const MetaAbility* ability : _sortedMetaAbilities) {
    if (ability->type != kPassive) continue;
    // A rank is in just one of the sets, so absence from lockedRanks means that it is reached.
    // Otherwise its position in the set is the index of its group, because ShowGroups fills the
    // groups in the same order.
    const auto locked = lockedRanks.find(rankOf(ability));
    const PassiveDinoAbilityGroupWidget& group =
        locked == lockedRanks.end()
            ? *_unlockedPassiveAbilityGroup
            : *_lockedPassiveAbilityGroups[std::distance(lockedRanks.begin(), locked)];
    auto& card = _passiveAbilityPool->SpawnFromPool<DinoAbilityWidget>(&group.GetPassiveAbilityParent(), true,
                                                                       Vec3{}, Vec3{1, 1, 1});
    InitializeCard(card);
    card.Setup(ability, _state, *_character, _level, _rank);
    _displayedPassiveAbilities.emplace_back(&card);
  }
}

void DinoAbilityPanel::ShowGroups(const std::set<int>& reachedRanks, const std::set<int>& lockedRanks) {
  SceneObject& parent = *_passiveDinoAbilityParentTransform;
  // The group for reached ranks is spawned once and then only shown or hidden. Its rank of 0 isn't
  // displayed, since SetLocked writes the number only for locked groups.
  if (!_unlockedPassiveAbilityGroup) {
    _unlockedPassiveAbilityGroup = &_passiveAbilityGroupPool->SpawnFromPool<PassiveDinoAbilityGroupWidget>(
        &parent, true, Vec3{}, Vec3{1, 1, 1});
    _unlockedPassiveAbilityGroup->Initialize(_with.localizationProvider, 0);
    _unlockedPassiveAbilityGroup->SetLocked(false);
  }
  _unlockedPassiveAbilityGroup->object().setActive(!reachedRanks.empty());

  ResizePooled(_lockedPassiveAbilityGroups, lockedRanks.size(), *_passiveAbilityGroupPool, parent);
  // Group and rank advance together. Initialize has to come before SetLocked, which prints the
  // rank stored by it.
  for (auto group = _lockedPassiveAbilityGroups.begin(); const int rank : lockedRanks) {
    (*group)->Initialize(_with.localizationProvider, rank);
    (*group++)->SetLocked(true);
  }
}

// Shows one icon for each ability of the given type, in sorted order, and reuses the icons in the
// vector.
void DinoAbilityPanel::ShowIcons(std::string_view type, GameObjectPoolerComponent& pool, SceneObject& parent,
                                 std::vector<Ref<RosterAbilityIconWidget>>& icons, bool areLocked) {
  std::vector<const MetaAbility*> abilities;
  std::ranges::copy_if(_sortedMetaAbilities, std::back_inserter(abilities),
                       [type](const MetaAbility* ability) { return ability->type == type; });
  // The icons need their services before SetMetaAbility below uses them. The vector must end up as
  // long as abilities, since the loop indexes both alike.
  ResizePooled(icons, abilities.size(), pool, parent, [this](RosterAbilityIconWidget& icon) {
    icon.Initialize(_with.localizationProvider, _with.spritesContainer, _with.userDataController,
                    _with.gameDefinitions, _tooltipController);
  });
  for (std::size_t i = 0; i < abilities.size(); ++i)
    icons[i]->SetMetaAbility(*abilities[i], *_character, _level, _rank, areLocked);
}

}  // namespace Tessarin

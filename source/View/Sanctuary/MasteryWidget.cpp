/*
 * Shows masteries as cards in a pooled scroll list. The list handler turns the showing and hiding
 * of an item into events that carry the item's MasteryWidget, and the listener sets the card up or
 * tears it down. A card needs Initialize before Setup, because Setup reads the player's progress,
 * the texts and the sprites from the services. While it is set up, it listens to the player's data
 * and refreshes its level, experience and bonus. Icons and reward cells are borrowed from pools,
 * and Teardown gives them back.
 */
#include "View/Sanctuary/MasteryWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Roster/CharacterIconWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/ScrollView.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MasteryPoolingScrollHandler, Tessarin::MultiplePoolingScrollHandler>;
template struct reflect::Class<Tessarin::MasteryWidget, engine::Component, Tessarin::MasteryWidgetFields>;

namespace Tessarin {

// ---- The list

void MasteryPoolingScrollHandler::UpdateShownItem(SceneObject& item, int index) {
  // The base class handles the item first, and only then do listeners get the card. The list's
  // templates must contain a MasteryWidget, since the event passes a reference to it.
  MultiplePoolingScrollHandler::UpdateShownItem(item, index);
  OnShowMasteryWidget(*Ref(item.find<MasteryWidget>()), index);
}

void MasteryPoolingScrollHandler::UpdateHiddenItem(SceneObject& item, int index) {
  MultiplePoolingScrollHandler::UpdateHiddenItem(item, index);
  OnHideMasteryWidget(*Ref(item.find<MasteryWidget>()), index);
}

// ---- The card

void MasteryWidget::Initialize(Services services) {
  _with = std::move(services);
  _masteryXpProgressBar->Setup(_progressBarUpdateTime, /*isLooping=*/true);
}

void MasteryWidget::Setup(const Mastery& mastery, const std::vector<const Character*>& characters,
                          bool masteryUnlocked) {
  // Cards are reused for other masteries. Without this, the icons and cells of the last one would
  // stay, and the card would be subscribed to the player's data twice.
  Teardown();
  // Only the address is kept, so the mastery must outlive the card's use of it. The getters below
  // dereference it without a check, which is why it is set before they are called.
  _mastery = &mastery;
  _with.UserData->GetPlayerDataController().OnDataUpdated.add(this, &MasteryWidget::HandlePlayerDataUpdated);

  const ILocalizationProvider& texts = *_with.Localization;
  _titleText->setText(
      texts.GetText("sanctuary_dinoFamily_title",
                    {texts.GetText(format("sanctuary_dinoFamily_{0}_name", mastery.master))}));
  _masteryIcon->setSprite(_with.Sprites->GetSprite(format("UI_Icon_{0}", mastery.master)));
  _masteryXpIcon->setSprite(_with.Sprites->GetSprite(format("UI_Icon_XP_{0}", mastery.master)));
  // Must come before the loop over _predictedRewards at the end, because it fills that list.
  UpdateMasteryData();
  // At the highest level there is no cost to compare with, so goal and value are both 1 and the
  // bar is full. With 30 of 120 points and a level to come, the bar starts with 30 and 120.
  const int goal = HasNextLevel() ? GetNextMasteryCost() : 1;
  _masteryXpProgressBar->Initialize(static_cast<float>(HasNextLevel() ? GetXp() : goal),
                                    static_cast<float>(goal));
  for (const Character* character : characters) AddIcon(*character);
  if (masteryUnlocked)
    for (const Reward& reward : _predictedRewards) AddReward(reward);
}

void MasteryWidget::Teardown() {
  // Setup calls this method too, and a card that was never initialized has no services yet, hence
  // the check.
  if (_with.UserData) _with.UserData->GetPlayerDataController().OnDataUpdated.remove(this);
  // The exchange leaves the member empty before the loop starts, so a second Teardown finds
  // nothing to return twice.
  for (const ShownIcon& shown : std::exchange(_dinosaurIcons, {})) {
    shown.Icon->OnDinosaurRequest.remove(this);
    // Owned and locked creatures use different pools, so each icon goes back to the one that was
    // stored with it.
    shown.Pool->ReturnToPool(shown.Icon->object());
  }
  for (const Ref<ItemAmountWidget>& cell : std::exchange(_rewardIcons, {})) {
    cell->OnTooltipToggled.remove(this);
    cell->Teardown();
    _rewardsPool->ReturnToPool(cell->object());
  }
  _predictedRewards.clear();
}

void MasteryWidget::HandlePlayerDataUpdated() {
  // Comes first so that the texts are current; the bar then moves to the new experience, or is set
  // to full when the highest level has been reached.
  UpdateMasteryData();
  if (HasNextLevel())
    _masteryXpProgressBar->UpdateProgressBarFill(static_cast<float>(GetXp()),
                                                 static_cast<float>(GetNextMasteryCost()), 0);
  else
    _masteryXpProgressBar->ResetProgressBarFill(1, 1);
}

// ---- The player's progress

const LevelableWithXp* MasteryWidget::GetMasteryData() const {
  return _with.UserData->GetPlayerDataController().GetMasteries().find(_mastery->master);
}
int MasteryWidget::GetLevel() const {
  const LevelableWithXp* data = GetMasteryData();
  // A mastery that the player doesn't have counts as level 0 with no experience, so its card shows
  // level 1.
  return data ? data->level : 0;
}
int MasteryWidget::GetXp() const {
  const LevelableWithXp* data = GetMasteryData();
  return data ? data->xp : 0;
}

bool MasteryWidget::HasNextLevel() const {
  // There is a next level if the progression has an entry for it. At level 4 this looks up level
  // 5, and a null result means that 4 is the highest.
  return LevelProgressionUtils::GetProgressionForLevel(GetLevel() + 1, _with.Definitions->GetGameContent(),
                                                       _mastery->xpProgression);
}

int MasteryWidget::GetNextMasteryCost() const {
  const GameContent& content = _with.Definitions->GetGameContent();
  // The cost of rising is looked up under the present level, not under the next one as in
  // HasNextLevel. The result is 0 if the level has no range, the range has no costs, or none of
  // the costs is in experience points.
  const XpProgression* range =
      LevelProgressionUtils::GetProgressionForLevel(GetLevel(), content, _mastery->xpProgression);
  const auto* costs = range ? content.ProgressionCosts.find(range->progressionCostsArrayId) : nullptr;
  if (!costs) return 0;
  const ProgressionCost* cost = std::ranges::find_if(
      costs->progressionCosts,
      [](const ProgressionCost& each) { return each.type == Constants::RewardTypes::kExperiencePoints; });
  if (cost == costs->progressionCosts.end()) return 0;
  return UserDataUtils::GetCost(*cost, *_with.UserData, content, _mastery->master,
                                {1, Constants::UnlockType::kMastery})
      .amount;
}

void MasteryWidget::UpdateMasteryData() {
  _levelText->setText(_with.Localization->GetText("int_number", {GetLevel() + 1}));
  ShowExperience();
  ShowFamilyBonus();

  List<Reward> rewards;
  // Asks for the level after the present one. At level 2, shown as 3, this gets the rewards of
  // level 3, which the screen calls 4.
  LevelProgressionUtils::FillMasteryLevelUpRewards(GetLevel() + 1, _with.Definitions->GetGameContent(),
                                                   *_with.UserData, _mastery->master, rewards);
  // This runs again with each update of the player's data, so the rewards found the last time are
  // dropped first.
  _predictedRewards = noItems;
  _with.Rewards->GetRewardsToDisplay(rewards, _predictedRewards, /*openGacha=*/false);
  _familyRewardsTitle->setActive(!_predictedRewards.empty());
}

void MasteryWidget::ShowExperience() {
  const ILocalizationProvider& texts = *_with.Localization;
  const bool hasNext = HasNextLevel();
  _currentMasteryXpText->object().setActive(hasNext);
  _neededMasteryXpText->object().setActive(hasNext);
  _highestLevelText->object().setActive(!hasNext);
  // The labels have been switched by now, and at the highest level the hidden ones need no
  // numbers.
  if (!hasNext) return;
  _neededMasteryXpText->setText(texts.GetText("partial_fraction_number", {GetNextMasteryCost()}));
  _currentMasteryXpText->setText(texts.GetText("int_number", {GetXp()}));
}

void MasteryWidget::ShowFamilyBonus() {
  const List<MetaAbility>& abilities = _mastery->metaAbilities;
  // The order of the tests matters, because abilities[0] exists only if the list isn't empty. The
  // card describes just the first display of the first ability.
  const bool hasBonus = !abilities.empty() && !abilities[0].abilityDisplays.empty();
  // Handed over by address, and only at the highest level; otherwise the description gets null. It
  // has to be a local variable that lives until the call has returned.
  const FormulaOffsets highest{{Constants::UnlockType::kMastery, GetLevel()}};
  _bonusTitle->setActive(hasBonus);
  _familyBonusText->setText(hasBonus ? RosterUtils::GetAbilityDisplayLocalization(
                                           abilities[0].abilityDisplays[0],
                                           {.Localization = *_with.Localization,
                                            .Player = *_with.UserData,
                                            .Content = _with.Definitions->GetGameContent(),
                                            .MasteryId = _mastery->master,
                                            .MaxProgressionValues = HasNextLevel() ? nullptr : &highest})
                                     : "");
}

// ---- The mastery's creatures and rewards

void MasteryWidget::AddIcon(const Character& character) {
  const bool isOwned =
      _with.UserData->GetUnlockablesDataController().GetUnlockableCharacters().contains(character.id);
  const Ref<GameObjectPoolerComponent>& pool = isOwned ? _iconPool : _lockedIconPool;
  auto& icon = pool->SpawnFromPool<CharacterIconWidget>(_iconsParent.get(), true, Vec3{}, Vec3{1, 1, 1});
  const CharacterTemplate* look = _with.CharacterDatabase->GetTemplateById(character.id);
  // A creature without a template still gets an icon, but with a null sprite.
  icon.Setup(look ? _with.Sprites->GetSprite(look->ActiveIconSpriteName) : nullptr,
             _with.List->object().find<ScrollView>(), character, _with.Localization, _with.Tooltip);
  // Passes the icon's request on as the card's own event, so listeners needn't know the icons.
  // Teardown removes this handler before the icon returns to its pool.
  icon.OnDinosaurRequest.add(this, [this](const Text& id) { OnDinosaurRequest(id); });
  _dinosaurIcons.push_back({&icon, pool});
}

void MasteryWidget::AddReward(const Reward& reward) {
  auto& cell =
      _rewardsPool->SpawnFromPool<ItemAmountWidget>(_rewardsParent.get(), true, Vec3{}, Vec3{1, 1, 1});
  cell.Initialize(_with.Localization);
  cell.ShowItem(reward.id, reward.type, _with.Rewards->IsRewardAGacha(reward), *_with.Sprites);
  cell.SetDisplayedValue(reward.amount);
  cell.SetRarity(ItemAmountWidget::IsRare(reward.id), /*isVIP=*/false);
  // The handler uses this card's services, so Teardown has to remove it before another card can
  // borrow the cell.
  cell.OnTooltipToggled.add(this, [this](const ItemAmountWidget& widget, bool isActive) {
    ViewUtils::ShowBasicTooltip(widget, isActive, *_with.Tooltip);
  });
  _rewardIcons.emplace_back(&cell);
}

}  // namespace Tessarin

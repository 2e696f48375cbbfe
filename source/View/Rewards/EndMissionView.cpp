/*
 * Reports how a mission ended and what it brought, and may offer an advert that multiplies one
 * reward. PrepareOpening settles the outcome and collects the rewards, OnStartOpening fills the
 * widgets through SetupView, and OnEndOpening reveals the rewards. These steps share _data,
 * _rewards and the crates, which the button handlers use later. OnUnfreezeRewards is raised when
 * crates are opened and when the view starts to close.
 */
#include "View/Rewards/EndMissionView.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/ContentChoice.h"
#include "Data/Rules/MissionOutcome.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Store/StoreOfferDataController.h"
#include "Data/Tags/MobTemplate.h"
#include "GameData/GameContent.h"
#include "GameData/StoreOffers.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Mission/BossFightEndMissionWidget.h"
#include "View/Mission/EncounterWavesWidget.h"
#include "View/Mission/ObjectiveResultWidget.h"
#include "View/Mission/WaitButtonWidget.h"
#include "View/Rewards/EndMissionAdMultiplierWidget.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/ViewController.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::EndMissionView, Tessarin::TessarinView,
                               Tessarin::EndMissionViewFields>;

namespace Tessarin {
namespace {

// States of the quit button. The second one warns that the advert's reward would be lost.
constexpr int kContinueState = 0, kMissOutState = 1;

// Looks only at the first objective. A boss tag with an empty id counts as no boss. The result
// points into the mission, so it must not outlive it.
const Tag* FindBossTag(const Mission& mission) {
  if (mission.tagObjectives.empty()) return nullptr;
  const List<Tag>& tags = mission.tagObjectives.front().missionTags;
  const Tag* tag = std::ranges::find(tags, "BossType", &Tag::tagSetType);
  return tag == tags.end() || tag->id.empty() ? nullptr : tag;
}

}  // namespace

void EndMissionView::onCreated() {
  TessarinView::onCreated();
  _rewardCollectionWidget->OnTooltipToggled.add(this, &EndMissionView::HandleTooltipToggled);
  // The offer's id is read at the click and not here, because _data is filled only by
  // PrepareOpening.
  _endMissionAdMultiplierWidget->OnWatchAdButtonPressed.add(
      this, [this] { OnWatchAd(_data.Difficulty->endMissionAdRewardOfferId); });
}

void EndMissionView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  const Parameters& parameters = args.Read<Parameters>();
  _data = parameters.Data;
  MissionOutcome outcome{_data.IsMissionSuccessful, _data.IsMissionAbandoned};
  // The reached wave must be known before the outcome is asked about rewards, here and in
  // TakeRewards.
  if (IsWaveMission()) outcome.ReachedWave = _data.WavesEncounterData->CurrentWave;
  // From here on the flag in _data tells whether the run earns the victory rewards, which can
  // differ from the result that was passed in. The texts, colours, sounds and buttons all follow
  // this new value.
  _data.IsMissionSuccessful = outcome.EarnsVictoryRewards();
  // Must come before TakeRewards, which needs the sources to apply the perks of a subscription.
  RewardsUtils::FillVIPPerkSources(_vipPerkSources, _data.Mission->identifier,
                                   GetGameDefinitionDataController()->GetGameContent());
  TakeRewards(parameters.SkipMissionRewards, outcome);
}

void EndMissionView::TakeRewards(const List<Reward>& skipMissionRewards, const MissionOutcome& outcome) {
  // Clears the last report's rewards, so that nothing is shown if there are neither rewards of a
  // skipped mission nor a current run.
  _rewards = _missionRewards = noItems;
  if (skipMissionRewards.present()) {
    _rewards = skipMissionRewards;  // As they were granted, with the bonus of a subscription.
  } else if (const MissionInfo* run =
                 GetUserDataController()->GetCurrentMissionDataController().GetMissionInfo()) {
    _rewards = outcome.ChooseRewards(*run, *_data.Mission);
    // Marks where the mission's own rewards end. With 3 of them and 2 collected ones, _rewards has
    // 5 entries and _missionRewards gets the first 3, with the subscription's bonus included. This
    // relies on the later calls leaving the first entries in their places.
    const auto count = _rewards.size();
    if (outcome.KeepsCollectedRewards(*_data.Difficulty))
      GetRewardController()->GetCollectedRewards(_rewards);
    RewardsUtils::ApplySubscriptionPerks(_rewards, GetGameDefinitionDataController()->GetGameContent().VIPs,
                                         _vipPerkSources, *GetUserDataController());
    _missionRewards = List<Reward>(_rewards.begin(), _rewards.begin() + count);
  }
}

// The order matters: ShowRewards counts the crates for ShowButtons and fills the amounts that the
// advert in ShowObjectives looks up. WithdrawRewards runs all this again in the same opening, so
// each step must also switch off what no longer applies.
void EndMissionView::SetupView() {
  for (const Ref<WaitButtonWidget>& button : {_openButton, _quitButton}) {
    button->SetupButton(GetLocalizationProvider());
    // Comes before ShowObjectives, which may change the quit button to its warning.
    button->SetButtonState(kContinueState);
  }
  ShowVIPBanner();
  ShowRescuedDino();
  ShowRewards();
  ShowButtons();
  ShowObjectives();
  ShowOutcome();
  ShowWaves();
}

// The result of the mission stays as it was; only its rewards go. OnStartClosing then has an empty
// list to unfreeze.
void EndMissionView::WithdrawRewards() {
  _rewards = _missionRewards = noItems;
  SetupView();
}

void EndMissionView::ShowVIPBanner() {
  _vipBanner->setActive(false);
  const UserDataController& player = *GetUserDataController();
  for (const auto& [id, vip] : GetGameDefinitionDataController()->GetGameContent().VIPs) {
    if (!player.IsSubscribed(vip.id)) continue;
    // The perk must multiply, apply to one of this mission's sources, and concern a currency that
    // is among the rewards. Otherwise the banner would promise a bonus that the player can't see.
    const SubscriptionPerk* perk = std::ranges::find_if(vip.perks, [this](const SubscriptionPerk& each) {
      return each.type == "Multiplication" && RewardsUtils::HasAnySource(each, _vipPerkSources) &&
             std::ranges::count(_rewards, static_cast<const Text&>(each.currencyId), &Reward::id) > 0;
    });
    if (perk == vip.perks.end()) continue;
    // A factor of 1.25 gives 25. Rounding comes first, so that a product slightly below a whole
    // number doesn't lose one percent in the conversion.
    const int percent = toInt(std::round((perk->value - 1) * 100));
    _vipBannerText->setText(
        GetLocalizationProvider()->GetText("VIP_Extra_Mission_Rewards_Banner_title", {percent}));
    // The first subscription that fits ends the search, as there is only one banner.
    return _vipBanner->setActive(true);
  }
}

void EndMissionView::ShowRescuedDino() {
  const Tag* boss = FindBossTag(*_data.Mission);
  const MobTemplate* mob = boss ? _mobTagDatabase->GetTemplateById(boss->id) : nullptr;
  // Who fights for points has won without having defeated the boss in each round.
  const auto& fight = _data.MissionStats.bossFightStats;
  // With 2 of 3 rounds completed the boss is not defeated, even if the mission counts as
  // successful. Without statistics of the fight, success alone decides.
  const bool isDefeated =
      _data.IsMissionSuccessful &&
      !(IsBossFightMission() && fight && fight->bossLoopsCompleted < _data.BossFightDefinitionData->numLoops);
  _rescuedDino->object().setActive(mob && isDefeated);
  if (mob) _rescuedDino->setSprite(GetSessionSpritesContainer()->GetSprite(mob->IconSpriteName));
}

void EndMissionView::ShowRewards() {
  // Emptied because SetupView can run twice in one opening, and the loop below would add the same
  // rewards to their crates again.
  _cratesRewards = noItems;
  _rewardCollectionWidget->Initialize(GetLocalizationProvider(), GetSessionSpritesContainer(),
                                      &GetUserDataController()->GetWallet(), GetRewardController());
  _nbCrates = _rewardCollectionWidget->FillRewards(
      _rewards, {.ShouldAggregateAmounts = true, .EndMission = true, .VipPerkSources = _vipPerkSources});
  _rewardsPanel->setActive(!_rewards.empty());
  // Hidden until OnEndOpening reveals them. When the view is already open, that call has passed,
  // so a new setup must not hide them.
  if (GetState() != Aldoran::UI::ViewState::Opened) _rewardCollectionWidget->SetRewardsActive(false);
  // Rewards with the same group id lie in one crate. Those without an id are loose and stay out of
  // the map.
  for (const Reward& reward : _rewards)
    if (const Text& crate = reward.itemSpecificData.groupUniqueId; !crate.empty())
      _cratesRewards[crate].push_back(reward);
}

// After a success with crates, only the open button shows, so the crates come first. After a
// failure with crates both show, and without crates only the quit button does.
void EndMissionView::ShowButtons() {
  _openButton->object().setActive(_nbCrates > 0);
  _quitButton->object().setActive(!_data.IsMissionSuccessful || _nbCrates == 0);
}

// ---- The results of the mission

void EndMissionView::ShowObjectives() {
  const bool showsObjectives = _data.IsMissionSuccessful && !IsBossFightMission() && !IsWaveMission();
  // Undoes an earlier setup, since this method can run again before the view closes.
  _objectiveResultsWidget->Teardown();
  _objectiveResultsWidget->object().setActive(showsObjectives);
  // The advert and the tip start hidden, and the branches below switch one on only if there is
  // something to show.
  _endMissionAdMultiplierWidget->object().setActive(false);
  _missionFailedTooltipObject->setActive(false);
  if (showsObjectives) {
    _objectiveResultsWidget->Setup(_data.ObjectivesData, GetLocalizationProvider(), true);
    OfferAdMultiplier();
  } else if (!_data.IsMissionSuccessful && !IsBossFightMission()) {
    ShowFailureTip();
  }
  _reportPanel->setActive(_data.IsMissionSuccessful || ShowsBossFightPoints());
}

void EndMissionView::ShowFailureTip() {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  const Tooltip* tip =
      ChooseTooltip(content.Tooltips, *_data.Mission, [&](const List<Requirement>& requirements) {
        return RequirementsUtils::Evaluate(requirements, *GetUserDataController(), content);
      });
  // The object stays hidden, as ShowObjectives has left it.
  if (!tip) return;
  _missionFailedTooltipText->setText(GetLocalizationProvider()->GetText(tip->localizationId));
  _missionFailedTooltipObject->setActive(true);
}

void EndMissionView::ShowOutcome() {
  const bool isSuccess = _data.IsMissionSuccessful;
  const Color primary = isSuccess ? _tessarinPrimarySuccessColour : _tessarinPrimaryFailedColour;
  _tessarinLogoImage->setColor(primary);
  for (const Ref<Picture>& background : _backgroundImages) background->setColor(primary);
  _congratulationsText->setColor(isSuccess ? _headerTextSuccessColour : _headerTextFailedColour);

  // A wave mission can earn its victory rewards before the last wave is cleared, and then its
  // title says that it is only partially completed.
  const bool isPartial = IsWaveMission() && _data.WavesEncounterData->Status != EncounterStatus::Completed;
  for (const Ref<Label>& title : _missionCompleteTexts)
    title->setText(GetLocalizationProvider()->GetText(isPartial ? "missionEnd_PartiallyCompleted_title"
                                                                : "missionEnd_Completed_title"));
  // Exactly one of the three titles is visible: failed, complete, or that of a boss fight.
  _missionFailedTitleObject->setActive(!isSuccess);
  _missionCompleteTitleObject->setActive(isSuccess && !IsBossFightMission());
  _bossFightTitleObject->setActive(isSuccess && IsBossFightMission());
  _bossEventCompleteMissionWidget->object().setActive(ShowsBossFightPoints());
  if (ShowsBossFightPoints()) ShowBossFightPoints();
  _iconSuccessFX->setActive(isSuccess);
  _iconFailedFX->setActive(!isSuccess);
}

void EndMissionView::ShowBossFightPoints() {
  _bossEventCompleteMissionWidget->SetupText(*_data.BossFightDefinitionData, *_data.BossFightPoints,
                                             _data.MissionStats, GetLocalizationProvider());
  const List<HeroMissionStats>& heroes = _data.MissionStats.heroes;
  // The first hero in the statistics gives the portrait. Without heroes, or without a template for
  // that one, the portrait is left as it is.
  const CharacterTemplate* look =
      heroes.empty() ? nullptr : _characterDatabase->GetTemplateById(heroes.front().id);
  if (look)
    _bossEventCompleteMissionWidget->SetHeroPortrait(
        GetSessionSpritesContainer()->GetSprite(look->IconSpriteName));
}

void EndMissionView::ShowWaves() {
  _waveWidget->object().setActive(_data.IsMissionSuccessful && IsWaveMission());
  if (!_waveWidget->object().activeSelf()) return;
  // A copy, because only the display needs the change and _data must keep the real status. A run
  // that ended during wave 5 shows wave 4 as completed, while a finished run keeps its number.
  MultiWavesEncounterData cleared = *_data.WavesEncounterData;
  cleared.Status = EncounterStatus::Completed;
  if (_data.WavesEncounterData->Status != EncounterStatus::Completed)  // He was still fighting the last one.
    --cleared.CurrentWave;
  _waveWidget->Initialize(GetSessionSpritesContainer(), GetLocalizationProvider());
  _waveWidget->SetFactionSprite(_data.MissionTag);
  _waveWidget->UpdateWidget(cleared, true);
}

// ---- The advert that multiplies a reward

void EndMissionView::OfferAdMultiplier() {
  const Text& offerId = _data.Difficulty->endMissionAdRewardOfferId;
  if (isBlank(offerId)) return;
  const VantorGameDefinitionDataController& definitions = *GetGameDefinitionDataController();
  const UserDataController& player = *GetUserDataController();
  const StoreOfferDefinition* offer = definitions.GetStoreOffers().find(offerId);
  const auto* state = player.GetStoreOfferDataController().GetStoreOffers().find(offerId);
  // The definition and the player's state of the offer are both needed: one gives the limit and
  // the tiers, the other the current tier and what has been used.
  if (!offer || !state) return;
  const int tierIndex = (*state)->tierIndex;
  // A limit of 5 with 2 already used leaves 3. At 0 the advert is not offered.
  const int amountLeft = offer->purchaseLimit.amount - (*state)->purchaseLimitAmount;
  if (amountLeft >= 1 && RequirementsUtils::Evaluate(offer->tiers[tierIndex].gameSpecificData.requirements,
                                                     player, definitions.GetGameContent()))
    ShowAdMultiplierWidget(*offer, tierIndex, amountLeft);
}

void EndMissionView::ShowAdMultiplierWidget(const StoreOfferDefinition& offer, int tierIndex,
                                            int amountLeft) {
  const Text& multiplied = _data.Difficulty->multipliedCurrencyId;
  const Text currencyId = multiplied.empty() ? Text(Constants::Currencies::kSoftCurrency) : multiplied;
  // Reads the totals that ShowRewards has put into the collection widget, so it can't run before
  // that.
  const DisplayedReward* reward = _rewardCollectionWidget->GetAggregatedRewards().find(currencyId);
  if (!reward) return;  // There is nothing to multiply.
  // Set only once the offer is certain, so the quit button doesn't warn about an advert that isn't
  // there.
  _quitButton->SetButtonState(kMissOutState);
  _endMissionAdMultiplierWidget->Initialize(GetLocalizationProvider(), GetSessionSpritesContainer());
  // The amount of the tier's first reward serves as the multiplier: an amount of 2 with 50
  // collected shows 100.
  _endMissionAdMultiplierWidget->UpdateWidget(currencyId, offer.tiers[tierIndex].rewards.front().amount,
                                              amountLeft, reward->Amount);
  _endMissionAdMultiplierWidget->object().setActive(true);
}

// Ends the offer even if the list is empty, so the quit button stops warning in each case.
void EndMissionView::HandleAdRewardClaimed(const List<ReceivedReward>& receivedRewards) {
  _quitButton->SetButtonState(kContinueState);
  _endMissionAdMultiplierWidget->object().setActive(false);
  if (receivedRewards.empty()) return;
  // Only the first reward is added to the display: a cell that shows 50 goes to 100 after 50 more
  // are received. If there is no cell for it, the display stays unchanged.
  const ReceivedReward& received = receivedRewards.front();
  if (ItemAmountWidget* cell = _rewardCollectionWidget->GetRewardWidget(received.id))
    cell->SetDisplayedValue(toInt(cell->GetCurrentValue()) + received.amount, {.ShouldPlayVFX = true});
}

// ---- Buttons

void EndMissionView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_openButton->OnClick, &EndMissionView::HandleOpenClicked);
  Listen(_quitButton->OnClick, &EndMissionView::HandleQuitClicked);
  SetupView();  // Its widgets begin anew when they are switched on, which they are only now.
  AudioController::PostEvent(_data.IsMissionSuccessful ? _victorySoundEvent : _defeatSoundEvent, &object());
}

void EndMissionView::OnEndOpening() {
  TessarinView::OnEndOpening();
  _rewardCollectionWidget->Reveal();
  if (!_rewards.empty()) AudioController::PostEvent(_countingSoundEvent, &object());
}

void EndMissionView::SetButtonInteractable(bool isInteractable) {
  _openButton->SetButtonInteractable(isInteractable);
  _quitButton->SetButtonInteractable(isInteractable);
}

void EndMissionView::HandleOpenClicked() {
  List<Reward> contents = noItems;
  // The map is emptied before the loop, so a second click can't hand out the same contents again.
  for (const auto& [crate, rewards] : std::exchange(_cratesRewards, noItems)) {
    // Takes no more crates than the widget has counted: with a count of 2 and three groups, the
    // third group is left out.
    if (_nbCrates-- <= 0) break;
    for (const Reward& reward : rewards) contents.push_back(reward);
  }
  // The loop may leave the count above zero, or at -1 after the break. With 0, ShowButtons
  // replaces the open button with the quit button.
  _nbCrates = 0;
  OnOpenCrate(contents);
  OnUnfreezeRewards(contents);
  ShowButtons();
}

void EndMissionView::HandleQuitClicked() {
  OnCloseRequested();
  GetController()->Close(this);
}

bool EndMissionView::BackRequested(bool) {
  GetTooltipController()->TryHideTooltip();
  return true;  // Else the key would close a new level's screen, which waits unseen behind the report.
}

void EndMissionView::HandleTooltipToggled(ItemAmountWidget& widget, bool) {
  ViewUtils::ShowBasicTooltip(widget, true, *GetTooltipController());
}

void EndMissionView::OnStartClosing() {
  // Must come before _rewards is emptied below, because the listeners receive this list.
  OnUnfreezeRewards(_rewards);
  _objectiveResultsWidget->Teardown();
  _rewardCollectionWidget->ClearRewards();
  _rewards = noItems;
  _endMissionAdMultiplierWidget->object().setActive(false);
  TessarinView::OnStartClosing();
}

}  // namespace Tessarin

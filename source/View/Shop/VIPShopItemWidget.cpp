/*
 * Fills the card of a subscription, whose benefits appear as lines with a title, a subtitle and a
 * picture. UpdateOffer() first clears the lines of the previous offer, then finds the subscription
 * that belongs to the offer and sets up one line for each of its texts, as far as there are
 * widgets. The numbers in those texts are looked up in the rewards of the offer, then in the perks
 * of the subscription. A line loads a web picture only while it is active, and otherwise remembers
 * that one is due and starts when it is enabled.
 */
#include "View/Shop/VIPShopItemWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/Time.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::VIPBundleContentWidget, engine::Component,
                               Tessarin::VIPBundleContentWidgetFields>;
template struct reflect::Class<Tessarin::VIPShopItemWidget, Tessarin::BaseShopItemWidget,
                               Tessarin::VIPShopItemWidgetFields>;

namespace Tessarin {

// ---- The lines

void VIPBundleContentWidget::Setup(Text title, Text subtitle, Text spriteKey,
                                   Ref<const SpritesContainer> spritesContainer,
                                   std::shared_ptr<WwwSpritesController> wwwSpritesController) {
  _spritesContainer = std::move(spritesContainer);
  _wwwSpritesController = std::move(wwwSpritesController);
  _spriteKey = std::move(spriteKey);
  _titleText->setText(std::move(title));
  // This has to be read before the next statement moves the subtitle away.
  _subtitleText->object().setActive(!subtitle.empty());
  _subtitleText->setText(std::move(subtitle));
  SetupImage();
}

void VIPBundleContentWidget::Teardown() {
  _wwwSprite.Stop();
  _isPictureDue = false;
}

void VIPBundleContentWidget::onEnabled() {
  // ShowBundles() sets a line up while it is still inactive, so its web picture usually starts
  // loading here.
  if (_isPictureDue) SetupImage();
}

void VIPBundleContentWidget::SetupImage() {
  // Stopping the earlier load keeps a late result from putting the picture of the previous offer
  // on this reused line.
  Teardown();
  ShowSprite(nullptr);
  if (_spriteKey.empty()) return;
  // Keys that are not web keys name a sprite in the container, which is there at once and needs no
  // active line.
  if (!WwwSpritesController::IsStringValidWwwSpriteKey(_spriteKey.view()))
    return ShowSprite(_spritesContainer ? _spritesContainer->GetSprite(_spriteKey) : nullptr);
  _isPictureDue = !activeAndEnabled();
  if (!_isPictureDue && _wwwSpritesController)
    _wwwSprite.Start(_wwwSpritesController, std::string(_spriteKey.view()),
                     [this](const Ref<Sprite>& sprite) { ShowSprite(sprite); });
}

void VIPBundleContentWidget::ShowSprite(const Ref<Sprite>& sprite) { ShowOrHide(*_sprite, sprite); }

// ---- The card

void VIPShopItemWidget::UpdateOffer() {
  // ShowBundles() activates only the lines that it fills, so without this step a shorter offer
  // would keep lines of a longer one.
  ClearBundles();
  _timeLimitSection->setActive(false);
  UpdatePromoSection();
  UpdateNotifier();
  UpdateBadge();
  UpdatePurchaseButton();
  UpdateBackground();
  UpdateDescription();
  ShowBundles();
  TellUXId();
}

void VIPShopItemWidget::Clear() {
  ClearBundles();
  BaseShopItemWidget::Clear();
}

void VIPShopItemWidget::UpdateDescription() {
  const Text key = _storeOffer->GetDescOverridenLocKey();
  // The purchase cooldown serves as the length of the subscription in days, and a part of a day is
  // dropped: 2592000 seconds give 30.
  const int days = _storeOffer->GetPurchaseLimit().cooldown / Constants::Time::kSecondsInDay;
  _descriptionText->setText(isBlank(key) ? "" : GetText(key, {days}));
}

// Searched anew for each offer, because the card is reused.
const DataModels::VIP* VIPShopItemWidget::FindVIP() const {
  // The loop binds by reference because the address of the entry is returned. The result is null
  // if no subscription names this offer, and the card then shows no lines.
  for (const auto& [id, vip] : GetServices().gameDefinitions->GetGameContent().VIPs)
    if (vip.offerId == _storeOffer->GetId()) return &vip;
  return nullptr;
}

void VIPShopItemWidget::ClearBundles() {
  for (const Ref<VIPBundleContentWidget>& line : bundleContentWidgets) {
    line->Teardown();
    line->object().setActive(false);
  }
}

void VIPShopItemWidget::ShowBundles() {
  const DataModels::VIP* vip = FindVIP();
  if (!vip) return;
  const auto localize = [this](const Text& key, const std::vector<FormatArgument>& values) {
    return key.empty() ? std::string() : GetText(key, values);
  };
  // The shorter list decides: with 5 texts and 4 widgets the last text is left out, and with 3
  // texts the fourth widget stays hidden.
  const std::size_t count = std::min(vip->offerLocalizationData.size(), bundleContentWidgets.size());
  for (std::size_t i = 0; i < count; ++i) {
    const DataModels::VIPOfferLocalizationData& line = vip->offerLocalizationData[i];
    const std::vector<int> amounts =
        line.bundleSource.empty() ? std::vector<int>() : GetBundleAmounts(*vip, line);
    const std::vector<FormatArgument> values(amounts.begin(), amounts.end());
    bundleContentWidgets[i]->Setup(localize(line.titleKey, values), localize(line.subtitleKey, values),
                                   line.spriteKey, GetServices().spritesContainer,
                                   GetServices().wwwSpritesController);
    bundleContentWidgets[i]->object().setActive(true);
  }
}

// The first reward with the id of the source decides, and perks are searched only if there is
// none. A calendar gives two values, other matches give one, and no match gives an empty list.
std::vector<int> VIPShopItemWidget::GetBundleAmounts(const DataModels::VIP& vip,
                                                     const DataModels::VIPOfferLocalizationData& line) const {
  const GameContent& content = GetServices().gameDefinitions->GetGameContent();
  for (const Reward& reward : _storeOffer->GetRewards()) {
    if (reward.id != line.bundleSource) continue;
    // The check that the calendar exists is also what allows GetCalendarAmounts() to use at()
    // without a test of its own.
    const bool isCalendar = reward.type == Constants::RewardTypes::kCalendar &&
                            !line.bundleTargetField.empty() &&
                            content.WelcomeBackCalendars.contains(reward.id);
    return isCalendar ? GetCalendarAmounts(reward.id, line.bundleTargetField) : std::vector{reward.amount};
  }
  for (const DataModels::SubscriptionPerk& perk : vip.perks)
    if (perk.id == line.bundleSource)
      return {perk.type == "Multiplication" ? static_cast<int>(std::lround((perk.value - 1) * 100))
                                            : static_cast<int>(perk.value)};
  return {};
}

// Returns the amount on the first day, and the sum of all days.
std::vector<int> VIPShopItemWidget::GetCalendarAmounts(const Text& calendarId, const Text& targetId) const {
  const GameContent& content = GetServices().gameDefinitions->GetGameContent();
  std::optional<int> first;
  int sum = 0;
  // Days without the target are skipped, so the first value belongs to the first day that has it.
  // With nothing on day 1, 50 on day 2 and 100 on day 3, the result is 50 and 150.
  for (const auto& day : content.WelcomeBackCalendars.at(calendarId).days) {
    const auto* rewards = content.ProgressionRewards.find(day.progressiveRewardsArrayId);
    if (!rewards) continue;
    const auto& list = rewards->progressionRewards;
    const auto found = std::ranges::find(list, targetId, [](const auto& each) { return each.id; });
    if (found == list.end()) continue;
    const int amount = UserDataUtils::GetReward(*found, *GetServices().userDataController, content).amount;
    if (!first) first = amount;
    sum += amount;
  }
  return {first.value_or(0), sum};
}

}  // namespace Tessarin

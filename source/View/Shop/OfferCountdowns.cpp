/*
 * Writes two countdowns for an offer: the time until it ends, and the time until it can be bought
 * again or until its effect runs out. The latter two share one label and one update time, so the
 * caller shows one of them at a time. ShowTimeLimit() remembers the end it has found, which is why
 * Restart() has to come before another offer is shown. Write() does the output for both and skips
 * calls until the text is due to change.
 */
#include "View/Shop/OfferCountdowns.h"

#include "Data/Player/EventDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

OfferCountdowns::OfferCountdowns(Parts parts, Ref<const UserDataController> userData,
                                 Ref<const ILocalizationProvider> texts)
    : _parts(std::move(parts)), _userData(std::move(userData)), _texts(std::move(texts)) {}

void OfferCountdowns::Restart() {
  // Kept, the end of the previous offer would make the new one count as expired once that moment
  // has passed.
  _end.reset();
  _parts.TimeLimitSection->setActive(false);
}

// ---- The end of the offer

std::optional<double> OfferCountdowns::GetRemainingTime(const IStoreOffer& offer,
                                                        const DataModels::TessarinEvent* event) const {
  const StoreOfferTimeLimit limit = offer.GetTimeLimit();
  const bool isTimed = (limit.enabled && limit.duration > 0) || event || offer.GetEndDate() > 0;
  if (!isTimed) return std::nullopt;
  // Starts above any real end, so that the earliest one wins. With a start at 1000, a duration of
  // 600, an end date of 1500 and the time at 1200, the ends are 1600 and 1500, and 300 seconds
  // remain.
  double remaining = std::numeric_limits<float>::max();
  const auto endAt = [&](std::int64_t end) {
    remaining = std::min(remaining,
                         VantorTimeExtensions::SecondsUntil(_userData->GetTime(), static_cast<double>(end)));
  };
  if (limit.enabled) endAt(offer.GetStartTime() + limit.duration);
  if (event)
    endAt(ShopOfferUtils::GetEventOfferEndDate(offer,
                                               _userData->GetEventDataController().GetEventDates(*event)));
  if (offer.GetEndDate() >= 1) endAt(offer.GetEndDate());
  return remaining;
}

bool OfferCountdowns::ShowTimeLimit(const IStoreOffer& offer, const DataModels::TessarinEvent* event) {
  const std::optional<double> remaining = GetRemainingTime(offer, event);
  // An offer without an end never expires, and its section stays hidden as Restart() left it.
  if (!remaining) return true;
  // The moment that an event ends, its dates are those of the next time.
  const double now = VantorTimeExtensions::NowInSeconds(_userData->GetTime());
  // If _end is 1000, a call at 1000 returns false even if the event's new dates would give days
  // more. As _end isn't changed here, the result stays false until Restart().
  if (*remaining <= 0 || (_end && now >= *_end)) {
    _parts.TimeLimitSection->setActive(false);
    return false;
  }
  // Set anew on each call, so an end that is moved before it is reached takes effect.
  _end = now + *remaining;
  Write(*remaining, *_parts.TimeLimitSection, *_parts.TimeLimitText, _nextTimeLimit,
        LocalizationUtils::FormatRemainingTimeWithDaysHoursMinutes);
  return true;
}

// ---- The next purchase

void OfferCountdowns::ShowCooldown(double remainingSeconds) {
  Write(remainingSeconds, _parts.CooldownText->object(), *_parts.CooldownText, _nextCooldown,
        LocalizationUtils::FormatRemainingTime);
}

void OfferCountdowns::ShowRunning(double end) {
  // An infinite end stands for something owned forever, which gets a fixed text instead of a
  // countdown.
  if (std::isfinite(end))
    return Write(VantorTimeExtensions::SecondsUntil(_userData->GetTime(), end), _parts.CooldownText->object(),
                 *_parts.CooldownText, _nextCooldown,
                 [](Duration left, const ILocalizationProvider& texts, const auto& units) {
                   // Only the text is wrapped; the time until the next update passes through
                   // unchanged, so the sentence changes together with the countdown in it.
                   auto shown = LocalizationUtils::FormatRemainingTime(left, texts, units);
                   shown.text = texts.GetText("shop_member", {shown.text});
                   return shown;
                 });
  _parts.CooldownText->object().setActive(true);
  _parts.CooldownText->setText(_texts->GetText("shop_owned"));
}

void OfferCountdowns::HideCooldown() const { _parts.CooldownText->object().setActive(false); }

void OfferCountdowns::Write(double remainingSeconds, SceneObject& section, Label& text,
                            std::int64_t& nextUpdate,
                            const LocalizationUtils::FormatRemainingTimeDelegate& format) const {
  // A section that was hidden may hold an old text. Resetting the update time makes this call
  // write at once.
  if (!section.activeSelf()) {
    section.setActive(true);
    nextUpdate = 0;
  }
  const Duration now = VantorTimeExtensions::GetTime(_userData->GetTime()) - DateTime::unixEpoch;
  if (now.ticks() < nextUpdate) return;
  const auto [shown, untilNextUpdate] =
      format(Duration::fromSeconds(remainingSeconds), *_texts, LocalizationUtils::kTwoUnits);
  text.setText(shown);
  // If the format says that the text holds for 40 more seconds, calls within those 40 seconds
  // return early above.
  nextUpdate = (now + untilNextUpdate).ticks();
}

}  // namespace Tessarin

/*
 * Adds the reason for a ban and its remaining time to the error popup, each time the popup is
 * prepared for opening.
 */
#include "View/Popups/BanPopup.h"

#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/canvas/Label.h"
#include "engine/device/Clock.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::BanPopup, Tessarin::ErrorPopup, Tessarin::BanPopupFields>;

namespace Tessarin {
namespace {

using Aldoran::Vantor::API::Models::BanInfo;

// The backend may send a longer ban than a Duration can hold.
constexpr double kLongestBanInSeconds = 10'000 * 365 * 86'400.0;

Duration GetRemainingTime(const BanInfo& ban) {
  // With an end time, the rest is that end minus the current whole UTC second: an end at 1000,
  // seen at 940.7, leaves 60. Without one, the full period is shown.
  const double seconds = ban.banEnd
                             ? static_cast<double>(*ban.banEnd) - std::floor(Clock::utcNow().toUnixSeconds())
                             : static_cast<double>(ban.banPeriod);
  return Duration::fromSeconds(std::clamp(seconds, 0.0, kLongestBanInSeconds));
}

}  // namespace

void BanPopup::PrepareOpening(const Args& args) {
  ErrorPopup::PrepareOpening(args);
  const BanInfo& ban = args.Read<Parameters>()->BanInfo;
  _banReasonText->setText(ban.banReason);

  const bool hasDuration = ban.banPeriod >= 1;
  // Set in both cases, since the view may be reused and an earlier permanent ban would have left
  // the label hidden.
  _banDurationText->object().setActive(hasDuration);
  if (!hasDuration) return;
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const auto remaining =
      LocalizationUtils::FormatRemainingTime(GetRemainingTime(ban), texts, LocalizationUtils::kTwoUnits);
  _banDurationText->setText(texts.GetText("ban_duration_format", {remaining.text}));
}

}  // namespace Tessarin

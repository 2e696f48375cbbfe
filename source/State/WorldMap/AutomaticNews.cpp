/*
 * Decides from stored values and the clock. The day is compared first; only on a new day does the
 * code walk through the ordered news, count those that can be shown up to the carousel's limit,
 * and look for one whose id is missing from the stored list. The timestamp and that list are only
 * read here, while expired view counts are reset on the way.
 */
#include "State/WorldMap/AutomaticNews.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Inbox/NewsView.h"
#include "engine/text/Parse.h"

namespace Tessarin::AutomaticNews {
namespace {

using namespace Constants::PlayerPrefStrings;

void ResetNewsViewedCountIfNeeded(const News& news, double now) {
  if (news.maxAutoDisplayCount <= 0 || news.autoDisplayCountRefreshPeriod <= 0) return;
  const auto firstSeen = parseLong(KeyValueStoreUtils::GetString(format(kFirstTimeNewsSeen, news.id), "0"));
  // First seen at 1000 with a period of 86400, the count goes back to 0 from 87400 on. An
  // unreadable time resets it as well.
  if (!firstSeen || now >= static_cast<double>(*firstSeen + news.autoDisplayCountRefreshPeriod))
    KeyValueStoreUtils::SetInt(format(kNewsSeenCount, news.id), 0);
}

}  // namespace

bool AreDue(const SessionServices& services) {
  const auto lastSeen = parseLong(KeyValueStoreUtils::GetString(kNewsLastSeenTimestampSeconds, "0"));
  if (!lastSeen) return true;
  const DateTime now = VantorTimeExtensions::GetTime(*services.vantorTime);
  // Calendar days are compared, not 24 hours: news seen at 23:50 can be due again at 00:10.
  if (DateTime::fromUnixSeconds(static_cast<double>(*lastSeen)).date() == now.date()) return false;

  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const std::int32_t limit = content.GetGameConstants().maxCarouselNewsElements;
  const Text seenIds = KeyValueStoreUtils::GetString(kNewsPrioritySortedLastSeenIds, "");
  const auto seen = split(seenIds, ",");
  int count = 0;
  bool hasUnseen = false;
  for (const News* news : NewsView::GetOrderedNews(content)) {
    // A negative limit means no limit. With 0 the loop ends at once and nothing is due.
    if (limit >= 0 && count >= limit) break;
    // The reset comes first, so that a count whose period is over is already 0 when the item is
    // tested.
    ResetNewsViewedCountIfNeeded(*news, VantorTimeExtensions::TotalSeconds(now));
    if (!NewsView::CanShowNewsItem(*news, *services.vantorTime, *services.userDataController, content,
                                   /*isAutoOpeningNewsPopup=*/true))
      continue;
    // Seen news take up places too: with a limit of 3 and three seen items in front, an unseen
    // fourth doesn't make the news due.
    ++count;
    hasUnseen |= std::ranges::count(seen, news->id.view()) == 0;
  }
  return hasUnseen;
}

}  // namespace Tessarin::AutomaticNews

/*
 * Replaces the news of the sample content with items of its own and checks which cards appear, in
 * what order and how often. Open shows the view as if by itself or by the player's wish, collects
 * the ids of the cards and closes the view again. The counts kept in the key value store outlast
 * each opening, so the order of the calls in the test matters.
 */
#include "View/Inbox/NewsView.h"

#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/ScreenTest.h"

namespace Tessarin {
namespace {

class NewsViewTest : public SessionScreenTest {
 protected:
  NewsViewTest() {
    // The content is handed out as const, so the cast is needed to put the test's items in place
    // of the sample's.
    auto& news = const_cast<Map<News>&>(session.GetContent().News);
    news = {};
    const auto add = [&news](const char* id, int priority, std::int64_t start, int maxAutoDisplayCount) {
      news[id] = {.id = id,
                  .priority = priority,
                  .mainSprite = "{0}/{1}/{2}.png",  // Nobody knows what belongs in the last place.
                  .titleLocalizationKey = id,
                  .startDate = start,
                  .endDate = -1,
                  .maxAutoDisplayCount = maxAutoDisplayCount};
    };
    // The last number limits automatic openings: 0 shows the item in none, 1 in a single one, and
    // -1 sets no limit. Lower priorities come first, and between equals the later start, so New
    // with 200 stands before Old with 100.
    add("Never", 0, 0, 0);
    add("Old", 1, 100, 1);
    add("New", 1, 200, 1);
    add("Always", 2, 0, -1);
    add("Tomorrow", 0, static_cast<std::int64_t>(SampleSession::kNow) + 60, -1);

    add("OfThePast", 0, 0, -1);
    // This item points to an event that ended a minute ago. It is left out although the event
    // expires only in an hour and the item itself has no end.
    news["OfThePast"].goToData.focus = "PastEvent";
    TessarinEvent& past = const_cast<Map<TessarinEvent>&>(session.GetContent().Events)["PastEvent"];
    past.id = "PastEvent";
    past.isEnabled = true;
    past.initialEndDate = static_cast<std::int64_t>(SampleSession::kNow) - 60;
    past.initialExpirationDate = past.initialEndDate + 3'600;
  }
  // The cards, in their order.
  Words Open(bool byItself) {
    view.IsAutoOpening = byItself;
    ui->ShowView<NewsView>({});
    finishAnimations();
    Words cards;
    for (const auto& shown : Ref(view.object().findBelow<NewsPoolingScrollHandler>())->GetShownItems())
      cards.emplace_back(shown.Item->find<NewsEventWidget>()->GetNewsItem()->id.view());
    ui->CloseView(&view);
    finishAnimations();
    return cards;
  }

  NewsView& view = load<NewsView>();
};

TEST_F(NewsViewTest, WhatOpensByItselfIsNotShownTooOften) {
  // The made-up picture paths lead nowhere, so the failed loads are expected in the log.
  log.allow("can't be loaded");
  EXPECT_EQ(Open(false), (Words{"Never", "New", "Old", "Always"}));
  EXPECT_EQ(Open(true), (Words{"New", "Old", "Always"}));
  EXPECT_EQ(KeyValueStoreUtils::GetString("newsLastSeenIds", ""), "New,Old,Always");
  // New and Old used up their single showing in the automatic opening before.
  EXPECT_EQ(Open(true), Words{"Always"});
  EXPECT_EQ(Open(false), (Words{"Never", "New", "Old", "Always"}));
  // Old was on show three times, but only the automatic opening counts.
  EXPECT_EQ(KeyValueStoreUtils::GetInt("Old_NewsSeenCount", 0), 1);
}

}  // namespace
}  // namespace Tessarin

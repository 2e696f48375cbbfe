#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Store/StoreOffer.h"
#include "GameData/GameContent.h"
#include "View/Challenges/ChallengesView.h"
#include "View/Challenges/WelcomeBackCatchUpPopup.h"
#include "View/Challenges/WelcomeBackView.h"
#include "View/Inbox/InboxView.h"
#include "View/Inbox/NewsView.h"
#include "support/ScreenSamples.h"

namespace Tessarin {

using Aldoran::UI::View;

namespace {

using SampleTexts = Aldoran::Localization::ILocalizationProvider;

constexpr std::int64_t kDay = 86400, kHour = 3600;

std::int64_t Now(const UserDataController& player) {
  return static_cast<std::int64_t>(player.GetTime().GetEstimatedTimestamp());
}

auto OpenChallenges(std::string_view focus) {
  return [=](View& view, const SampleTexts&) {
    const auto& challenges = dynamic_cast<ChallengesView&>(view);
    const UserDataController& player = *challenges.GetUserDataController();
    const GameDefinitions& content = *challenges.GetGameDefinitionDataController();
    player.GetAchievementDataController().UpdateData(
        {{"Achievement_Victories", {.progress = 4, .lastCompletedTier = 0}},
         {"Achievement_Levels", {.progress = 17, .lastCompletedTier = 0, .lastClaimedTier = 0}},
         {"Achievement_Defeats", {.progress = 62, .loopCurrent = 0, .loopLastClaimed = 0}}});
    player.GetDailyObjectiveDataController().UpdateData(
        {.endsAt = static_cast<std::int64_t>(Now(player) + 24 * kHour - 30),
         .objectives = {{"Daily_Win", "completed", {1}},
                        {"Daily_Defeat", "pending", {13}},
                        {"Daily_Squad", "pending", {0}},
                        {"Daily_LevelUp", "claimed", {1}},
                        {"Daily_Tracker_1", "claimed", {1}},
                        {"Daily_Tracker_2", "completed", {2}},
                        {"Daily_Tracker_3", "pending", {2}}}},
        {});
    view.Open(Args(ChallengesView::Parameters{.Achievements = &content.GetAchievements(),
                                              .DailyObjectives = &content.GetDailyObjectives(),
                                              .IsLastMainFTUESequenceCompleted = true,
                                              .Focus = focus,
                                              .ShouldSetupTracker = true}));
  };
}

InboxMessageData MakeMessage(std::int64_t received, const Text& title, const Text& body,
                             MessageGameSpecificData presentation) {
  return {.received = received,
          .message = {title, body},
          .recipientId = "me",
          .gameSpecificData = std::move(presentation)};
}

void OpenInbox(View& view, const SampleTexts&) {
  auto& inbox = dynamic_cast<InboxView&>(view);
  const std::int64_t now = Now(*inbox.GetUserDataController());
  InboxMessageData gift =
      MakeMessage(now - kHour, "inbox_daily_title", "inbox_daily_body",
                  {.headerImageLink = "Inbox_Daily_Header", .footerImageLink = "Inbox_Daily_Footer"});
  gift.expireAt = now + 5 * kDay;
  gift.message.claimable = MessageReward{"rewards", {{{"HC", 5, "currency"}}, {{"DinoXP", 40, "currency"}}}};
  InboxMessageData read = MakeMessage(now - 3 * kDay, "inbox_welcome_title", "inbox_welcome_body",
                                      {.messagePreview = "inbox_welcome_preview"});
  read.flag = InboxMessageData::StatusFlag::Read;
  InboxMessageData rank =
      MakeMessage(now - kDay, "inbox_leaderboard_title", "inbox_storm_league",
                  {.localizationParameters = {Json(17), Json("Leaderboard_BossEvent_LeagueName_3_name")}});
  rank.expireAt = now + kDay - 1;  // The longest time.
  inbox.GetUserDataController()->GetMessageDataController().UpdateData({gift, read, rank});
  view.Open(Args(InboxView::Parameters{}));
}

void OpenEmptyInbox(View& view, const SampleTexts&) {
  auto& messages = dynamic_cast<InboxView&>(view).GetUserDataController()->GetMessageDataController();
  List<InboxMessageData> all;
  for (const auto& message : messages.GetAllMessages()) all.push_back(message->GetData());
  messages.DeleteData(all);
  view.Open(Args(InboxView::Parameters{}));
}

void OpenNews(View& view, const SampleTexts&) {
  auto& news = dynamic_cast<NewsView&>(view);
  news.IsAutoOpening = false;
  view.Open(Args(NewsView::Parameters{std::make_shared<WwwSpritesController>()}));
}

// The player has returned on this many days in a row, the last time yesterday.
auto OpenCalendar(const char* id, int claimedDays) {
  return [=](View& view, const SampleTexts&) {
    const auto& screen = dynamic_cast<WelcomeBackView&>(view);
    const UserDataController& player = *screen.GetUserDataController();
    WelcomeBackSplinteredState state;
    state.objectId = id;
    state.data.currentCalendarTimestamp = Now(player) - claimedDays * kDay;
    state.data.claimedDays = noItems;
    for (int day = 0; day < claimedDays; ++day)
      state.data.claimedDays[std::to_string(day)] = {Now(player) - (claimedDays - day) * kDay};
    player.GetWelcomeBackController().UpdateData(state);

    const GameDefinitions& content = *screen.GetGameDefinitionDataController();
    static StoreOffers offers;
    offers = {{"Offer_Calendar_Explorer",
               StoreOffer::CreateFrom(content.GetStoreOffers().at("Offer_Calendar_Explorer"), nullptr)}};
    WelcomeBackView::Parameters parameters{.Data = {.FocusCalendarId = id}, .StoreOffers = &offers};
    for (const auto& [key, calendar] : content.GetGameContent().WelcomeBackCalendars)
      parameters.Data.Calendars.push_back(&calendar);
    view.Open(Args(parameters));
  };
}

void OpenCatchUp(View& view, const SampleTexts&) {
  const auto data = std::make_shared<WelcomeBackCatchUpPopupData>();
  data->IndexDay = 3;
  data->WelcomeBackDayState = static_cast<int>(WelcomeBackDayState::Missed);
  data->Costs = {{"HC", 10, "currency"}};
  data->Reward = {{"DinoXP", 150, "currency"}};
  view.Open(Args(data));
}

}  // namespace

std::vector<ScreenSample> GetGiftScreenSamples() {
  return {{"ChallengesView", OpenChallenges("DailyObjectives")},
          {"ChallengesView-achievements", OpenChallenges("Achievements")},
          {"InboxView", &OpenInbox},
          {"InboxView-empty", &OpenEmptyInbox},
          {"NewsView", &OpenNews},
          {"WelcomeBackCatchUpPopup", &OpenCatchUp},
          {"WelcomeBackView", OpenCalendar("Calendar_Harbour", 3)},
          {"WelcomeBackView-last", OpenCalendar("Calendar_Harbour", 6)},
          {"WelcomeBackView-locked", OpenCalendar("Calendar_Explorer", 0)}};
}

}  // namespace Tessarin

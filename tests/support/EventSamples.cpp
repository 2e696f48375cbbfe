/*
 * Provides the samples for the event, ranking and league screens, each a name with a function that
 * opens the view on invented data. GetEventSamples only builds the list; the data is made when a
 * sample's function is called with its view. The event samples share one function maker,
 * OpenEvents, and first put scores and achievements into the view's own controllers. The popups
 * get all they show in a data object instead. The figures agree across the screens, so change them
 * together.
 */
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/LeaguePopupData.h"
#include "GameData/GameContent.h"
#include "View/Events/EventView.h"
#include "engine/assets/AssetUse.h"
#include "support/ScreenSamples.h"

namespace Tessarin {

using Aldoran::UI::View;

namespace {

using SampleTexts = Aldoran::Localization::ILocalizationProvider;

// Thirty players. The seventh is the player of this game.
LeaderboardScores MakeSampleScores(const char* leaderboard) {
  // The empty name is there to show a player without one. It falls to ranks 3, 9, 15, 21 and 27,
  // whose remainder by six is 3.
  static constexpr const char* names[] = {"Plim", "Captain Claw", "Nessie", "", "Old Tom", "Marla"};
  LeaderboardScores scores{
      .id = leaderboard, .leagueSize = 30, .leagueIndex = 1, .nextLeagueThreshold = 48'000};
  // Scores fall evenly from 50,690 to 12,700. Rank 3 has 48,070 and is the last above the
  // threshold of 48,000; the player at rank 7 has 42,830.
  for (int rank = 1; rank <= 30; ++rank)
    scores.scores.push_back({.id = rank == 7 ? "player" : format("rival{0}", rank),
                             .playerName = rank == 7 ? "Quick Raptor" : names[rank % std::size(names)],
                             .rank = rank,
                             .score = 52'000 - 1'310 * rank,
                             .leagueRank = rank,
                             .leagueIndex = 1});
  return scores;
}

Ref<const LeagueDatabase> GetSampleLeagues() {
  // Created at the first call and then kept for the rest of the program, so all samples share one
  // database.
  static const AssetUse leagues = AssetUse::of("application/databases/Leagues.json");
  return leagues.get<LeagueDatabase>();
}

// The returned function runs later and holds only the pointer to the event's name, so pass a
// literal.
auto OpenEvents(const char* event, EventView::TabState tab) {
  return [=](View& view, const SampleTexts&) {
    static const auto pictures = std::make_shared<MultiSourceSpriteController>(nullptr);
    auto& events = dynamic_cast<EventView&>(view);
    // The view gets the address of this object, so it must outlive the call. All event samples
    // share it, and opening one overwrites the event of the one before.
    static TessarinEvent shown;  // Without its background, which a session loads.
    shown = events.GetGameDefinitionDataController()->GetGameContent().Events.at(event);
    shown.eventTabBackgroundImage = "";
    // The scores are filed under the leaderboard of this event, so that the same code serves both
    // events.
    events.GetUserDataController()->GetLeaderboardsController().UpdateData(
        {{shown.leaderboardId, MakeSampleScores(shown.leaderboardId.c_str())}});
    events.GetUserDataController()->GetAchievementDataController().UpdateData(
        {{"Achievement_Storm", {.progress = 1, .lastCompletedTier = 0}}});
    view.Open(Args(EventView::Parameters{.EventsSpritesController = pictures.get(),
                                         .Event = &shown,
                                         .UserId = "player",
                                         .BackgroundSpriteController = pictures.get(),
                                         .LeagueDatabase = GetSampleLeagues()}));
    // With None, the view stays on the tab that it opens by itself.
    if (tab != EventView::TabState::None) events.OpenTab(tab, /*shouldUseDelayBeforeSwapping=*/false);
  };
}

void OpenRewardTiers(View& view, const SampleTexts&) {
  const auto data = std::make_shared<LeaderboardRewardTiersPopupData>();
  data->PlayerIndex = 1;
  // Mixes both kinds of criteria, and tiers with one and two rewards.
  data->RewardsCriteria = {{"numerical", 1, {{{"DNA_Pterosaur", 40, "currency"}}}},
                           {"numerical", 10, {{{"DNA_Pterosaur", 20, "currency"}}, {{"HC", 30, "currency"}}}},
                           {"percentage", 50, {{{"DNA_Pterosaur", 5, "currency"}}}}};
  view.Open(Args(data));
}

List<LeaderboardRewardCriteria> MakeSampleLeagueRewards() {
  // The tiers have three, two and one rewards, so that rows of different lengths are seen.
  return {{"numerical",
           5,
           {{{"HC", 100, "currency"}}, {{"GachaKey", 2, "currency"}}, {{"SC", 5000, "currency"}}}},
          {"percentage", 40, {{{"HC", 30, "currency"}}, {{"GachaKey", 1, "currency"}}}},
          {"percentage", 100, {{{"HC", 10, "currency"}}}}};
}

void OpenLeagues(View& view, const SampleTexts&) {
  static const auto pictures = std::make_shared<MultiSourceSpriteController>(nullptr);
  const auto data = std::make_shared<LeaguesPopupData>();
  data->PlayerLeagueIndex = 1;
  // The points still missing, not the threshold itself: 48,000 - 42,830 = 5,170 for the player of
  // the sample scores.
  data->NextLeagueThreshold = 5'170;
  data->RewardsCriteria = MakeSampleLeagueRewards();
  data->LeagueDatabase = GetSampleLeagues();
  data->MultiSourceSpriteController = pictures;
  view.Open(Args(data));
}

void OpenLeagueIncrease(View& view, const SampleTexts&) {
  const auto data = std::make_shared<LeagueIncreasePopupData>();
  data->PlayerLeagueIndex = 1;
  data->PlayerPreviousPoints = 31'200;
  // The same score that the player has at rank 7 in the sample scores, here 11,630 points more
  // than before.
  data->PlayerCurrentPoints = 42'830;
  data->RewardCriterias = MakeSampleLeagueRewards();
  data->LeagueDatabase = GetSampleLeagues();
  view.Open(Args(data));
}

}  // namespace

std::vector<ScreenSample> GetEventSamples() {
  using enum EventView::TabState;
  // The ranking sample opens the same tab as the leagues sample, but for another event.
  return {{"EventView", OpenEvents("Event_Storm", None)},
          {"EventView-goals", OpenEvents("Event_Storm", Achievement)},
          {"EventView-info", OpenEvents("Event_Storm", Info)},
          {"EventView-leagues", OpenEvents("Event_Storm", Leaderboard)},
          {"EventView-ranking", OpenEvents("Event_Tide", Leaderboard)},
          {"LeaderboardRewardTiersPopup", &OpenRewardTiers},
          {"LeagueIncreasePopup", &OpenLeagueIncrease},
          {"LeaguesPopup", &OpenLeagues}};
}

}  // namespace Tessarin

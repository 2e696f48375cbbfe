#pragma once
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Store/IStoreOffer.h"
#include "GameData/Events.h"
#include "View/TessarinView.h"

// Open place: the screen of the live events. These classes say what the state of the hub asks of it; each gives way to
// the screen's own class of the same name. Until then no view of this type is loaded, and the events stay closed.
namespace Tessarin {

class AchievementProgress;

class EventAchievementsTab : public Component {
 public:
  Event<const std::shared_ptr<AchievementProgress>&> OnClaimAchievementRequested;
  Event<const Text&> OnClaimAllAchievementsRequested;  // With the event's id.
  Event<const DataModels::GoToData&> OnGoToRequested;

  virtual void BlockAllClaimInput(bool shouldBlock) = 0;
};

class EventLeaderboardTab : public Component {
 public:
  Event<> OnRankScrollValueUpdated, OnEmptyWidgetShowned, OnLeaderboardRewardTiersPopupRequested;

  virtual const std::set<std::int32_t>& GetDisplayedRanks() const = 0;
};

class EventLeagueLeaderboardTab : public Component {
 public:
  Event<> OnRankScrollValueUpdated, OnEmptyWidgetShowned, OnLeaguePopupRequested, OnMyLeagueRequested;

  virtual const std::set<std::int32_t>& GetDisplayedRanks() const = 0;
  virtual std::int32_t GetCurrentLeagueIndex() const = 0;
  virtual void ChangeLeague(std::int32_t leagueIndex) = 0;
};

class EventView : public TessarinView {
 public:
  using TessarinEvent = DataModels::TessarinEvent;
  enum class TabState { Info, Leaderboard, Achievement, None };
  struct Parameters {
    Ref<MultiSourceSpriteController> EventsSpritesController;
    const DataModels::TessarinEvent* Event = nullptr;
    Text UserId;
    Ref<MultiSourceSpriteController> BackgroundSpriteController;
    Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
  };

  Event<const TessarinEvent&> OnEventClicked, OnSelectedEventTimerExpired, OnEventListTimerExpired;
  Event<> OnCharacterScreenRequested, OnDinosaurScreenRequested, OnLeagueLeaderboardPlayRequested,
      OnTabClosed;
  Event<const DataModels::EventShopButton&> OnShopRequested;
  Event<TabState> OnTabOpened;

  std::vector<std::shared_ptr<IStoreOffer>> CurrentStoreOffers;  // Filled before each opening.

  virtual EventAchievementsTab& GetAchievementsTab() const = 0;
  virtual EventLeaderboardTab& GetLeaderboardTab() const = 0;
  virtual EventLeagueLeaderboardTab& GetLeagueLeaderboardTab() const = 0;
  virtual void ShowEvent(const TessarinEvent* eventDefinition) = 0;
  virtual void RefreshEvents() = 0;
  virtual void OpenTab(TabState tab, bool shouldUseDelayBeforeSwapping) = 0;
  virtual void OpenAchievementTab() = 0;
  virtual void CloseTab() = 0;
  virtual void UpdateAchievements() = 0;
  virtual void SetLeaderboardPlayInteractable(bool isInteractable) = 0;
};

}  // namespace Tessarin

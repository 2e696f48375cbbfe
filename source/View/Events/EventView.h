#pragma once
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rules/EventDates.h"
#include "Data/Store/IStoreOffer.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "engine/animation/NameHash.h"

namespace DataModels {
struct EventShopButton;
struct Leaderboard;
}  // namespace DataModels

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class EventAchievementsTab;
class EventInfoWindow;
class EventLeaderboardTab;
class EventLeagueLeaderboardTab;
class EventShopButtonCollectionWidget;
class EventWidget;
class EventsPoolingScrollHandler;
class LoadableImageWidget;
class MultiSourceSpriteController;
class WwwSpritesController;

// Names of the animator's triggers for the tabs, and of its states. One trigger moves the tab's frame and
// another one its content. The frame moves differently ("Swap") when another tab was open, and boss events
// have frames of their own.
struct EventViewAnimationTriggers {
  Text openTab = "OpenTab", hideTab = "HideTab", openTabSwap = "OpenTabSwap", hideTabSwap = "HideTabSwap";
  Text openBossTab = "OpenBossTab", hideBossTab = "HideBossTab", openBossTabSwap = "OpenBossTabSwap",
       hideBossTabSwap = "HideBossTabSwap";
  Text showAchievementsTrigger = "ShowEventAchievementsTab",
       hideAchievementsTrigger = "HideEventAchievementsTab";
  Text showLeaderboardTrigger = "ShowEventLeaderboardTab", hideLeaderboardTrigger = "HideEventLeaderboardTab";
  Text showBossLeaderboardTrigger = "ShowBossEventLeaderboardTab",
       hideBossLeaderboardTrigger = "HideBossEventLeaderboardTab";
  Text showInfoTrigger = "ShowEventInfoTab", hideInfoTrigger = "HideEventInfoTab";
};

// The look of a tab's button.
struct EventTabLook {
  Ref<SceneObject> WhileOpen, WhileClosed;
};

struct EventViewFields {
  EventViewAnimationTriggers _animationTriggers;
  float _tabAutoOpenDelaySeconds = 0.5f;  // Seconds of real time before a tab opens by itself.
  Ref<Button> _mapBackButton, _characterButton, _dinosaurButton, _tabBackButton;
  Ref<Button> _infoButton, _leaderboardButton, _achievementButton;
  List<EventTabLook> _tabLooks;  // The looks of the three buttons above, in the same order.
  Ref<EventWidget> _selectedEventBannerWidget;
  Ref<EventsPoolingScrollHandler> _eventPoolingScrollHandler;
  Ref<Label> _noEventText;
  // These show the reward of the highest league.
  Ref<Picture> _firstLeagueRewardImage, _firstLeagueRewardBackgroundImage;
  Ref<LoadableImageWidget> _bossBackgroundLoadableImageWidget;
  Ref<EventInfoWindow> _infoSection;
  Ref<Tessarin::EventLeaderboardTab> _leaderboardTab;
  // Replaces the leaderboard above in boss events.
  Ref<Tessarin::EventLeagueLeaderboardTab> _leagueLeaderboardTab;
  Ref<Tessarin::EventAchievementsTab> _achievementsTab;
  // The animations of the tabs activate these objects. Each opening of the view deactivates them, in case it
  // was closed with a tab open.
  List<Ref<SceneObject>> _tabObjects;
  Ref<EventShopButtonCollectionWidget> _shopButtonCollectionWidget;
};

// The screen of the live events: the selected event as a banner with its tabs and its shop, and a list of the
// others. While it is open, the map behind it shows the missions of the selected event. The view only reports
// the player's requests.
class EventView final : public TessarinView,
                        public ILocalizedView,
                        public ISessionSpriteView,
                        public IUserDataView,
                        public IGameContentView,
                        public ITimeView,
                        public IRewardView,
                        public ITooltipControllerView,
                        EventViewFields {
 public:
  using TessarinEvent = DataModels::TessarinEvent;
  enum class TabState { Info, Leaderboard, Achievement, None };  // Links use these names.
  struct Parameters {
    Ref<MultiSourceSpriteController> EventsSpritesController;
    const DataModels::TessarinEvent* Event = nullptr;  // The event to select.
    Text UserId;
    Ref<MultiSourceSpriteController> BackgroundSpriteController;
    Ref<const Tessarin::LeagueDatabase> LeagueDatabase;
  };

  Event<const TessarinEvent&> OnEventClicked, OnSelectedEventTimerExpired, OnEventListTimerExpired;
  Event<> OnCharacterScreenRequested, OnDinosaurScreenRequested, OnLeagueLeaderboardPlayRequested;
  Event<const DataModels::EventShopButton&> OnShopRequested;
  Event<TabState> OnTabOpened;
  Event<> OnTabClosed;

  std::vector<std::shared_ptr<IStoreOffer>> CurrentStoreOffers;  // Set it before the view shows an event.

  EventAchievementsTab& GetAchievementsTab() const;
  EventLeaderboardTab& GetLeaderboardTab() const;
  EventLeagueLeaderboardTab& GetLeagueLeaderboardTab() const;

  void ShowEvent(const TessarinEvent* eventDefinition);  // Null shows only the list.
  void RefreshEvents() { ShowEvent(_selectedEventDefinition); }
  void ClearSelectedEvent();
  void OpenTab(TabState clickedTab, bool shouldUseDelayBeforeSwapping);
  void OpenAchievementTab();
  void CloseTab();
  void UpdateAchievements();
  void SetLeaderboardPlayInteractable(bool isInteractable);
  void TeardownEventShopButtons();

  // Closes an open tab first.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void onCreated() override;
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  Steps DoOpen() override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void OnEndClosing() override;

 private:
  void ListenToButtons();

  // The list
  void LoadEvents();
  void FillList();
  const TessarinEvent& GetListedEvent(int position) const;
  void HandleShowEvent(EventWidget& row, int position);
  void HandleHideEvent(EventWidget& row);
  void ShowNoEvents();

  // The selected event
  void SelectEvent(const TessarinEvent& event);
  void SetSelection(const TessarinEvent* event);
  void ShowSelectedEvent();
  void ShowLeaderboard();
  void SetupShopButtons();
  void OpenInfoOnce(bool shouldUseDelay);
  void RecordEventAsSeen() const;

  // The tabs of the selected event
  void ResetTabs();
  void CloseTabIfGone();
  void ChangeTab(TabState newState, bool isSwapping, bool shouldUseDelay);
  void MarkTab(TabState chosen);  // Highlights the button of the open tab and disables it.
  Steps DoAnimateTabChange(TabState newState, bool isSwapping, bool shouldUseDelay);
  Steps DoExitTab(bool isSwapping);
  Steps DoEnterTab(TabState tab, bool isSwapping);
  Button* GetTabButton(TabState tab) const;
  bool IsBossEvent() const;
  void TellLeaderboardOpened();

  Parameters _shown;
  std::shared_ptr<WwwSpritesController> _shopSpritesController;
  std::vector<const TessarinEvent*> _eventsData;
  // Points into the content, which outlives the view.
  const TessarinEvent* _selectedEventDefinition = nullptr;
  std::optional<std::size_t> _selectedEventIndex;  // Empty when the event is no longer visible.
  EventStatus _selectedEventStatus = EventStatus::Inactive;
  const DataModels::Leaderboard* _leaderboardDefinition = nullptr;
  TabState _tabState = TabState::None;
  bool _isBossTab = false;  // Whether the open tab has the look of boss events.
  std::shared_ptr<Routine> _tabChange;
};

}  // namespace Tessarin

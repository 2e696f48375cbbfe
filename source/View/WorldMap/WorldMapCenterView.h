#pragma once
#include "GameData/Chapters.h"
#include "View/FTUEView.h"
#include "View/ViewNeeds.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/WorldMap/ChapterArt.h"

namespace engine {
class Label;
}
namespace DataModels {
struct TessarinEvent;
}

namespace Tessarin {

class ButtonTimerWidget;
class ChapterButton;
class ChapterDifficultySelectorWidget;
class DropdownChaptersPoolingScrollHandler;
class EventsCollectionWidget;

struct WorldMapShopButtonFields {
  Ref<SceneObject> _freeBanner;
};

// The button to the shop. For a free offer it shows a banner instead of its badge.
class WorldMapShopButton final : public ButtonWithNotifier, WorldMapShopButtonFields {
 public:
  void ShowFreeBanner(bool isOn);
};

struct WorldMapCenterViewFields {
  Ref<ChapterDifficultySelectorWidget> _difficultySelectorWidget;
  Ref<ButtonWithNotifier> _charactersButton, _dinosaursButton, _challengesButton, _eventButton,
      _battleProgressButton;
  Ref<ButtonTimerWidget> _squadButton;
  Ref<WorldMapShopButton> _shopButton;
  Ref<Button> _offerwallButton, _vipShopOfferButton;
  Ref<DropdownChaptersPoolingScrollHandler> _chapterScrollingHandler;
  Ref<EventsCollectionWidget> _activeEventsWidget;
  // Colours of the name below.
  Color _easyColor = Color::white, _mediumColor = Color::white, _hardColor = Color::white;
  Ref<Label> _chapterName, _difficultyName;
};

// The main screen over the world map: the chapters and their difficulties, the live events, and buttons to
// the other screens. Its state fills it and handles its events:
//
//   view->SetupChapters(characters, sprites);
//   view->PopulateChapters(chapter, group);
//   view->SetupEvents(sprites, areEventsEnabled);
//   …
//   view->ClearChapters();                                             // Before it is closed.
class WorldMapCenterView final : public FTUEView,
                                 public ILocalizedView,
                                 public IUserDataView,
                                 public ISessionSpriteView,
                                 public ITimeView,
                                 public IGameContentView,
                                 WorldMapCenterViewFields {
 public:
  Event<> OnCharactersRequested, OnDinosaursRequested, OnChallengesRequested, OnShopRequested,
      OnSquadRequested;
  Event<> OnBattleProgressRequested, OnEventHubRequested, OnOfferwallRequested, OnVIPShopOfferRequested;
  Event<> OnSquadTimerExpired;
  Event<const DataModels::TessarinEvent&> OnSpecificEventRequested, OnEventExpired;
  // Raised when the player has selected a group or a difficulty.
  Event<const ChapterGroup&, const Chapter&> OnNewChapterRequested;
  Event<> OnInAnimationDone;

  // ---- Chapters
  void SetupChapters(Ref<const CharacterDatabase> characterDatabase,
                     Ref<MultiSourceSpriteController> chaptersSpritesController);
  // Replaces the contents of the list.
  void PopulateChapters(const Chapter& chapter, const ChapterGroup& chapterGroup);
  void RefreshChapterGroups();
  void DisplaySelectedChapter(const ChapterGroup& chapterGroup, const Chapter& chapter);  // Raises no event.
  void ClearChapters();
  const Ref<ChapterDifficultySelectorWidget>& GetDifficultySelectorWidget() const {
    return _difficultySelectorWidget;
  }

  // ---- The buttons and the strip of events
  void SetupEvents(Ref<MultiSourceSpriteController> eventsSpritesController, bool areEventsEnabled);
  void SetupOfferwall(bool isFeatureEnabled);
  void SetupVIPShopOffer(bool isOfferAvailable);
  void SetupSquadMission(std::int64_t nextRefreshTime);  // Unix seconds.
  void SetCharactersNotifier(bool isOn) { _charactersButton->SetNotifier(isOn); }
  void SetDinosaursNotifier(bool isOn) { _dinosaursButton->SetNotifier(isOn); }
  void SetChallengesNotifier(bool isOn) { _challengesButton->SetNotifier(isOn); }
  void SetShopNotifier(bool isOn) { _shopButton->SetNotifier(isOn); }
  void SetFreeBanner(bool isOn) { _shopButton->ShowFreeBanner(isOn); }
  void SetBattleProgressNotifier(bool isOn) { _battleProgressButton->SetNotifier(isOn); }
  void SetSquadMissionNotifier(bool isOn);
  bool IsSquadMissionNotificationOn() const;

  void InAnimationDone();  // The template's opening animation calls it.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void onCreated() override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  void ListenToButtons();
  void ShowChapterButton(ChapterButton& button, int index);
  void HandleNewChapterGroupSelected(ChapterButton& button);
  void SelectButton(ChapterButton* button, const ChapterGroup& chapterGroup);
  void UpdateDifficultyText(const Chapter& chapter);
  void RefreshLocalization();

  ChapterServices _chapterServices;
  std::vector<const ChapterGroup*> _filteredChapterGroups;  // The groups in the list, in the same order.
  const ChapterGroup* _currentSelectedChapterGroup = nullptr;
  Ref<ChapterButton> _lastSelectedButton;
};

// An empty layer of the map. Its template can raise its event.
class WorldMapView final : public TessarinView {
 public:
  Event<> OnStartMissionRequested;
  void InvokeStartMissionRequest() { OnStartMissionRequested(); }
};

}  // namespace Tessarin

#pragma once
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "State/WorldMap/MissionSelectionEventHub.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace DataModels {
struct Chapter;
struct ChapterGroup;
struct Mission;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class ChapterSetupController;
class MissionHubNotifiers;
class SpriteAtlasController;
class WorldMapCenterView;
class WorldMapController;
struct PopupData;

// The map, on which the player chooses a mission, another chapter or a menu. His choice becomes the game's
// target, to which the IdleState around this state leads. The live events are the matter of the
// MissionSelectionEventHub.
class MissionSelectionState final : public TessarinStateBase,
                                    public IBackableState,
                                    public Aldoran::Application::Lifecycle::IUnpauseListener {
 public:
  struct Parameters {
    // True when the player has just come to the world map, and not from one of its menus.
    bool IsInitialAnimation = false;
  };

  StateContext GetBackStateData() const override {
    return {ContextType::MissionSelection, _eventHub.GetOpenTab()};
  }
  void OnUnpause() override;

  // Whether the map has opened, and the player can use it or what lies over it.
  bool IsOpeningComplete() const { return _isOpeningComplete; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;

 private:
  friend class MissionSelectionEventHub;
  using Chapter = DataModels::Chapter;
  using ChapterGroup = DataModels::ChapterGroup;
  using Mission = DataModels::Mission;
  using TessarinEvent = DataModels::TessarinEvent;

  WorldMapController& GetWorldMap() const;
  ChapterSetupController& GetChapters() const;
  void GoTo(ContextType target, Text focus = {});

  void ShowPresentSelection();
  bool IsUnlockDinoPopupShown() const;
  void OpenOnceNothingCoversTheMap();
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  Task<> OpenAsync();
  void HandleNodeAnimationCompleted();
  Task<> WaitUntilTheMapIsFreeAsync();
  void OpenNextByItself();
  bool TryOpenSale();
  void HandleSaleClosed(const std::shared_ptr<PopupData>& data);

  void OpenCenterView();
  void ListenToCenterView();
  void CloseCenterView();
  void SetupEvents();
  void SetupOffers();

  void HandleMissionSelected(const Mission& mission);
  void HandleChapterClicked(const ChapterGroup& group, const Chapter& chapter);
  void HandleChapterAnimationCompleted(const Chapter& currentChapter);

  void HandleGoToUpdated();
  void GoToEvents(const Text& eventId);
  void LeaveEvents(bool shouldAnimate);
  void GoToChapter(const ChapterGroup& group, const Chapter& chapter, const Text& missionId);

  bool HandleBackRequested();
  Task<> AskToLeaveGameAsync();

  Ref<WorldMapCenterView> _worldMapCenterView;
  std::shared_ptr<MissionHubNotifiers> _notifiers;
  MissionSelectionEventHub _eventHub{*this};
  Text _vipOfferId;  // Empty when the shop has none.
  bool _isInitialAnimation = false;
  bool _isOpeningComplete = false;
};

}  // namespace Tessarin

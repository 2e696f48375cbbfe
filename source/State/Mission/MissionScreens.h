#pragma once
#include "Data/Popups/PopupData.h"
#include "framework/Names.h"

namespace Tessarin {

class GameView;
class GameplayHeaderView;
class MissionHelper;
class PauseView;

// The screens of a running mission. All of them stay open from the start of play to the end. A pause or a
// scripted sequence only hides them.
//
// While the pause menu is open, game time stops. The player can open it, and so does everything else that
// needs his attention: an error, the help centre, or another app.
class MissionScreens final : public Tracked {
 public:
  explicit MissionScreens(MissionHelper& mission) : _mission(mission) {}

  // Also subscribes to the events that concern the whole mission. The screens stay hidden while an intro is
  // playing.
  void StartPlayingMission(bool isScriptedSequencePlaying);
  void SetGameViewsActive(bool shouldBeActive);
  // The fight is over and a last scene is playing. Screens, bars and rings stay hidden from now on, even
  // after a pause.
  void ShowOnlyTheScene();

  // Does nothing during a scripted sequence, or while the tutorial points at something.
  void OpenPauseMenu();
  bool ForceClosePauseMenu();  // Returns false when it isn't open.
  bool IsPauseMenuOpen() const;

  bool IsAnyScriptedSequencePlaying() const;
  void SubscribeToSequenceManagers();  // A sequence that starts closes the menu.
  void UnsubscribeFromSequenceManagers();

  // The player has left by the menu, although he had won already. That takes nothing from him.
  Event<> OnLeftAfterVictory;

  void Close();

 private:
  using PopupRecord = std::shared_ptr<PopupData>;

  void ShowFight();
  // Hides health bars, numbers and prompts, which would be visible through the menu.
  void SetWorldWidgetsShown(bool isShown) const;
  void FillPauseView();
  void PlayMissionSounds() const;
  void FollowInterruptions();

  void BindPauseView();
  void UnbindPauseView();
  void HandlePauseClosed();
  void HandlePopupRequested(const PopupRecord& popup);
  void HandlePopupClosed(const PopupRecord& popup);
  void HandleQualityChanged();

  MissionHelper& _mission;
  Ref<GameView> _gameView;
  Ref<GameplayHeaderView> _headerView;
  Ref<PauseView> _pauseView;
  bool _isFightOver = false;
  PopupRecord _popupOverMenu;  // Null unless the menu has opened a popup.
};

}  // namespace Tessarin

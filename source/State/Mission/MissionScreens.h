#pragma once
#include "Data/Popups/PopupData.h"
#include "framework/Names.h"

namespace Tessarin {

class GameView;
class GameplayHeaderView;
class MissionHelper;
class PauseView;

// The screens of a running mission. They are all there from the start of play to the end; a pause and a scripted sequence
// only hide them.
//
// While the pause menu is open, game time stands still. The player opens it, and so does whatever needs his attention
// beside the fight: an error, the help centre, another app.
class MissionScreens final : public Tracked {
 public:
  explicit MissionScreens(MissionHelper& mission) : _mission(mission) {}

  // Also begins to follow what concerns the whole mission. The screens stay hidden while an intro plays.
  void StartPlayingMission(bool isScriptedSequencePlaying);
  void SetGameViewsActive(bool shouldBeActive);
  // The fight is over, and a last scene plays: screens, bars and rings stay hidden from here on, after a pause too.
  void ShowOnlyTheScene();

  // Does nothing during a scripted sequence.
  void OpenPauseMenu();
  bool ForceClosePauseMenu();  // False when it isn't open.
  bool IsPauseMenuOpen() const;

  bool IsAnyScriptedSequencePlaying() const;
  void SubscribeToSequenceManagers();  // A sequence that starts closes the menu.
  void UnsubscribeFromSequenceManagers();

  void Close();

 private:
  using PopupRecord = std::shared_ptr<PopupData>;

  void ShowFight();
  // Health bars, numbers, prompts: they would shine through the menu.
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
  PopupRecord _popupOverMenu;  // None unless the menu has asked for one.
};

}  // namespace Tessarin

#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Tessarin {

class MissionControls;
class MissionStatsRecorder;
class ScriptedSequenceManager;
struct BossFightEvent;

// The player fights. It ends when he leaves the room, when the helicopter has flown him out of a boss's arena, or when he
// fails: knocked out, flown out although the boss had to be defeated, his main objective lost, or the mission given up. A
// failure outdoes a success of the same frame.
class PlayingMissionState final : public TessarinStateBase, public IPauseListener {
 public:
  using Parameters = MissionRun;
  PlayingMissionState();
  ~PlayingMissionState() override;

  bool IsPlayingIntro() const { return _scriptedSequenceSemaphore > 0; }
  void OnPause() override;  // Another app has come to the front.

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;
  Transition GetTransition() override;

 private:
  MissionHelper& GetMission() const { return *GetParameters<MissionRun>().MissionHelper; }

  bool IsDialogAhead() const;  // The mission opens with one, and there is somebody to fight.
  void StartEncounters();
  void FollowHero();
  void PlayRoomEnterSequences();
  void FollowPauseView();
  void StartBossFight();
  void CountCoins();
  void DownloadRemoteAssets() const;

  void HandleRoomEnterSequenceCompleted(ScriptedSequenceManager& manager);
  void HandleBossFightEventAdded(const BossFightEvent& bossFightEvent);
  void HandleSettingsChanged(const Text& setting, const Text& value) const;
  void EvacuateHero(bool isHeroVictorious);
  bool HasBossWon() const;  // He still stands, and was not fought for points.

  std::unique_ptr<MissionControls> _controls;
  std::unique_ptr<MissionStatsRecorder> _recorder;
  int _scriptedSequenceSemaphore = 0;  // The room-enter sequences that still play.
  bool _isPauseMenuWanted = false;

  bool _isHeroKnockedOut = false, _isMainObjectiveFailed = false;
  bool _shouldTransitionToMissionCleared = false, _isHeroEvacuatedByHelicopter = false;
};

}  // namespace Tessarin

#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Tessarin {

class MissionControls;
class MissionStatsRecorder;
class ScriptedSequenceManager;
struct BossFightEvent;

// The fight. It ends when the player leaves the room, when the helicopter has picked him up from a boss's
// arena, or when he fails: he is defeated, is picked up although the boss had to be defeated, loses his main
// objective, or abandons the mission. When he fails and succeeds in the same frame, the failure counts.
class PlayingMissionState final : public TessarinStateBase, public IPauseListener {
 public:
  using Parameters = MissionRun;
  PlayingMissionState();
  ~PlayingMissionState() override;

  bool IsPlayingIntro() const { return _scriptedSequenceSemaphore > 0; }
  void OnPause() override;  // Called when another app comes to the front.

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;
  Transition GetTransition() override;

 private:
  MissionHelper& GetMission() const { return *GetParameters<MissionRun>().MissionHelper; }

  bool IsDialogAhead() const;  // Whether the mission begins with a dialogue and has enemies.
  void StartEncounters();
  void FollowHero();
  void PlayRoomEnterSequences();
  void FollowPauseView();
  void StartBossFight();
  void CountCoins();
  void KeepVictory();
  void ClaimWaveRewards();
  void DownloadRemoteAssets() const;

  void HandleRoomEnterSequenceCompleted(ScriptedSequenceManager& manager);
  void HandleBossFightEventAdded(const BossFightEvent& bossFightEvent);
  void HandleSettingsChanged(const Text& setting, const Text& value) const;
  void EvacuateHero(bool isHeroVictorious);
  bool HasBossWon() const;  // True when the boss is alive and the fight wasn't for points.

  std::unique_ptr<MissionControls> _controls;
  std::unique_ptr<MissionStatsRecorder> _recorder;
  int _scriptedSequenceSemaphore = 0;  // The room-enter sequences that still play.
  bool _isPauseMenuWanted = false;

  bool _isHeroKnockedOut = false, _isMainObjectiveFailed = false;
  bool _shouldTransitionToMissionCleared = false, _isHeroEvacuatedByHelicopter = false;
};

}  // namespace Tessarin

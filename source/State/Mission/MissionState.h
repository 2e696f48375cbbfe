#pragma once
#include "Core/RebootController.h"
#include "State/Mission/MissionAudioStateManager.h"
#include "State/Mission/MissionLaunch.h"
#include "State/StateRoles.h"
#include "State/TessarinTransitionStateBase.h"
#include "View/Mission/MissionLoadView.h"

namespace Tessarin {

class MissionHelper;

// Contains one attempt at a mission. This state starts the loading; the states inside it follow in this
// order:
//
//   PrepareMissionState     builds the room, still behind the MissionLoadView
//   WaitOnEnterMission      shows it, and holds the fight back for a moment
//   PlayingMissionState
//   MissionClearedState     or MissionFailedState
//   MissionDoneState        here MissionCompletedState takes its place, and shows the results
//
// When something can't be loaded, or the backend doesn't allow the mission to start, the player returns to
// the screen on which missions are chosen.
class MissionState final : public TessarinTransitionStateBase<MissionLoadView>, public IMissionState {
 public:
  using Parameters = MissionLaunch;

  const std::shared_ptr<MissionHelper>& GetMissionHelper() const { return _missionHelper; }

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  static constexpr int kLoadingSteps = 7;

  bool IsTutorialMission() const;
  Task<> LoadViewsAsync();
  Task<> StartNewBackendMissionAsync();
  void StartMissionWithoutAccount() const;
  void TellRefusal() const;
  Task<> LoadShellAsync();
  Task<> LoadMissionSoundBankAsync();
  static Task<> ExitAsync(std::shared_ptr<MissionHelper> missionHelper);

  bool IsMissionStartTaskContainingErrors() const;
  Transition GetWayBack();
  void FinishLoading();

  std::shared_ptr<MissionHelper> _missionHelper;
  Ref<SceneObject> _poolStorageParent;  // The unused objects of the mission's pools wait below it.
  std::optional<Task<>> _loadViewsTask, _startMissionTask, _loadShellTask;
  MissionAudioStateManager _audioStateManager;
  AllowRebootHandle _allowRebootHandle{};
  bool _isLoaded = false;
  bool _hasNotStarted = false;  // The backend doesn't know of this attempt.
  bool _isRemoteSoundBankLoaded = false;
};

}  // namespace Tessarin

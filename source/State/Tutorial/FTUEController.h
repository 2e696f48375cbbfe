#pragma once
#include "Data/Models/PlayerStates.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Data/Tutorial/IFTUEController.h"
#include "Utilities/FTUEEvents.h"
#include "framework/IDisposable.h"
#include "framework/UserExperience/Director.h"
#include "framework/UserExperience/ISaveProvider.h"
#include "framework/UserExperience/ISequenceProvider.h"

namespace Aldoran::Vantor {
namespace Core {
class VantorCore;
}
namespace Login {
class VantorLogin;
}
}  // namespace Aldoran::Vantor

namespace Tessarin {

// The tutorial of a session. It starts the sequences of the FTUEDatabase at certain events of the game,
// records which of them the player has completed, and stores that on the backend.
//
//   FTUEEvents::SendEvent(database.EnterGameplayEvent);   starts the first template that waits for it and may play
//
// A sequence is completed when one of its own steps says so, not when it ends. Those that leave the player stuck
// behind the spotlight are given up, and completed so that they don't come back. Until the player's state is
// loaded, all questions are answered with false, and no event starts a sequence.
class FTUEController final : public Service,
                             public IFTUEController,
                             public IDisposable,
                             public Aldoran::UserExperience::ISequenceProvider,
                             public Aldoran::UserExperience::ISaveProvider {
 public:
  using Director = Aldoran::UserExperience::Director;
  using Sequence = Aldoran::UserExperience::Sequence;
  using SequencePlayer = Aldoran::UserExperience::SequencePlayer;

  // Use this function, because the container has to create the session's director, which in turn requests
  // this controller.
  static std::shared_ptr<FTUEController> Create(
      Container& container, std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
      std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> vantorLogin);
  void Initialize(Ref<FTUEDatabase> ftueDatabase);  // Call it once. It subscribes to the game's events.
  bool IsInitialized() const { return static_cast<bool>(_ftueDatabase); }
  const Ref<FTUEDatabase>& GetFTUEDatabase() const { return _ftueDatabase; }
  void Dispose() override;

  // ---- The player's state. The first two replace the present one.
  // Fetches the state from the backend, and applies this session's changes to it. Returns false when that
  // fails; the caller has to try again.
  Task<bool> GetPlayerStateAsync();
  void LoadOfflinePlayerState();
  // Sends the changes since the last upload. Only one upload runs at a time. When the backend's state has
  // changed meanwhile, this session's changes are applied to that state and sent again. When an upload is
  // refused for another reason, it is tried again with the next change.
  Task<> SavePlayerStateAsync(bool force = false);
  // False in a session without an account, whose progress is never sent.
  bool IsSaveEnabled() const { return _isSaveEnabled; }
  void SetSaveEnabled(bool isEnabled) { _isSaveEnabled = isEnabled; }

  Ref<Sequence> GetSequence(const std::string& id) override;
  bool IsSequenceCompleted(const std::string& sequenceId) const override;
  Task<> SetSequenceCompleted(std::string sequenceId, bool completed, std::stop_token cancellation) override;

  // ---- The objects that the sequences use: one of each class. They are found by exactly that class.
  void RegisterDependency(const Ref<Tracked>& instance) { _director->RegisterDependency(instance); }
  void RegisterDependency(const std::string& id, Ref<Tracked> instance) {
    _director->RegisterDependency(id, std::move(instance));
  }
  template <class T>
  void UnregisterDependency() {
    _director->UnregisterDependency<T>();
  }
  void UnregisterDependency(const std::string& id) { _director->UnregisterDependency(id); }
  // For running sequences; it doesn't start any.
  void FireDirectorEvent(const std::string& eventId);

  // ---- Forced control. A forced start ignores events, conditions and earlier completion.
  bool IsSequencePlaying(const std::string& sequenceId) const {
    return _sequencePlayers.contains(sequenceId);
  }
  void ForceStopAllSequences();  // Also closes everything that they have opened.
  void ForceStartSequences(const List<Text>& sequenceIds);
  void ForceCompleteSequences(const List<Text>& sequenceIds);
  void SetSequenceNotCompleted(const Text& sequenceId);

  // ---- Functions for the rest of the game.
  bool IsLastMainFTUESequenceCompleted() const override;
  bool IsSquadMissionLockSequenceCompleted() const override;
  bool IsWaveEventLockSequenceCompleted() const override;
  bool IsAnyFTUEFlowSequencePlaying() const override;
  bool IsAnyContextualSequenceReadyToPlay() const { return !_contextualsToPlay.empty(); }
  bool IsFTUECallToActionShowing() const;

  // The tutorial can't be switched off. The setter only stores the preference "FTUE_ENABLED".
  static bool IsFTUEEnabled() { return true; }
  static void SetFTUEEnabled(bool isEnabled);

 private:
  using Template = Ref<BaseFTUETemplate>;

  FTUEController(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                 std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> vantorLogin);
  void ListenToDirector();

  Task<bool> UploadPlayerStateAsync();

  void HandlerSequenceStartedPlaying(SequencePlayer& player);
  void HandleSequenceStoppedPlaying(SequencePlayer& player);
  void HandleFTUEEventReceived(std::string_view eventId, const FTUEEvents::Parameters& parameters);
  void HandleContextualFTUEEventReceived(std::string_view eventId);

  void StartSequencesForEvent(std::string_view eventId, const FTUEEvents::Parameters& parameters);
  bool MayPlay(const BaseFTUETemplate& ftueTemplate) const;
  bool IsNeedless(const BaseFTUETemplate& ftueTemplate) const;
  bool Holds(const Aldoran::UserExperience::Condition& condition, const BaseFTUETemplate& owner) const;
  void StartSequence(const std::string& sequenceId);
  Task<> Play(std::shared_ptr<SequencePlayer> player);
  void ClearScreen();
  void GiveUpRunningSequences();

  void QueueTriggerableContextualSequences();
  void StartNextValidContextualSequence();

  bool IsTutorialOver() const { return !_playerState || _playerState->stateData.isCompleted; }
  bool IsCompleted(Text FTUEDatabaseFields::* sequenceId) const;
  void Complete(const std::string& sequenceId);

  std::shared_ptr<Director> _director;
  Ref<FTUEDatabase> _ftueDatabase;
  std::shared_ptr<Aldoran::Vantor::Core::VantorCore> _vantorCore;
  std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> _vantorLogin;
  std::map<std::string, Ref<SequencePlayer>> _sequencePlayers;  // The running sequences, keyed by id.
  std::optional<FTUEPlayerState> _playerState;
  Map<bool> _sessionChanges;  // By sequence id: whether it was completed (true) or reset (false).
  bool _isPlayerStateDirty = false;
  bool _isSaving = false;
  bool _isSaveEnabled = false;
  std::vector<Ref<ContextualFTUETemplate>> _contextualsToPlay;
};

}  // namespace Tessarin

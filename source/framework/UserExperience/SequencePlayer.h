#pragma once
#include "engine/frame/Static.h"
#include "framework/UserExperience/Director.h"
#include "framework/UserExperience/EventListener.h"

namespace Aldoran::UserExperience {

class BaseStatement;
class IStatementPlayer;
class Sequence;

// One run of one sequence. The Director makes it; whoever asked for it calls Execute() once. However the run ends, the
// elements of the interface that it has hidden or locked are given back, and the director's listeners hear of it.
//
// A sequence may play another one, its child. The child is cancelled with the step that plays it, and cancelling the
// child skips that step.
class SequencePlayer final : public Service {
 public:
  enum class State : std::int32_t { Ready, Playing, Completed, Cancelled };

  // Fails with the error of the step that ended the run. While it runs, further calls join it; after that they do
  // nothing.
  Task<> Execute();
  // The run ends once the present step has returned, which the game's steps do in their own time.
  void Cancel();
  // These three take effect at the same moment, and do nothing unless the sequence is playing.
  void SkipCurrentStatement();
  void SkipToStatement(Ref<BaseStatement> nextStatement);
  void Restart();  // From the first step, without the events received and the overrides made so far.

  const std::string& GetId() const { return _id; }  // Unique in this program; the source of its overrides.
  // Under this one it is completed. The suffix is a part of it.
  const std::string& GetSequenceId() const { return _sequenceId; }
  void SetSequenceIdSuffix(std::string_view suffix);
  State GetCurrentState() const { return _currentState; }
  const Ref<BaseStatement>& GetCurrentStatement() const { return _currentStatement; }
  const Ref<Sequence>& GetSequence() const { return _sequence; }
  SequencePlayer* GetParentSequencePlayer() const { return _parentSequencePlayer.get(); }
  SequencePlayer* GetChildSequencePlayer() const { return _childSequencePlayer.get(); }

  // Takes the place of "{id}" in the texts of statements that allow it: GetRuntimeValue("Slot_{index}"). A brace is
  // written twice to mean itself.
  void SetRuntimeProperty(const std::string& propertyId, std::string propertyValue);
  std::string GetRuntimeValue(std::string_view text) const;

  // Services of this run alone, and of the sequences that it plays. What it lacks, the director is asked for.
  template <class T>
  Ref<T> GetDependency() const {
    const auto own = _dependencyContainer ? _dependencyContainer->TryGet<T>() : std::nullopt;
    return own ? *own : _director->GetDependency<T>();
  }
  template <class T>
  Ref<T> GetDependency(const std::string& id) const {
    const auto own = _dependencyContainer ? _dependencyContainer->TryGet<T>(id) : std::nullopt;
    return own ? *own : _director->GetDependency<T>(id);
  }
  void RegisterDependency(const std::string& id, Ref<Tracked> instance) {
    OwnDependencies().Register(id, std::move(instance));
  }
  void RegisterDependency(const Ref<Tracked>& instance) { OwnDependencies().Register(instance); }
  void UnregisterDependency(const std::string& id) {
    if (_dependencyContainer) _dependencyContainer->Unregister(id);
  }
  template <class T>
  void UnregisterDependency() {
    if (_dependencyContainer) _dependencyContainer->Unregister<T>();
  }

  // For statements. Waiting for the next frame also ends them when the session has ended meanwhile.
  Task<> NextFrame() const;
  bool IsCancelled() const { return _cancellation.stop_requested(); }
  UIDirector& GetUIDirector() const { return *_director->GetUI(); }
  EventDirector& GetEventDirector() const { return *_director->GetEvent(); }
  EventListener& GetEventListener() const { return *_eventListener; }  // What this run has received.
  const Ref<ISaveProvider>& GetSaveProvider() const { return _director->GetSaveProvider(); }

  // From the first to the second; either may be null.
  Event<BaseStatement*, BaseStatement*> OnCurrentStatementChanged;
  static inline Static<Event<SequencePlayer&>> OnRestart;  // After the restart of any run.

  // Only the Director makes players.
  struct Origin {
    Ref<Director> director;
    Ref<Sequence> sequence;
    std::optional<std::stop_source> cancellation;  // That of the step that plays it.
    std::shared_ptr<EventListener> eventListener;
  };
  explicit SequencePlayer(Origin origin);

 private:
  friend class Director;
  friend struct PlaySequenceStatement;

  void SetParentSequencePlayer(SequencePlayer& parent, bool keepOverrides);
  DependencyContainer& OwnDependencies();
  Task<> Run();
  void End(bool isComplete);
  void ThrowIfStuck();
  void ThrowIfDirectorIsGone() const;
  void SetCurrentStatement(const Ref<BaseStatement>& statement);
  void RenewSkipSource();

  static inline Static<int> sSequencePlayerIdGenerator;

  const std::string _id = std::to_string((*sSequencePlayerIdGenerator)++);
  const Ref<Director> _director;
  const Ref<Sequence> _sequence;
  std::string _sequenceId;
  State _currentState = State::Ready;
  Ref<BaseStatement> _currentStatement;
  Ref<BaseStatement> _forcedNextStatement;
  std::optional<Task<>> _currentExecution;

  std::stop_source _cancellation;  // Ends the whole run.
  std::stop_source _skip;          // Ends the present step; it stops with the run.
  std::optional<std::stop_callback<std::function<void()>>> _skipWithRun;

  const std::shared_ptr<EventListener> _eventListener;
  std::shared_ptr<DependencyContainer> _dependencyContainer;
  std::map<std::string, std::string> _runtimeProperties;
  Ref<SequencePlayer> _parentSequencePlayer;
  Ref<SequencePlayer> _childSequencePlayer;
  bool _keepOverrides = false;
  int _frameOfSteps = -1;
  int _stepsInFrame = 0;
};

}  // namespace Aldoran::UserExperience

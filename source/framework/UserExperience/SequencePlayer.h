#pragma once
#include "engine/frame/Static.h"
#include "framework/UserExperience/Director.h"
#include "framework/UserExperience/EventListener.h"

namespace Aldoran::UserExperience {

class BaseStatement;
class IStatementPlayer;
class Sequence;

// One run of one sequence. The Director creates it, and the caller calls Execute() once. However the run
// ends, elements of the interface that it has hidden or locked are restored, and the director's listeners are
// called.
//
// A sequence may play another one, its child. The child is cancelled together with the step that plays it,
// and cancelling the child skips that step.
class SequencePlayer final : public Service {
 public:
  enum class State : std::int32_t { Ready, Playing, Completed, Cancelled };

  // The task fails with the error of the step that ended the run. Further calls during the run return the
  // same result; later ones do nothing.
  Task<> Execute();
  // The run ends when the present step has returned. The game's steps don't hurry for that.
  void Cancel();
  // These three take effect when the present step has returned, too. They do nothing unless the sequence is
  // playing.
  void SkipCurrentStatement();
  void SkipToStatement(Ref<BaseStatement> nextStatement);
  // Starts again with the first step. Events that were received and overrides that were made so far are
  // dropped.
  void Restart();

  // Unique in this run of the program. It is the source of the overrides.
  const std::string& GetId() const { return _id; }
  // The id under which the sequence is saved as completed. It includes the suffix.
  const std::string& GetSequenceId() const { return _sequenceId; }
  void SetSequenceIdSuffix(std::string_view suffix);
  State GetCurrentState() const { return _currentState; }
  const Ref<BaseStatement>& GetCurrentStatement() const { return _currentStatement; }
  const Ref<Sequence>& GetSequence() const { return _sequence; }
  SequencePlayer* GetParentSequencePlayer() const { return _parentSequencePlayer.get(); }
  SequencePlayer* GetChildSequencePlayer() const { return _childSequencePlayer.get(); }

  // Replaces "{id}" in the texts of statements that allow it: GetRuntimeValue("Slot_{index}"). Write a brace
  // twice when it has to appear in the text.
  void SetRuntimeProperty(const std::string& propertyId, std::string propertyValue);
  std::string GetRuntimeValue(std::string_view text) const;

  // Objects for this run alone, and for the sequences that it plays. When it has none, the director's is
  // used.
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

  // For statements. When the session has ended meanwhile, it also ends the statement.
  Task<> NextFrame() const;
  bool IsCancelled() const { return _cancellation.stop_requested(); }
  UIDirector& GetUIDirector() const { return *_director->GetUI(); }
  EventDirector& GetEventDirector() const { return *_director->GetEvent(); }
  // The events that this run has received.
  EventListener& GetEventListener() const { return *_eventListener; }
  const Ref<ISaveProvider>& GetSaveProvider() const { return _director->GetSaveProvider(); }

  // Passes the old and the new statement. Either may be null.
  Event<BaseStatement*, BaseStatement*> OnCurrentStatementChanged;
  static inline Static<Event<SequencePlayer&>> OnRestart;  // Raised after any run has restarted.

  // Created only by the Director.
  struct Origin {
    Ref<Director> director;
    Ref<Sequence> sequence;
    std::optional<std::stop_source> cancellation;  // The cancellation of the step that plays it.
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
  std::stop_source _skip;          // Ends the present step. It is also stopped with the run.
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

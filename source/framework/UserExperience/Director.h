#pragma once
#include "framework/IDisposable.h"
#include "framework/UserExperience/DependencyContainer.h"

namespace Aldoran::UserExperience {

class EventDirector;
class ISaveProvider;
class ISequenceProvider;
class SequencePlayer;
class UIDirector;

// Starts guided sequences and has the objects that they use. There is one for each session. Containers create
// it; an ISequenceProvider and an ISaveProvider must be registered by then.
//
//   const auto player = director->GetSequencePlayer("FTUE_Shop");
//   if (player) Catch(player->Execute());
//
// Each call creates a new player, so the caller decides whether the sequence may be played now, or again.
// When the director is disposed, its runs end, and every other call throws StateError.
class Director final : public Service, public IDisposable {
 public:
  void Initialize(Ref<ISequenceProvider> sequenceProvider, std::shared_ptr<UIDirector> ui,
                  Ref<ISaveProvider> saveProvider, std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;
  bool IsValid() const { return !_isDisposed; }

  // Returns null when there is no such sequence.
  std::shared_ptr<SequencePlayer> GetSequencePlayer(const std::string& id) {
    return GetSequencePlayer(id, nullptr);
  }
  // Returns the running players in the order in which they were started.
  std::vector<Ref<SequencePlayer>> GetRunningSequencePlayers() const { return _runningSequencePlayers; }

  // Returns the object of exactly this class, or with this id; null when there is none.
  template <class T>
  Ref<T> GetDependency() const {
    return GetDependencies().TryGet<T>().value_or(nullptr);
  }
  template <class T>
  Ref<T> GetDependency(const std::string& id) const {
    return GetDependencies().TryGet<T>(id).value_or(nullptr);
  }
  void RegisterDependency(const std::string& id, Ref<Tracked> instance) {
    GetDependencies().Register(id, std::move(instance));
  }
  void RegisterDependency(const Ref<Tracked>& instance) { GetDependencies().Register(instance); }
  void UnregisterDependency(const std::string& id) { GetDependencies().Unregister(id); }
  void UnregisterDependency(std::type_index type) { GetDependencies().Unregister(type); }
  template <class T>
  void UnregisterDependency() {
    UnregisterDependency(typeid(T));
  }

  // Raised for every run, including those that sequences start. Each has exactly one start and one stop,
  // however it ends.
  Event<SequencePlayer&> OnSequenceStartedPlaying, OnSequenceStoppedPlaying;
  // For debugging tools. At a statement with a breakpoint they are called in turn until one returns true,
  // which stops the run for a frame.
  using BreakpointEvaluator = std::function<bool(SequencePlayer&)>;
  std::vector<BreakpointEvaluator> OnSequenceBreakpoint;

  // Null before Initialize(). The save provider may stay null.
  const std::shared_ptr<UIDirector>& GetUI() const { return _ui; }
  const std::shared_ptr<EventDirector>& GetEvent() const { return _event; }
  const Ref<ISaveProvider>& GetSaveProvider() const { return _saveProvider; }

 private:
  friend class SequencePlayer;
  friend struct PlaySequenceStatement;

  // With a root, the new player belongs to the root's present statement, and receives the same events.
  std::shared_ptr<SequencePlayer> GetSequencePlayer(const std::string& id, SequencePlayer* root);
  DependencyContainer& GetDependencies() {
    return const_cast<DependencyContainer&>(std::as_const(*this).GetDependencies());
  }
  const DependencyContainer& GetDependencies() const;
  void ThrowIfDisposed() const;
  void RegisterRunningSequencePlayer(SequencePlayer& player);
  void UnregisterRunningSequencePlayer(SequencePlayer& player);
  bool EvaluateBreakpoint(SequencePlayer& player) const;
  void LogError(const std::string& message) const;

  Ref<ISequenceProvider> _sequenceProvider;
  Ref<ISaveProvider> _saveProvider;
  std::shared_ptr<UIDirector> _ui;
  std::shared_ptr<EventDirector> _event;
  std::shared_ptr<IAldoranLogger> _logger;
  DependencyContainer _dependencyContainer;
  std::vector<Ref<SequencePlayer>> _players;
  std::vector<Ref<SequencePlayer>> _runningSequencePlayers;
  bool _isDisposed = false;
};

}  // namespace Aldoran::UserExperience

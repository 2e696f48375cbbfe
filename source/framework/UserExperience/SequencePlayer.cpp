/*
 * Plays a sequence one statement after another until there is no next one or the run is cancelled.
 * Execute() starts Run(), which awaits the player of the current statement and then asks the
 * statement for its successor. Cancelling, skipping and restarting don't break into this loop:
 * they request a stop on _cancellation for the whole run or on _skip for the present step, and the
 * loop acts on it once the step has returned. End() runs however Run() finishes, settles the state
 * and takes back overrides and registrations.
 */
#include "framework/UserExperience/SequencePlayer.h"

#include "engine/core/OnExit.h"
#include "engine/frame/Loop.h"
#include "engine/text/Unicode.h"
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/UI/UIDirector.h"

namespace Aldoran::UserExperience {

// A child gets the stop source and the listener of its root through the origin, while other runs
// make their own. A new listener carries this run's id as its owner, which End() compares.
SequencePlayer::SequencePlayer(Origin origin)
    : _director(std::move(origin.director)),
      _sequence(std::move(origin.sequence)),
      _sequenceId(_sequence->GetId()),
      _cancellation(origin.cancellation.value_or(std::stop_source())),
      _eventListener(origin.eventListener ? std::move(origin.eventListener)
                                          : std::make_shared<EventListener>(_id)) {
  RenewSkipSource();
}

void SequencePlayer::RenewSkipSource() {
  _skip = std::stop_source();
  // Cancelling the run also stops the present step. The callback holds a copy of the new source,
  // so _skip has to be replaced first. If the run is already cancelled, the callback is called at
  // once and the new source starts out stopped.
  _skipWithRun.emplace(_cancellation.get_token(), [skip = _skip]() mutable { skip.request_stop(); });
}

void SequencePlayer::SetSequenceIdSuffix(std::string_view suffix) {
  // Starts from the sequence's own id, so a second call replaces the suffix: "FTUE_Shop" with "_1"
  // and then "_2" gives "FTUE_Shop_2".
  _sequenceId = _sequence->GetId() + std::string(suffix);
}

void SequencePlayer::SetParentSequencePlayer(SequencePlayer& parent, bool keepOverrides) {
  _parentSequencePlayer = &parent;
  _keepOverrides = keepOverrides;
}

DependencyContainer& SequencePlayer::OwnDependencies() {
  if (!_dependencyContainer) _dependencyContainer = std::make_shared<DependencyContainer>();
  return *_dependencyContainer;
}

// ---- The run

Task<> SequencePlayer::Execute() {
  if (!_currentExecution) {
    if (_currentState != State::Ready) co_return;
    // Set before the run starts, because listeners of the start may call Cancel() or skip, and
    // these look at the state.
    _currentState = State::Playing;
    _currentExecution = Run();
  }
  // Several callers may wait for the same run. The first to finish resets _currentExecution, so
  // each one awaits its own copy of the task.
  const Task<> execution = *_currentExecution;
  const OnExit ended{[this] { _currentExecution.reset(); }};
  co_await execution;
}

Task<> SequencePlayer::Run() {
  bool isComplete = false;
  // Set up before the registration, so that End() also follows when a listener of the start
  // throws. It reads isComplete at the end, when it has its final value.
  const OnExit end{[&] { End(isComplete); }};
  _director->RegisterRunningSequencePlayer(*this);
  _director->GetEvent()->RegisterListener(_eventListener.get());
  SetCurrentStatement(_sequence->GetStartStatement());
  try {
    while (_currentStatement && !IsCancelled()) {
      // A stop request can't be withdrawn. Without a new source, the step after a skipped one
      // would get a token that is already stopped.
      if (_skip.stop_requested()) RenewSkipSource();
      ThrowIfStuck();
      const Ref<BaseStatement> statement = _currentStatement;
      if (statement->HasBreakpoint() && _director->EvaluateBreakpoint(*this)) co_await NextFrame();
      const std::shared_ptr<IStatementPlayer> player = statement->GetPlayer();
      co_await player->Execute(this, _skip.get_token());
      ThrowIfDirectorIsGone();
      // Asked before the player is returned, since the choice of the successor may depend on what
      // the player holds.
      Ref<BaseStatement> next = statement->GetNextStatement(*this, *player);
      statement->ReturnPlayer(player);
      // A forced statement replaces the regular successor once and is then cleared. Null means
      // that nothing is forced.
      if (_forcedNextStatement) next = std::exchange(_forcedNextStatement, nullptr);
      SetCurrentStatement(next);
    }
  } catch (const Error&) {
    ThrowIfDirectorIsGone();  // What the step works on has gone with the session, and that is no fault.
    if (_currentStatement) _director->LogError(_sequenceId + " fails at " + _currentStatement->ToString());
    throw;
  }
  // A cancelled loop gets here too, which is why End() also checks IsCancelled() before it sets
  // Completed.
  isComplete = true;
}

// Steps that lead in a circle without ever waiting would freeze the game.
void SequencePlayer::ThrowIfStuck() {
  constexpr int mostStepsInAFrame = 1000;
  // The count starts again in each new frame. Within one frame 1000 steps are allowed, and the
  // 1001st throws before it is played.
  if (std::exchange(_frameOfSteps, Loop::frameNumber()) != Loop::frameNumber()) _stepsInFrame = 0;
  if (++_stepsInFrame > mostStepsInAFrame)
    throw StateError("the sequence \"" + _sequenceId + "\" goes in a circle without waiting");
}

void SequencePlayer::End(bool isComplete) {
  // These come last, and even after an error in between: the game waits for them.
  const OnExit stopped{[this] {
    if (_director) _director->UnregisterRunningSequencePlayer(*this);
  }};
  // Runs before the action above, as locals are destroyed in reverse order, so listeners of the
  // stop see the final state. Cancelled, once set by Cancel(), stays.
  const OnExit settled{[&] {
    if (_currentState != State::Cancelled)
      _currentState = isComplete && !IsCancelled() ? State::Completed : State::Cancelled;
  }};
  SetCurrentStatement(nullptr);
  if (!_director) return;
  if (UIDirector* ui = _director->GetUI().get()) {
    // Has to come before the clearing, which drops what is still held under this run's id.
    // Overrides that pass to the parent last beyond the child.
    if (_parentSequencePlayer && _keepOverrides) ui->TransferOverrides(_id, _parentSequencePlayer->_id);
    ui->ClearAllOverrides(_id);
  }
  // A child uses its root's listener. If it removed that one, the root would receive no more
  // events.
  if (_eventListener->OwnerId == _id) _director->GetEvent()->UnregisterListener(_eventListener.get());
}

void SequencePlayer::SetCurrentStatement(const Ref<BaseStatement>& statement) {
  BaseStatement* previous = _currentStatement.get();
  _currentStatement = statement;
  // Going from a statement to itself raises no event.
  if (statement != previous) OnCurrentStatementChanged.callAll(previous, statement.get());
}

Task<> SequencePlayer::NextFrame() const {
  co_await nextFrame();
  ThrowIfDirectorIsGone();
}

void SequencePlayer::ThrowIfDirectorIsGone() const {
  // A disposed director may still exist, so a check for null alone would not do.
  if (!_director || !_director->IsValid()) throw TaskCancelled();
}

// ---- What others ask of it meanwhile

void SequencePlayer::Cancel() {
  // Before Execute() there is no run to stop, so just the state changes. During a run the state is
  // Cancelled at once, though the present step may still be working, and later skips are ignored.
  if (_currentState == State::Playing) _cancellation.request_stop();
  if (_currentState != State::Completed) _currentState = State::Cancelled;
}

void SequencePlayer::SkipCurrentStatement() {
  if (_currentState == State::Playing) _skip.request_stop();
}

void SequencePlayer::SkipToStatement(Ref<BaseStatement> nextStatement) {
  if (_currentState != State::Playing) return;
  // Stored first, because request_stop() calls the registered callbacks at once.
  _forcedNextStatement = std::move(nextStatement);
  _skip.request_stop();
}

void SequencePlayer::Restart() {
  if (_currentState != State::Playing) return;
  // Overrides and events are dropped now, but the first statement follows when the present step
  // has returned.
  if (UIDirector* ui = _director->GetUI().get()) ui->ClearAllOverrides(_id);
  _eventListener->ClearAll();
  SkipToStatement(_sequence->GetStartStatement());
  (*OnRestart)(*this);
}

// ---- Texts

void SequencePlayer::SetRuntimeProperty(const std::string& propertyId, std::string propertyValue) {
  _runtimeProperties[propertyId] = std::move(propertyValue);
}

// Replaces each name between braces by its value. A doubled brace stands for a brace in the text: "{{name}}" becomes
// "{name}".
std::string SequencePlayer::GetRuntimeValue(std::string_view text) const {
  std::string value;
  while (!text.empty()) {
    // Cuts off the text before `end`. When a search finds nothing, `end` is npos and the whole
    // rest is taken, which ends the loop. With "index" set to "3", "Slot_{index}" is cut into
    // "Slot_", "{", "index" and "}", and becomes "Slot_3".
    const auto take = [&](std::size_t end) {
      const std::string_view taken = text.substr(0, end);
      text.remove_prefix(taken.size());
      return taken;
    };
    value += take(text.find('{'));
    const std::string_view opening = take(text.find_first_not_of('{'));
    const std::string_view name = take(text.find_first_of("{}"));
    const std::string_view closing = take(text.find_first_not_of('}'));
    const auto property = _runtimeProperties.find(std::string(name));
    // Pairs of braces stand for braces in the text, so a place needs an odd number on both sides.
    // "{{{name}}}" loses one brace on each side, and the remaining pairs shrink at the end, which
    // puts the value in single braces. An unknown name stays as it is written.
    const bool isPlace =
        opening.size() % 2 == 1 && closing.size() % 2 == 1 && property != _runtimeProperties.end();
    value += isPlace ? opening.substr(1) : opening;
    value += isPlace ? std::string_view(property->second) : name;
    value += isPlace ? closing.substr(1) : closing;
  }
  return replaceAll(replaceAll(value, "{{", "{"), "}}", "}");
}

}  // namespace Aldoran::UserExperience

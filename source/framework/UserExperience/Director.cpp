/*
 * Creates players for sequences and keeps account of them. Initialize() has to come first, because
 * GetSequencePlayer() asks the sequence provider that it stores. A player registers itself when
 * its run starts and unregisters when it ends, which raises the two events. _players holds the
 * created players whether or not they were started, and _runningSequencePlayers those between
 * start and stop. Dispose() cancels them, and from then on ThrowIfDisposed() rejects new requests.
 */
#include "framework/UserExperience/Director.h"

#include "framework/Logger/IAldoranLogger.h"
#include "framework/UserExperience/EventDirector.h"
#include "framework/UserExperience/ISequenceProvider.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/UI/UIDirector.h"

namespace Aldoran::UserExperience {

void Director::Initialize(Ref<ISequenceProvider> sequenceProvider, std::shared_ptr<UIDirector> ui,
                          Ref<ISaveProvider> saveProvider, std::shared_ptr<IAldoranLogger> logger) {
  _sequenceProvider = std::move(sequenceProvider);
  _ui = std::move(ui);
  _saveProvider = std::move(saveProvider);
  _logger = std::move(logger);
  // Uses the member, because the parameter has already been moved from.
  _event = std::make_shared<EventDirector>(_logger);
}

void Director::Dispose() {
  // The flag is set before the players are cancelled, so IsValid() is already false for code that
  // runs because of the cancellation.
  if (std::exchange(_isDisposed, true)) return;
  // The list is emptied before the loop, so changes to _players meanwhile can't disturb it.
  // Players that haven't started are cancelled too, and their Execute() then does nothing.
  for (const Ref<SequencePlayer>& player : std::exchange(_players, {}))
    if (player) player->Cancel();
  _runningSequencePlayers.clear();
  _dependencyContainer = {};
}

const DependencyContainer& Director::GetDependencies() const {
  ThrowIfDisposed();
  return _dependencyContainer;
}

void Director::ThrowIfDisposed() const {
  if (_isDisposed) throw StateError("the Director is disposed");
}

std::shared_ptr<SequencePlayer> Director::GetSequencePlayer(const std::string& id, SequencePlayer* root) {
  ThrowIfDisposed();
  const Ref<Sequence> sequence = _sequenceProvider->GetSequence(id);
  if (!sequence) return nullptr;
  SequencePlayer::Origin origin{.director = this, .sequence = sequence};
  // Copies of a stop source share one state. Ending the root's present step therefore cancels the
  // child's whole run, and cancelling the child skips that step.
  if (root) {
    origin.cancellation = root->_skip;
    origin.eventListener = root->_eventListener;
  }
  auto player = std::make_shared<SequencePlayer>(std::move(origin));
  // The caller owns the player, and a Ref becomes null when its object is gone. Removing those
  // here keeps the list from growing with each call.
  std::erase(_players, nullptr);
  _players.emplace_back(player.get());
  return player;
}

void Director::RegisterRunningSequencePlayer(SequencePlayer& player) {
  // The list changes before the event is raised, so a listener already finds the player among the
  // running ones. When the run stops, it is likewise gone from the list before listeners hear of
  // it.
  _runningSequencePlayers.emplace_back(&player);
  OnSequenceStartedPlaying.callAll(player);
}

void Director::UnregisterRunningSequencePlayer(SequencePlayer& player) {
  std::erase(_runningSequencePlayers, &player);
  OnSequenceStoppedPlaying.callAll(player);
}

bool Director::EvaluateBreakpoint(SequencePlayer& player) const {
  return std::ranges::any_of(OnSequenceBreakpoint, [&](const auto& isReached) { return isReached(player); });
}

void Director::LogError(const std::string& message) const {
  if (_logger) _logger->LogError("", message);
}

}  // namespace Aldoran::UserExperience

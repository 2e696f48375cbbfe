/*
 * Stores versioned states for each player: whole ones by name, and parts by name and object id.
 * The request handlers first check that the path names the calling player. Both kinds of write
 * compare the client's version with the stored one and then count it up by one, so a client that
 * has missed a change can't overwrite it. Whole states are reached through statesOf, which makes
 * sure that the tutorial state exists.
 */
#include "backend/PlayerStates.h"

#include "Data/Models/PlayerStates.h"

namespace backend {
namespace {

void checkOwner(const Text& playerId, const Call& call) {
  if (playerId != call.userId())
    throw Refusal(403, {"ForbiddenException", "forbidden", "this state belongs to another player"});
}

// The client sends the version on which its change is based. If it knows 3 and 4 is stored,
// someone has written in between, and the request is refused.
void checkVersion(std::int64_t known, std::int64_t present) {
  if (known != present) throw Refusal::ofRule("versionConflict", "the state has changed in the meantime");
}

// The part of the content document that is needed here.
struct TutorialConstants {
  Text fTUESequenceId;
};
struct TutorialContent {
  Map<TutorialConstants> GameConstants;
};

}  // namespace

PlayerStates::PlayerStates(Backend& backend, const Accounts& accounts)
    : documents_(backend.documents()), accounts_(accounts) {
  backend.keep("playerStates", states_);
  backend.keep("splinteredStates", parts_);
  backend.answer(this, &PlayerStates::findState);
  backend.answer(this, &PlayerStates::uploadState);
  backend.answer(this, &PlayerStates::findPart);
  backend.answer(this, &PlayerStates::upsertPart);
}

// A new guest has finished the tutorial mission before, without an account, and the mission must not come again. Whoever
// begins with a sign-in has not, and plays it now.
List<Text> PlayerStates::finishedTutorials(const std::string& userId) const {
  // An account with a provider gets an empty list, so its tutorial is still to come.
  if (accounts_.hasProvider(userId)) return noItems;
  const auto& content = documents_.read<TutorialContent>("gameContent");
  const TutorialConstants* constants = content.GameConstants.find("Default");
  // If the content has no "Default" entry or no id in it, the list is empty as well, and the
  // guest's tutorial counts as not finished.
  return constants && constants->fTUESequenceId ? List<Text>{constants->fTUESequenceId} : noItems;
}

// Creates a tutorial state for every account, because the game only saves a state that it could load.
Map<Models::PlayerState>& PlayerStates::statesOf(Call& call) {
  using Tutorial = Tessarin::FTUEPlayerState;
  Map<Models::PlayerState>& states = call.recordIn(states_);
  // Runs once for each player. The list of finished tutorials is settled at this moment, so a
  // guest who signs in with a provider later keeps the stored state.
  if (!states.contains(Tutorial::kPlayerStateName))
    states[Tutorial::kPlayerStateName] = {
        .playerId = call.userId(),
        .stateName = Tutorial::kPlayerStateName,
        .version = 1,
        .creationDate = call.seconds(),
        .stateData = reflect::toValue(Tutorial::Data{.sequenceIds = finishedTutorials(call.userId())})};
  return states;
}

Models::PlayerState PlayerStates::findState(const API::Players::GetFullState& asked, Call& call) {
  checkOwner(asked.path.playerId, call);
  const Text& name = asked.path.stateName;
  const Models::PlayerState* state = statesOf(call).find(name);
  // Just the latest version of a state is stored. Asking for another one gets the same 404 as an
  // unknown name, and without a version the stored state is returned.
  if (!state || (asked.query.version && asked.query.version != state->version))
    throw Refusal(404, {"NotFoundException", "playerStateNotFound", "there is no such state"});
  return *state;
}

Models::PlayerStateMetaData PlayerStates::uploadState(const API::Players::UploadState& asked, Call& call) {
  checkOwner(asked.path.playerId, call);
  if (!asked.body || asked.body->stateName.empty()) throw Refusal::ofInput("the state needs a name");
  const auto& [previous, name, data] = *asked.body;
  Models::PlayerState& state = statesOf(call)[name];
  // A new name has no version and counts as 0, so its first upload has to send 0 and is stored as
  // 1. The tutorial state starts at 1, so its first upload sends 1 and becomes 2.
  checkVersion(previous, state.version.value_or(0));
  // The values are given by position and so depend on the order of the model's fields.
  state = {call.userId(), name, previous + 1, call.seconds(), data};
  return {call.userId(), name, previous + 1, call.seconds()};
}

Models::SplinteredState PlayerStates::findPart(const API::Players::GetSplinteredStates& asked, Call& call) {
  checkOwner(asked.path.playerId, call);
  const Text &name = asked.path.stateName, &objectId = asked.path.objectId;
  // An unknown name yields an empty map here, so it ends in the same 404 as an unknown object id.
  const Models::SplinteredState* part = call.recordIn(parts_)[name].find(objectId);
  if (!part) throw Refusal(404, {"NotFoundException", "splinteredStateNotFound", "there is no such state"});
  return *part;
}

Models::UpsertSplinteredStateResponse PlayerStates::upsertPart(
    const API::Players::UpsertSplinteredState& asked, Call& call) {
  checkOwner(asked.path.playerId, call);
  if (!asked.body) throw Refusal::ofInput("the state is missing");
  const Text &name = asked.path.stateName, &objectId = asked.path.objectId;
  Models::SplinteredState& part = call.recordIn(parts_)[name][objectId];
  // A part that doesn't exist yet accepts any version from the client and is stored as 1, unlike a
  // new whole state, for which the client must send 0.
  if (part.version > 0) checkVersion(asked.body->version, part.version);
  // The new value is built completely before it is assigned, so part.version on the right is still
  // the old one. The answer below then reads the new version from the stored part.
  part = {.userId = call.userId(),
          .stateName = name,
          .objectId = objectId,
          .version = part.version + 1,
          .schemaVersion = asked.body->schemaVersion,
          .data = asked.body->data};
  return {.userId = part.userId,
          .stateName = name,
          .objectId = objectId,
          .version = part.version,
          .schemaVersion = part.schemaVersion};
}

}  // namespace backend

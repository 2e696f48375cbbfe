/*
 * Answers the game's requests by passing each one to the first registered operation that matches
 * it, and turns exceptions into error answers. The constructor creates the areas, which register
 * their operations and saved records at that time. A request then goes through the memory of
 * answers, the checks for maintenance, planned refusals and bans, and its operation. Its changes
 * are saved, committed and remembered in that order. One mutex is held throughout, so operations
 * run one at a time.
 */
#include "backend/Backend.h"

#include "backend/Accounts.h"
#include "backend/Analytics.h"
#include "backend/Bans.h"
#include "backend/Configuration.h"
#include "backend/Consents.h"
#include "backend/Features.h"
#include "backend/PlayerStates.h"
#include "backend/Purchases.h"
#include "backend/ServerInformation.h"
#include "backend/SocialLogins.h"
#include "backend/game/Game.h"
#include "backend/game/Player.h"
#include "backend/game/Rewards.h"
#include "engine/device/Clock.h"
#include "engine/device/StorageAlarm.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

namespace backend {
namespace {

std::string dateHeader(DateTime date) { return formatValue(date, "r", invariantCulture); }

// Returns how far the client wants to travel into the future, for tests of later events.
Duration timeTravel(const Headers& headers) {
  constexpr std::int64_t longest = 100LL * 365 * 24 * 3600;
  const std::string* seconds = headers.find("DEVICE-TIME-OFFSET");
  const auto offset = seconds ? parseLong(*seconds) : std::nullopt;
  // The limit comes before the multiplication, so that a huge number of seconds can't overflow the
  // ticks. A missing, unreadable or negative offset counts as 0: "-5" gives no time travel.
  return Duration(std::clamp<std::int64_t>(offset.value_or(0), 0, longest) * Duration::ticksPerSecond);
}

std::string envelope(const std::string& response, const Call& call) {
  // The response is JSON text already and is inserted as it is. An operation that returns [] and
  // reports no other data gives {"response":[]}.
  std::string text = R"({"response":)" + response;
  const auto add = [&](const char* key, const Json& data) {
    text += "," + Json(key).toText() + ":" + data.toText();
  };
  if (!call.dataUpdated.empty()) add("dataUpdated", call.dataUpdated);
  if (!call.dataDeleted.empty()) add("dataDeleted", call.dataDeleted);
  if (!call.gameSpecificData.isNull()) add("gameSpecificData", call.gameSpecificData);
  return text + "}";
}

}  // namespace

Backend::Backend(BackendSettings settings)
    : start_(Clock::utcNow()),
      startSinceBoot_(Clock::sinceBoot()),
      settings_(std::move(settings)),
      documents_(settings_.documents, settings_.gameVersion, settings_.texts),
      storage_(settings_.memory) {
  // Areas that others build on come first, since those take references to them. The order also
  // decides between operations that match the same request: the earlier one gets it.
  add<ServerInformation>();
  add<Configuration>();
  auto& accounts = add<Accounts>();
  add<SocialLogins>(accounts);
  bans_ = &add<Bans>();
  add<Consents>();
  auto& wallets = add<Wallets>();
  auto& inventories = add<Inventories>(wallets);
  add<Purchases>(wallets, inventories);
  add<Analytics>();
  features_ = &add<Features>();
  add<PlayerStates>(accounts);
  game_ = &add<game::Game>(accounts, wallets, inventories);
}

ServerAnswer Backend::answer(const ServerRequest& request) {
  const std::lock_guard lock(mutex_);
  const DateTime now = this->now() + clockShift_;
  const Duration ahead = timeTravel(request.headers);
  const Session* session = sessions_.find(request.headers, this->now());
  Call call{.request = request, .time = now + ahead};
  if (session) call.login = *session;

  ServerAnswer answer;
  try {
    // A repeated request gets its first answer before any other check, so neither maintenance nor
    // a ban since then hides it, and it uses up no planned refusal.
    if (const ServerAnswer* known = answers_.find(request)) {
      answer = *known;
    } else {
      // The order matters. The data is saved before the commit, so that a full disk can still
      // refuse the request, and the answer is remembered only after both. A refusal isn't
      // remembered, so the same request is tried anew when it is repeated.
      answer.body = envelope(carryOut(call), call);
      answer.headers = std::move(call.answerHeaders);
      store();
      call.transaction.commit();
      answers_.add(request, answer);
    }
  } catch (const Refusal& refusal) {
    answer = {.status = refusal.status, .body = reflect::toJson(refusal.error)};
  } catch (const std::exception& error) {
    logError(std::current_exception(), "The local backend failed at " + request.method + " " + request.path);
    answer = {.status = 500,
              .body = reflect::toJson(Models::Error{"InternalException", "internal", error.what()})};
  }
  // These headers aren't part of the remembered answer, so a repeated one gets the current date.
  answer.headers.set("Content-Type", "application/json; charset=utf-8");
  answer.headers.set("Date", dateHeader(now));
  answer.headers.set("Server", "local stand-in");
  // With an offset of 3600 at noon, Date says 12:00 and Date-Travel 13:00.
  if (ahead != Duration()) answer.headers.set("Date-Travel", dateHeader(call.time));
  return answer;
}

void Backend::ban(const std::string& userId, Text reason, Duration length) {
  const std::lock_guard lock(mutex_);
  bans_->add(userId, std::move(reason), length, now() + clockShift_);
  storage_.save();
}

void Backend::setMaintenance(bool isOn) {
  const std::lock_guard lock(mutex_);
  isInMaintenance_ = isOn;
}

void Backend::setFeature(const std::string& name, bool isOn) {
  const std::lock_guard lock(mutex_);
  features_->set(name, isOn);
}

void Backend::creditAdvert(const std::string& userId, const Text& placement, std::int32_t amount) {
  withPlayer(userId, [&](game::Player& player) { player.changeAdverts(placement, amount); });
}

void Backend::advanceClock(Duration duration) {
  const std::lock_guard lock(mutex_);
  clockShift_ = clockShift_ + duration;
}

void Backend::give(const std::string& userId, const List<Models::Reward>& rewards) {
  withPlayer(userId, [&](game::Player& player) { game::give(player, game::asContentRewards(rewards)); });
}

// Works outside of a request, with a made-up call that is logged in as the player. The function
// passed in must not call anything here that locks the mutex, because one thread can't lock it
// twice. If it throws, nothing is saved or committed.
void Backend::withPlayer(const std::string& userId,
                         const std::function<void(game::Player&)>& inspectOrChange) {
  const std::lock_guard lock(mutex_);
  // The call holds only a reference to the request, which must therefore outlive it.
  const ServerRequest none;
  Call call{.request = none, .time = now() + clockShift_, .login = Session{.userId = userId}};
  game_->withPlayer(call, inspectOrChange);
  storage_.save();
  call.transaction.commit();
}

void Backend::store() try {
  storage_.save();
  isDeviceFull_ = false;
} catch (const IoError&) {
  // Only the first of several failures in a row is logged; a successful save resets the flag.
  if (!std::exchange(isDeviceFull_, true))
    logError(std::current_exception(),
             "the device can't store the saved game; the local backend refuses all changes");
  StorageAlarm::raise();
  throw Refusal(507,
                {"InsufficientStorageException", "deviceIsFull", "the device can't store the saved game"});
}

DateTime Backend::now() const { return start_ + (Clock::sinceBoot() - startSinceBoot_); }

std::string Backend::carryOut(Call& call) {
  if (isInMaintenance_)
    throw Refusal(503,
                  {"ServiceUnavailableException", "serviceUnavailable",
                   "Service Unavailable, Vantor is down - because the global killswitch is enabled (most "
                   "likely by DevOps team for maintenance reason)"});
  for (const Operation& operation : operations_) {
    const auto path = operation.match(call.request);
    if (!path) continue;
    // The planned refusal comes before the ban check, so it is used up even when the player is
    // banned.
    throwNextRefusal(operation.endpoint);
    bans_->check(operation.endpoint, call);
    return operation.run(call, *path);
  }
  const std::string what = call.request.method + " " + call.request.path;
  logWarning("The local backend can't do this yet: " + what);
  throw Refusal(
      501, {"NotImplementedException", "notImplemented", "the local backend can't do this yet: " + what});
}

void Backend::throwNextRefusal(const Aldoran::Network::Endpoint& endpoint) {
  const auto next = std::ranges::find_if(refusals_, [&](const auto& entry) {
    return entry.first.method == endpoint.method && entry.first.path == endpoint.path;
  });
  if (next == refusals_.end()) return;
  // Copied because erasing the entry destroys it. Of several refusals for one endpoint, the oldest
  // goes first, one per request.
  const Refusal refusal = next->second;
  refusals_.erase(next);
  throw refusal;
}

}  // namespace backend

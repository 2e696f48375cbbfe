/*
 * Stands between the game and the backend and spoils every second request of a kind until that
 * kind has met each trouble once. carry() picks the trouble through choose() and decides whether
 * the backend hears the request and what the game gets back. It runs on the server's thread, so
 * the lists are guarded by a mutex, and a dying battery or full disk is only flagged for the test
 * to take up.
 */
#include "playthroughs/PulledPlugs.h"

#include <fmt/format.h>

#include "engine/core/Guid.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

// "POST /store/purchase": what follows is about a thing, and the ids and names of players are new in each run.
std::string kindOf(const ServerRequest& request) {
  // Only the first two parts of the path count, so "/store/purchase/7" and "/store/purchase/8" are
  // one kind. "%23" is an encoded "#".
  const auto parts = split(request.path, "/");
  std::string kind = request.method;
  for (std::size_t i = 1; i < std::min<std::size_t>(parts.size(), 3); ++i)
    kind.append(i == 1 ? " /" : "/")
        .append(isGuid(parts[i]) || parts[i].find("%23") != std::string::npos ? "*" : parts[i]);
  return kind;
}

}  // namespace

std::vector<PulledPlugs::Trouble> PulledPlugs::all() {
  using enum Trouble;
  return {Late, Lost, Unheard, Fails, Busy, Refused, DiesUnheard, DiesAfterwards, DiskIsFull};
}

std::vector<PulledPlugs::Trouble> PulledPlugs::allButRefusals() {
  using enum Trouble;
  return {Late, Lost, Unheard, Fails, Busy, DiesUnheard, DiesAfterwards, DiskIsFull};
}

// Every second time, so that a repetition gets through.
std::optional<PulledPlugs::Trouble> PulledPlugs::choose(const ServerRequest& request) {
  const std::lock_guard lock(mutex_);
  const std::string kind = kindOf(request);
  std::vector<Trouble>& met = met_[kind];
  // With nine troubles, requests 1, 3, 5 up to 17 of a kind meet one each, and from then on all
  // pass. An empty list ends here too, before the division by its size.
  if (++asked_[kind] % 2 == 0 || met.size() == troubles_.size()) return std::nullopt;
  // The seed shifts the start: with seed 2 and all nine, a kind meets Unheard first and Lost last.
  return met.emplace_back(troubles_[(met.size() + static_cast<std::size_t>(seed_)) % troubles_.size()]);
}

std::optional<ServerAnswer> PulledPlugs::carry(const ServerRequest& request) {
  using enum Trouble;
  if (request.path.starts_with("/standIn/") || request.path.starts_with("/gameDataAnalytics"))
    return std::nullopt;
  const auto trouble = choose(request);
  if (!trouble) {
    ServerAnswer answer = server_(request);
    if (answer.status < 300) noteAnswer(request, true);
    return answer;
  }
  ServerAnswer nothing{.cutAfter = 0};
  // In these cases the backend carries the request out, even if the game then reads 500 or
  // nothing. In the others it never hears of it.
  const bool isHeard = *trouble == Late || *trouble == Lost || *trouble == Fails ||
                       *trouble == DiesAfterwards || *trouble == DiskIsFull;
  ServerAnswer answer = isHeard ? server_(request) : nothing;
  if (isHeard && answer.status < 300) noteAnswer(request, *trouble == Late || *trouble == DiskIsFull);
  switch (*trouble) {
    case Late: latency_.delayAnswer(std::chrono::seconds(8)); return answer;
    case Fails: return ServerAnswer{.status = 500};
    case Busy: return ServerAnswer{.status = 503};
    case Refused: return ServerAnswer{.status = 409};
    case DiskIsFull: isDiskFull_ = true; return answer;
    case DiesUnheard:
    case DiesAfterwards: isBatteryDying_ = true; return nothing;
    default: return nothing;
  }
}

void PulledPlugs::noteAnswer(const ServerRequest& request, bool arrives) {
  const std::string kind = kindOf(request);
  const bool isPurchase = kind.find("/purchase") != std::string::npos;
  if (!isPurchase && kind.find("claim") == std::string::npos) return;
  // The mutex isn't recursive, so this must not be called while choose() holds it.
  const std::lock_guard lock(mutex_);
  if (!arrives)
    changeWithoutAnswer_ = kind;
  else if (changeWithoutAnswer_ == kind)
    changeWithoutAnswer_.clear();
}

bool PulledPlugs::takeBatteryDeath() {
  // The exchange reads and clears the flag in one step, so each death is reported once.
  if (!isBatteryDying_.exchange(false)) return false;
  const std::lock_guard lock(mutex_);
  changeWithoutAnswer_.clear();  // Nobody waits for that answer any more.
  return true;
}

std::string PulledPlugs::changeWithoutAnswer() const {
  const std::lock_guard lock(mutex_);
  return changeWithoutAnswer_;
}

std::string PulledPlugs::describe() const {
  const std::lock_guard lock(mutex_);
  std::string all;
  for (const auto& [kind, met] : met_) {
    all += kind + ":";
    // The numbers are positions in Trouble, from Late = 0: "POST /store/purchase: 2 3" means
    // Unheard, then Fails.
    for (const Trouble trouble : met) all += fmt::format(" {}", static_cast<int>(trouble));
    all += '\n';
  }
  return all;
}

}  // namespace Tessarin

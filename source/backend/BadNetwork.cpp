/*
 * Passes requests on to a server and spoils some of the answers, by chances drawn from a random
 * sequence that is fixed for each request. carry takes an answer from disturb, which decides on
 * the faults, and hands its delay to the simulated latency if there is one. The sequence depends
 * on a counter for each kind of request, so a repeated request can fare better than the first.
 */
#include "backend/BadNetwork.h"

#include <fmt/format.h>

#include "engine/core/Guid.h"
#include "engine/crypto/Hash.h"
#include "engine/maths/Random.h"
#include "engine/text/Unicode.h"

namespace backend {
namespace {

const ServerAnswer signInPage{.headers = {{"Content-Type", "text/html"}},
                              .body = "<!DOCTYPE html><title>Welcome aboard</title><p>Sign in to go online."};

std::size_t placeIn(std::string_view text, Random& random) {
  return static_cast<std::size_t>(random.fraction() * static_cast<double>(text.size()));
}

}  // namespace

ServerAnswer BadNetwork::carry(const ServerRequest& request) {
  ServerAnswer answer = disturb(request);
  if (latency_) latency_->delayAnswer(std::exchange(answer.delay, {}));
  return answer;
}

ServerAnswer BadNetwork::disturb(const ServerRequest& request) {
  // Stand-ins for other companies report from server to server, and not over the phone's network.
  if (request.path.starts_with("/standIn/")) return server_(request);

  Random random = fateOf(request);
  const auto happens = [&](double chance) { return random.fraction() < chance; };
  ServerAnswer silence{.delay = settings_.silence, .cutAfter = 0};

  // The first two faults strike before the server hears of the request, the third after it has
  // carried it out. The draws must keep their order, or the same seed would give other faults.
  if (happens(settings_.captured)) return signInPage;
  if (happens(settings_.unheard)) return silence;
  ServerAnswer answer = server_(request);
  if (happens(settings_.lost)) return silence;

  if (happens(settings_.damaged)) {
    for (std::size_t i = placeIn(answer.body, random); i < answer.body.size(); ++i)
      answer.body[i] = static_cast<char>(random.intIn(0, 256));
  }
  // Taken after the noise and before the doubling, so both copies carry the same damage, and a cut
  // falls within the first one.
  const std::string bytes = answerBytes(answer);
  if (happens(settings_.repeated)) answer.raw = bytes + bytes;
  if (happens(settings_.cut)) answer.cutAfter = placeIn(bytes, random);
  if (happens(settings_.late)) {
    answer.delay = std::chrono::milliseconds(
        std::lround(random.fraction() * static_cast<double>(settings_.longestDelay.count())));
    answer.delayAfter = happens(0.5) ? 0 : placeIn(bytes, random);
  }
  return answer;
}

Random BadNetwork::fateOf(const ServerRequest& request) {
  std::string name = request.method;
  // Ids are new in each run.
  for (const std::string_view part : split(request.path, "/"))
    name.append("/").append(isGuid(part) ? "*" : part);
  std::int64_t seed = 0;
  // Eight bytes fill the 64 bits of the seed. The cast keeps a byte above 127 from being
  // sign-extended, which would overwrite the bits already there.
  for (const char byte : sha256(fmt::format("{} {} {}", settings_.seed, name, asked_[name]++)).substr(0, 8))
    seed = seed << 8 | static_cast<std::uint8_t>(byte);
  return Random(seed);
}

ServerHandler over(const std::optional<BadNetworkSettings>& badNetwork, ServerHandler server) {
  if (!badNetwork) return server;
  const auto network = std::make_shared<BadNetwork>(*badNetwork, std::move(server));
  return [network](const ServerRequest& request) { return network->carry(request); };
}

}  // namespace backend

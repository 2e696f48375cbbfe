#include "engine/http/ServerConnection.h"

#include <poll.h>
#include <sys/socket.h>

#include "engine/http/ServerRequest.h"

namespace engine {
namespace {

// How long a client may go on sending data that nobody reads any more. Closing the connection at once could
// destroy the answer before he has read it.
constexpr std::chrono::seconds patience{2};

bool wouldWait(ssize_t result) { return result < 0 && (errno == EAGAIN || errno == EINTR); }

ServerAnswer callHandler(const ServerHandler& handler, const ServerRequest& request) try {
  return handler(request);
} catch (const std::exception& error) { return {.status = 500, .body = error.what()}; }

}  // namespace

ServerConnection::ServerConnection(Socket socket, const ServerHandler& handler, std::size_t largestBody)
    : socket_(std::move(socket)), handler_(&handler), largestBody_(largestBody), waitsFor_(POLLIN) {}

bool ServerConnection::waitFor(short event, Time until) {
  waitsFor_ = event;
  wakeAt_ = until;
  return true;
}

bool ServerConnection::advance(Time now) {
  while (true) {
    const Phase before = phase_;
    const bool open = phase_ == Phase::Receiving ? receive(now)
                      : phase_ == Phase::Sending ? send(now)
                                                 : end(now);
    if (!open || phase_ == before) return open;
  }
}

bool ServerConnection::receive(Time now) {
  while (!answerNext(now)) {
    std::array<char, 16384> part;
    const ssize_t size = recv(socket(), part.data(), part.size(), 0);
    if (wouldWait(size)) return waitFor(POLLIN);
    if (size <= 0) return false;
    received_.append(part.data(), static_cast<std::size_t>(size));
  }
  phase_ = Phase::Sending;
  return true;
}

// Returns false while no whole request has arrived.
bool ServerConnection::answerNext(Time now) {
  ServerAnswer answer;
  bool headOnly = false;
  try {
    const std::optional<ServerRequest> request = takeRequest(received_, largestBody_);
    if (!request) return false;
    answer = callHandler(*handler_, *request);
    keepAlive_ = request->keepAlive && !answer.raw && !answer.cutAfter;
    headOnly = request->method == "HEAD" && !answer.raw;
  } catch (const RefusedRequest& refusal) {
    answer = {.status = refusal.status, .body = refusal.what()};
    keepAlive_ = false;
  }
  answer_ = answerBytes(answer);
  if (headOnly) answer_.resize(answer_.size() - answer.body.size());
  if (answer.cutAfter && *answer.cutAfter < answer_.size()) answer_.resize(*answer.cutAfter);
  sent_ = 0;
  sentBeforeDelay_ = std::min(answer.delayAfter, answer_.size());
  delayedUntil_ = now + answer.delay;
  return true;
}

bool ServerConnection::send(Time now) {
  const bool delayed = now < delayedUntil_;
  const std::size_t size = delayed ? sentBeforeDelay_ : answer_.size();
  // The end of the connection travels with the last bytes: a client that has them never sends its next
  // request into a connection that is about to close.
  const int flags = MSG_NOSIGNAL | (delayed || keepAlive_ ? 0 : MSG_MORE);
  while (sent_ < size) {
    const ssize_t part = ::send(socket(), answer_.data() + sent_, size - sent_, flags);
    if (wouldWait(part)) return waitFor(POLLOUT);
    if (part < 0) return false;
    sent_ += static_cast<std::size_t>(part);
  }
  if (delayed) return waitFor(0, delayedUntil_);
  if (keepAlive_) {
    phase_ = Phase::Receiving;
    return true;
  }
  shutdown(socket(), SHUT_WR);
  phase_ = Phase::Ending;
  wakeAt_ = now + patience;
  return true;
}

bool ServerConnection::end(Time now) {
  std::array<char, 16384> unread;
  const ssize_t size = recv(socket(), unread.data(), unread.size(), 0);
  return (size > 0 || wouldWait(size)) && now < wakeAt_ && waitFor(POLLIN, wakeAt_);
}

}  // namespace engine

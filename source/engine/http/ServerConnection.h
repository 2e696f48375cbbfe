#pragma once
#include "engine/http/ServerAnswer.h"
#include "engine/http/Socket.h"

namespace engine {

// One client of an HttpServer: a request comes in, its answer goes out, and so on. It never blocks: the
// server calls advance() when the socket is ready for waitsFor(), and at wakeAt().
class ServerConnection {
 public:
  using Time = std::chrono::steady_clock::time_point;

  ServerConnection(Socket socket, const ServerHandler& handler, std::size_t largestBody);

  bool advance(Time now);  // Returns false when the connection has ended.

  int socket() const { return socket_.handle(); }
  short waitsFor() const { return waitsFor_; }  // The poll() event that the connection waits for, or 0.
  Time wakeAt() const { return wakeAt_; }

 private:
  enum class Phase { Receiving, Sending, Ending };

  bool receive(Time now);
  bool answerNext(Time now);
  bool send(Time now);
  bool end(Time now);
  bool waitFor(short event, Time until = Time::max());

  Socket socket_;
  const ServerHandler* handler_;
  std::size_t largestBody_;

  Phase phase_ = Phase::Receiving;
  short waitsFor_;
  Time wakeAt_ = Time::max();

  std::string received_;
  std::string answer_;
  std::size_t sent_ = 0;
  std::size_t sentBeforeDelay_ = 0;
  Time delayedUntil_;
  bool keepAlive_ = true;
};

}  // namespace engine

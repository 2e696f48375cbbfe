#pragma once
#include <chrono>

namespace engine {

// Lets a server of this program be slow in the loop's time instead of real time, for runs that are fast and
// can be repeated exactly. The server answers at once, and states how long that should have taken.
//
// While one of these exists, HttpRequest::send() waits until the server has answered. So requests reach it
// one at a time, in the order in which the game sends them.
class SimulatedLatency {
 public:
  SimulatedLatency();
  SimulatedLatency(const SimulatedLatency&) = delete;
  SimulatedLatency& operator=(const SimulatedLatency&) = delete;
  ~SimulatedLatency();

  // Called by the server's handler: the game gets the answer to the present request this much later.
  void delayAnswer(std::chrono::milliseconds delay) const;

  // The next two are for HttpRequest.
  static bool isOn();
  static double takeDelay();  // Seconds.
};

}  // namespace engine

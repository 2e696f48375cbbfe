/*
 * Counts the living simulations and holds a single delay, which delayAnswer() stores and
 * takeDelay() collects; both are atomic, as several threads may use them.
 */
#include "engine/http/SimulatedLatency.h"

#include <atomic>

namespace engine {
namespace {

std::atomic<int> simulationCount = 0;
std::atomic<std::chrono::milliseconds> simulatedDelay;

}  // namespace

SimulatedLatency::SimulatedLatency() { ++simulationCount; }
SimulatedLatency::~SimulatedLatency() { --simulationCount; }

void SimulatedLatency::delayAnswer(std::chrono::milliseconds delay) const { simulatedDelay = delay; }

bool SimulatedLatency::isOn() { return simulationCount > 0; }

double SimulatedLatency::takeDelay() {
  // Reading resets the delay, so 250 ms is returned once as 0.25.
  return std::chrono::duration<double>(simulatedDelay.exchange({})).count();
}

}  // namespace engine

#include "engine/services/Phone.h"

#include "engine/core/Guid.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace engine {

namespace {

std::map<std::type_index, std::shared_ptr<void>> services;
std::vector<std::function<void()>> answers;

const LoopHook arrivals(LoopPlace::ServiceAnswers, [] {
  for (const auto& answer : std::exchange(answers, {})) answer();
});
// Runs after the game's own services have ended, because they may still use these classes.
const LoopHook endOfTheLoop(LoopPlace::ShutDownStorage, [] {
  answers.clear();
  services.clear();
});

}  // namespace

std::string lastingId(const std::string& name) {
  Preferences& stored = Device::preferences();
  if (!stored.has(name)) stored.setText(name, newGuid());
  return stored.getText(name);
}

std::shared_ptr<void>& detail::phoneService(std::type_index type) { return services[type]; }
void detail::addAnswer(std::function<void()> answer) { answers.push_back(std::move(answer)); }

}  // namespace engine

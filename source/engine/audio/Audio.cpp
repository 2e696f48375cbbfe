#include "engine/audio/Audio.h"

#include <fmt/format.h>

#include "engine/audio/SoundPlayer.h"
#include "engine/device/Files.h"
#include "engine/text/Unicode.h"

namespace engine {
namespace {

std::vector<std::string> basePaths;
std::uint32_t lastPackage = 0;

const LoopHook resetAudio(LoopPlace::ShutDownServices, [] {
  Audio::calls.clear();
  basePaths.clear();
  lastPackage = 0;
});

// Nothing is recorded while a person listens: a fight posts dozens of events in a second, and nobody reads
// them.
template <class... Parts>
void record(const Parts&... parts) {
  const SoundPlayer* player = SoundPlayer::current();
  if (player && player->isLive()) return;
  constexpr std::size_t most = 10'000;  // a long game need not remember all of it
  if (Audio::calls.size() == most) Audio::calls.clear();
  std::string& call = Audio::calls.emplace_back();
  (fmt::format_to(std::back_inserter(call), "{}", parts), ...);
}

}  // namespace

std::string Audio::platformName() { return "Linux"; }

void Audio::addBasePath(const std::string& folder) {
  record("addBasePath ", folder);
  basePaths.push_back(folder);
}

void Audio::loadInitBank() {
  record("loadInitBank");
  if (SoundPlayer* player = SoundPlayer::current()) player->loadBank("Init");
}
void Audio::loadBank(const std::string& name) {
  record("loadBank ", name);
  if (SoundPlayer* player = SoundPlayer::current()) player->loadBank(name);
}
void Audio::unloadBank(const std::string& name) {
  record("unloadBank ", name);
  if (SoundPlayer* player = SoundPlayer::current()) player->unloadBank(name);
}
void Audio::clearBanks() {
  record("clearBanks");
  if (SoundPlayer* player = SoundPlayer::current()) player->clearBanks();
}

Audio::Package Audio::loadFilePackage(const std::string& file) {
  record("loadFilePackage ", file);
  const bool exists = std::ranges::any_of(
      basePaths, [&](const std::string& folder) { return Files::exists(Files::inside(folder, file)); });
  return exists ? Package{Success, ++lastPackage} : Package{};
}
void Audio::unloadFilePackage(std::uint32_t id) { record("unloadFilePackage ", id); }
void Audio::unloadAllFilePackages() { record("unloadAllFilePackages"); }

void Audio::postEvent(const std::string& event, const Ref<SceneObject>& object) {
  if (!object || isBlank(event)) return;
  record("postEvent ", event, " on ", object->name());
  if (SoundPlayer* player = SoundPlayer::current()) player->post(event, object);
}
void Audio::stopAll() {
  record("stopAll");
  if (SoundPlayer* player = SoundPlayer::current()) player->stopAll();
}

void Audio::setSwitch(const std::string& group, const std::string& value, const Ref<SceneObject>& object) {
  if (!object || isBlank(group) || isBlank(value)) return;
  record("setSwitch ", group, ' ', value, " on ", object->name());
  if (SoundPlayer* player = SoundPlayer::current()) player->setSwitch(group, value, object);
}
void Audio::setState(const std::string& group, const std::string& value) {
  if (isBlank(group) || isBlank(value)) return;
  record("setState ", group, ' ', value);
  if (SoundPlayer* player = SoundPlayer::current()) player->setState(group, value);
}
void Audio::setParameter(const std::string& name, float value) {
  if (isBlank(name)) return;
  record("setParameter ", name, ' ', value);
  if (SoundPlayer* player = SoundPlayer::current()) player->setParameter(name, value);
}

}  // namespace engine

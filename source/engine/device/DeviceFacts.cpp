/*
 * Gathers facts about a Linux machine from the environment, the user database, uname() and the
 * text lists under /etc, /proc and /sys. readDeviceFacts() starts with the defaults of DeviceFacts
 * and replaces what it finds. The helpers answer a missing source with an empty text or 0, so a
 * caller can test for that and fall back.
 */
#include "engine/device/DeviceFacts.h"

#include <fmt/format.h>
#include <pwd.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <charconv>
#include <cstdlib>
#include <thread>

#include "engine/device/Files.h"

namespace engine {

namespace {

std::string environment(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// Returns the value of a name in one of the system's lists, such as "model name : AMD EPYC", or an empty
// text.
std::string valueOf(const std::string& path, std::string_view name) {
  try {
    // The added line breaks let the search match only at the start of a line, the first one
    // included, and give the last line an end. An empty name matches the first line as a whole.
    const std::string list = '\n' + Files::read(path) + '\n';
    const std::size_t start = list.find('\n' + std::string(name));
    if (start == std::string::npos) return {};
    std::string value = list.substr(start + 1 + name.size());
    value.erase(value.find('\n'));
    // Strips what separates name and value, so PRETTY_NAME="Debian" gives Debian.
    value.erase(0, value.find_first_not_of(" \t:=\""));
    value.erase(value.find_last_not_of(" \"") + 1);
    return value;
  } catch (const IoError&) { return {}; }
}

// Reads the leading digits: "2400.5" gives 2400. A text without a number, or with one too big for
// int, gives 0.
int number(const std::string& text) {
  int value = 0;
  std::from_chars(text.data(), text.data() + text.size(), value);
  return value;
}

std::string homeFolder() {
  // A relative HOME is ignored like a missing one.
  if (const std::string home = environment("HOME"); home.starts_with('/')) return home;
  const passwd* user = getpwuid(getuid());
  return user ? user->pw_dir : "";
}

// Returns an empty text when the user has no home folder and names no other place.
std::string persistentFolder() {
  if (const std::string folder = environment("TESSARIN_DATA"); !folder.empty()) return folder;
  if (const std::string data = environment("XDG_DATA_HOME"); data.starts_with('/')) return data + "/tessarin";
  const std::string home = homeFolder();
  return home.empty() ? "" : home + "/.local/share/tessarin";
}

// Returns "de-DE" for "de_DE.UTF-8".
std::string language() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const std::string locale = environment(name);
    // "C.UTF-8" has no underscore in third place, so the next variable is asked.
    if (locale.size() >= 5 && locale[2] == '_') return locale.substr(0, 2) + '-' + locale.substr(3, 2);
  }
  return "en-US";
}

void readBattery(DeviceFacts& facts) {
  // In the order of BatteryStatus, because the index found below is cast to it: "Discharging" is
  // 2.
  constexpr std::string_view statuses[] = {"Unknown", "Charging", "Discharging", "Not charging", "Full"};
  const std::string supplies = "/sys/class/power_supply/";
  for (const std::string& supply : Files::foldersIn(supplies)) {
    const std::string list = fmt::format("{}{}/uevent", supplies, supply);
    if (valueOf(list, "POWER_SUPPLY_TYPE") != "Battery") continue;
    facts.batteryLevel = static_cast<float>(number(valueOf(list, "POWER_SUPPLY_CAPACITY"))) / 100;
    const auto* status = std::ranges::find(statuses, valueOf(list, "POWER_SUPPLY_STATUS"));
    if (status != std::end(statuses))
      facts.batteryStatus = static_cast<BatteryStatus>(status - std::begin(statuses));
  }
}

}  // namespace

void DeviceFacts::setScreenSize(int width, int height) {
  screenWidth = width;
  screenHeight = height;
  safeArea = {0, 0, static_cast<float>(width), static_cast<float>(height)};
}

DeviceFacts readDeviceFacts() {
  DeviceFacts facts;
  facts.persistentFolder = persistentFolder();
  facts.language = language();

  utsname system{};
  uname(&system);
  facts.name = system.nodename;
  facts.operatingSystem = valueOf("/etc/os-release", "PRETTY_NAME");
  if (facts.operatingSystem.empty())
    facts.operatingSystem = std::string(system.sysname) + ' ' + system.release;
  facts.model = valueOf("/sys/devices/virtual/dmi/id/product_name", "");
  if (facts.model.empty()) facts.model = system.machine;

  facts.processor = valueOf("/proc/cpuinfo", "model name");
  facts.processorFrequency = number(valueOf("/proc/cpuinfo", "cpu MHz"));
  // hardware_concurrency() returns 0 when it doesn't know the number.
  facts.processorCount = static_cast<int>(std::max(1U, std::thread::hardware_concurrency()));
  // The list counts in kB: 16384000 becomes 16000 MB.
  facts.systemMemory = number(valueOf("/proc/meminfo", "MemTotal")) / 1024;
  readBattery(facts);
  return facts;
}

}  // namespace engine

/*
 * Tests how readDeviceFacts derives the data folder and the language from environment variables,
 * and that the facts about the machine are filled in. An Environment object sets the variables
 * before the facts are read and puts the old ones back at the end of its scope, so the cases don't
 * influence one another.
 */
#include "engine/device/DeviceFacts.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace engine {

namespace {

// Sets environment variables for one test.
class Environment {
 public:
  Environment(std::initializer_list<std::pair<const char*, const char*>> variables) {
    for (const auto& [name, value] : variables) {
      const char* old = std::getenv(name);
      // The old value is copied before it is replaced, because getenv's pointer needn't stay valid
      // after setenv. A variable that wasn't set is kept as nullopt and unset again later.
      old_.emplace_back(name, old ? std::optional<std::string>(old) : std::nullopt);
      set(name, value);
    }
  }
  // A copy would restore the variables a second time.
  Environment(const Environment&) = delete;
  Environment& operator=(const Environment&) = delete;
  ~Environment() {
    for (const auto& [name, value] : old_) set(name, value ? value->c_str() : nullptr);
  }

 private:
  static void set(const char* name, const char* value) { value ? setenv(name, value, 1) : unsetenv(name); }

  // The names are kept as bare pointers, so they have to outlive the object, as literals do.
  std::vector<std::pair<const char*, std::optional<std::string>>> old_;
};

TEST(DeviceFactsTest, FindsThePersistentFolder) {
  // An own setting wins and is taken unchanged. A relative data folder is passed over, and an
  // empty setting counts like a missing one.
  const struct {
    const char *setting, *data, *folder;
  } cases[] = {
      {"/tmp/own", "/data", "/tmp/own"},
      {nullptr, "/data", "/data/tessarin"},
      {nullptr, "relative", "/home/player/.local/share/tessarin"},
      {"", nullptr, "/home/player/.local/share/tessarin"},
  };
  for (const auto& c : cases) {
    const Environment environment{
        {"TESSARIN_DATA", c.setting}, {"XDG_DATA_HOME", c.data}, {"HOME", "/home/player"}};
    EXPECT_EQ(readDeviceFacts().persistentFolder, c.folder);
  }
}

TEST(DeviceFactsTest, ReadsTheMachineAndThePlayersLanguage) {
  // LC_ALL is cleared because it would overrule the others. "C" names no language, so LANG
  // decides, without its encoding and with a hyphen.
  const Environment environment{{"LC_ALL", nullptr}, {"LC_MESSAGES", "C"}, {"LANG", "pt_BR.UTF-8"}};
  const DeviceFacts facts = readDeviceFacts();
  EXPECT_EQ(facts.language, "pt-BR");
  EXPECT_GT(facts.systemMemory, 0);
  EXPECT_GT(facts.processorCount, 0);
  for (const std::string& text : {facts.name, facts.model, facts.operatingSystem}) {
    EXPECT_FALSE(text.empty());
    EXPECT_EQ(text.find_first_of("\n\""), std::string::npos) << text;
  }
}

}  // namespace

}  // namespace engine

#pragma once
#include "engine/scene/Scenes.h"
#include "support/LoopTest.h"

namespace engine {

// Records the calls that it gets as "object event", and performs the test's actions during these calls.
struct Witness : Component {
  using Reaction = std::function<void(Witness&)>;

  static inline std::vector<std::string> heard;
  std::map<std::string, Reaction> on;
  std::string label;  // Distinguishes several witnesses on the same object.

  void hear(const std::string& event) {
    heard.push_back(object().name() + label + " " + event);
    if (const auto reaction = on.find(event); reaction != on.end()) reaction->second(*this);
  }
  void onCreated() override { hear("created"); }
  void onEnabled() override { hear("enabled"); }
  void onDisabled() override { hear("disabled"); }
  void onDestroyed() override { hear("destroyed"); }
};

// A witness that is also called in each frame.
struct Walker : Witness {
  void onStart() override { hear("start"); }
  void onFixedStep() override { hear("fixed"); }
  void onUpdate() override { hear("update"); }
  void onLateUpdate() override { hear("late"); }
};

class SceneTest : public LoopTest {
 protected:
  using Heard = std::vector<std::string>;
  SceneTest() { Witness::heard.clear(); }
  // Returns the calls since the last call of this function.
  static Heard heard() { return std::exchange(Witness::heard, {}); }
};

}  // namespace engine

#pragma once
#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/scene/SceneObject.h"
#include "engine/trees/StockTasks.h"
#include "engine/trees/TreeRunner.h"

namespace engine {

// Base of tests for behaviour trees. Their files can use the tasks of TreeTest.cpp:
//   {"Do": {"name": "a", "ticks": 2, "fails": true}}   finishes in its second tick, or never with 0 ticks
//   {"Is": {"name": "c", "holds": "=Flag"}}            a conditional
//   {"Add": {"to": "=Count", "amount": 2}}
// The first two add "a(" to the diary when they start and "a)" when they end.
class TreeTest : public AssetTest {
 public:
  static inline std::string diary;
  static inline bool notesWholeTree = false;  // Also adds awake, pause and completion to the diary.
  static inline std::function<void(const std::string& entry)> onEntry;

 protected:
  TreeTest() {
    diary.clear();
    notesWholeTree = false;
    onEntry = nullptr;
  }
  ~TreeTest() override { onEntry = nullptr; }

  void writeTree(const std::string& name, const std::string& root, const std::string& variables = "") const {
    write(name + ".json",
          R"({"type": "BehaviorTree", "variables": {)" + variables + R"(}, "root": )" + root + "}");
  }
  BehaviorTree& load(const std::string& name) {
    return *files.emplace_back(AssetReader().read(name + ".json")).get<BehaviorTree>();
  }
  // Starts a tree with the flags A and B.
  void run(const std::string& root, const std::string& variables = R"("A": "Bool", "B": "Bool")") {
    writeTree("Tree", root, variables);
    runner = &SceneObject::create("fighter").add<TreeRunner>();
    runner->tree = &load("Tree");
    runner->start();
  }

  void set(std::string_view flag, bool value) const { ASSERT_TRUE(runner->variables().set(flag, value)); }
  static std::string heard() { return std::exchange(diary, {}); }
  static std::string tick() {
    frames();
    return heard();
  }

  std::vector<AssetUse> files;
  Ref<TreeRunner> runner;
};

}  // namespace engine

#pragma once
#include "Game/AI/Tasks/AIContext.h"
#include "engine/assets/AssetUse.h"
#include "engine/navigation/NavAgent.h"
#include "engine/trees/StockTasks.h"
#include "engine/trees/TreeRunner.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests for single tasks, which are defined as in the file of a behaviour tree:
//
//   Start(mob, R"({"Charge": {"Target": "=Target", "ChargeSpeed": 8}})", &hero);
//   EXPECT_EQ(Finish(), TreeStatus::Success);
//
// Each tree has the variables Target and Other (objects), Objects, Flag, Count, Number, Id, Place and Places.
class TreeTaskTest : public FightTest {
 protected:
  using enum TreeStatus;

  // Replaces the character's tree. The task starts in the next frame.
  void Start(AICharacter& character, const std::string& task, const Component* target = nullptr) {
    TreeGlobals::AIContext.value() =
        std::make_shared<AIContext>(AIContext{camera, GetCharacters().GetHero()});
    const std::string file = "test/Task" + std::to_string(_files.size()) + ".json";
    write(
        file,
        R"({"type": "BehaviorTree", "variables": {"Target": "Object", "Other": "Object", "Objects": "Objects",
      "Flag": "Bool", "Count": "Int", "Number": "Float", "Id": "Text", "Place": "Vec3", "Places": "Vec2s"},
      "root": {"Selector": [{"Sequence": [)" +
            task + R"(, "Idle"]}, "Idle"]}})");
    _runner = character.GetBehaviorTree();
    _runner->setInstance(_files.emplace_back(AssetUse::of(file)).get<BehaviorTree>()->instantiate());
    Variable<Ref<SceneObject>>("Target") = target ? &target->object() : nullptr;
    _runner->start();
  }
  void Abort() const { _runner->stop(); }

  TreeStatus GetStatus() const {
    const TreeTask& root = *_runner->instance()->root();
    if (root.children()[0]->children().back()->isRunning()) return Success;
    return root.children()[1]->isRunning() ? Failure : Running;
  }
  // Returns Running if it hasn't finished in that time.
  TreeStatus Finish(float atMostSeconds = 5) const {
    return SimulateUntil([this] { return GetStatus() != Running; }, atMostSeconds) ? GetStatus() : Running;
  }
  // Returns the result of the task's first tick.
  TreeStatus Ask(AICharacter& character, const std::string& task, const Component* target = nullptr) {
    Start(character, task, target);
    return Finish(1.f / 30);
  }
  // Returns the seconds until the task succeeds, or -1.
  float TimeToSucceed() const {
    const float start = Loop::gameTime();
    return Finish() == Success ? Loop::gameTime() - start : -1;
  }

  template <class T>
  T& Variable(std::string_view name) const {
    return *_runner->variables().find<T>(name);
  }

  static void Aim(CharacterBase& character, CharacterBase& target) {
    character.GetTargetingBehaviour()->SetTarget(&target.transform(), TargetAcquisitionType::Natural);
  }
  static const CharacterBase* GetTargetOf(const CharacterBase& character) {
    const Ref<Target>& target = character.GetTargetingBehaviour()->GetTarget();
    return target ? target->object().find<CharacterBase>() : nullptr;
  }
  static Vec3 At(const Component& character) { return character.transform().position(); }

  // Adds a companion that is spawned and can be targeted.
  Companion& Summon(Vec3 position, const std::string& more = {}) {
    Companion& companion = AddCompanion(more);
    Spawn(companion, position);
    companion.SetOwnTargetValidity(true);
    return companion;
  }

 private:
  std::vector<AssetUse> _files;
  Ref<TreeRunner> _runner;
};

}  // namespace Tessarin

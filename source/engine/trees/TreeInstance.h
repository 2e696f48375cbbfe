#pragma once
#include "engine/trees/TreeTask.h"
#include "engine/trees/TreeVariables.h"

namespace engine {

class BehaviorTree;
struct AuthoredTask;

// One character's copy of a BehaviorTree, with tasks and variables of its own. A TreeRunner runs it, or its
// root is inserted into another instance (ParentTask::insertChild), where its tasks keep using the variables
// of this one.
class TreeInstance {
 public:
  explicit TreeInstance(const BehaviorTree& tree);  // Throws FormatError when the tree has errors.

  const std::shared_ptr<TreeTask>& root() const { return root_; }  // Never null.
  TreeVariables& variables() { return *variables_; }

  // Returns the tasks in the order of the tree, parents first, including those that were inserted.
  template <std::derived_from<TreeTask> T>
  std::vector<T*> findTasks() const {
    std::vector<T*> found;
    collect(*root_, found);
    return found;
  }
  template <std::derived_from<TreeTask> T>
  T* findTask() const {
    const std::vector<T*> found = findTasks<T>();
    return found.empty() ? nullptr : found.front();
  }

 private:
  template <class T>
  static void collect(TreeTask& task, std::vector<T*>& found) {
    if (auto* match = dynamic_cast<T*>(&task)) found.push_back(match);
    for (const auto& child : task.children()) collect(*child, found);
  }

  using Chain = std::vector<const BehaviorTree*>;  // The trees that are being copied, the outermost first.
  std::shared_ptr<TreeTask> copyTree(const BehaviorTree& tree, Chain chain);
  std::shared_ptr<TreeTask> copyTask(const AuthoredTask& authored, const Chain& chain);
  void declare(const TreeVariables& declared);

  std::shared_ptr<TreeVariables> variables_ = std::make_shared<TreeVariables>();
  std::shared_ptr<TreeTask> root_;
};

}  // namespace engine

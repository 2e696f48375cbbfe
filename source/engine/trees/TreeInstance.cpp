/*
 * Builds a character's own tasks and variables from an authored tree. For each tree, copyTree
 * first adds the declared variables to the one shared table, then copyTask copies the tasks
 * recursively and binds their fields to that table. Included trees go through the same path, so
 * they share the variables of the outer tree.
 */
#include "engine/trees/TreeInstance.h"

#include "engine/reflection/Place.h"
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/SharedValue.h"
#include "engine/trees/StockTasks.h"
#include "engine/trees/TreeReader.h"

namespace engine {

// The table must exist before copyTree fills it, so variables_ has to stay declared ahead of
// root_.
TreeInstance::TreeInstance(const BehaviorTree& tree) : root_(copyTree(tree, {})) {}

std::shared_ptr<TreeTask> TreeInstance::copyTree(const BehaviorTree& tree, Chain chain) {
  // The chain is passed by value and holds just the trees around this one. A tree may therefore be
  // included twice side by side, but not inside itself.
  if (std::ranges::count(chain, &tree)) throw FormatError("the tree \"" + tree.name() + "\" includes itself");
  chain.push_back(&tree);
  if (tree.variables_.declared) declare(*tree.variables_.declared);
  if (tree.root_.task) return copyTask(*tree.root_.task, chain);
  // A tree without a root task still gets one, which keeps root() from being null.
  return std::make_shared<stock::Sequence>();
}

// The first declaration of a name counts, so a tree sets the initial values for the trees that it includes.
void TreeInstance::declare(const TreeVariables& declared) {
  for (const auto& [name, variable] : declared.entries()) {
    const auto known = variables_->named(name);
    if (!known)
      variables_->add({name, variable->copy()});
    else if (known->type() != variable->type())
      throw FormatError("the variable \"" + name + "\" is declared with two different kinds");
  }
}

std::shared_ptr<TreeTask> TreeInstance::copyTask(const AuthoredTask& authored, const Chain& chain) {
  std::shared_ptr<TreeTask> task;
  try {
    if (!authored.prototype) return copyTree(*authored.included, chain);
    task = reflect::create<TreeTask>(reflect::classOf(*authored.prototype));
    VariableBinder binder(*variables_);
    reflect::copyFields(*task, *authored.prototype, &binder);
  } catch (const Error& error) { reflect::failInside("/root" + authored.place, error.what(), authored.line); }
  task->variables_ = variables_;
  // Outside the try block, because a child reports its own full place; catching its error here
  // would put this task's place in front of it.
  for (const AuthoredTask& child : authored.children) task->children_.push_back(copyTask(child, chain));
  return task;
}

}  // namespace engine

#pragma once
#include "engine/assets/Asset.h"

namespace engine {

class TreeInstance;
class TreeVariables;
struct AuthoredTask;

// The two members of a tree's file. TreeReader.cpp reads them.
struct AuthoredVariables {
  std::shared_ptr<const TreeVariables> declared;
};
struct AuthoredRoot {
  std::shared_ptr<const AuthoredTask> task;
};

template <class Member>
struct TreeMemberType final : reflect::CustomType {
  void read(void* value, const Json& from, reflect::Context* context) const override {
    readTreeMember(*static_cast<Member*>(value), from, context);
  }
  Json write(const void*, reflect::Context*) const override { return nullptr; }
  void copy(void* to, const void* from, reflect::Context*) const override {
    *static_cast<Member*>(to) = *static_cast<const Member*>(from);
  }
};
void readTreeMember(AuthoredVariables& variables, const Json& from, reflect::Context* context);
void readTreeMember(AuthoredRoot& root, const Json& from, reflect::Context* context);

template <class Member>
inline constexpr TreeMemberType<Member> treeMemberType;
constexpr reflect::Type describe(reflect::Tag<AuthoredVariables>) {
  return reflect::customType<AuthoredVariables>(treeMemberType<AuthoredVariables>);
}
constexpr reflect::Type describe(reflect::Tag<AuthoredRoot>) {
  return reflect::customType<AuthoredRoot>(treeMemberType<AuthoredRoot>);
}

struct BehaviorTreeFields {
  AuthoredVariables variables_;
  AuthoredRoot root_;
};

// The behaviour of a character: a tree of tasks (TreeTask.h, StockTasks.h). A TreeRunner runs a copy of it.
//
//   {"type": "BehaviorTree",
//    "variables": {"Target": "Object", "Rest": {"Float": 1.5}},
//    "root": {"Selector": [
//      {"Sequence": ["IsHurt", "@characters/shared/TakeCover"], "abort": "LowerPriority"},
//      {"Sequence": [{"Chase": "=Target", "_reach": 3}, {"Wait": "=Rest"}]}]}}
//
// A task is written as its class's name alone, or as an object whose first member has that name. That member
// holds the first field of the class, or for a parent the children; the other fields follow. All fields can
// also stand in braces of their own: {"Wait": {"seconds": 2}}. "=Name" binds a field to a variable of the
// tree, or else to a global one. A variable is declared by its kind (TreeVariables.h), with or without an
// initial value.
//
// "@key" stands for the root of another tree. Both trees then share the variables that have the same name,
// and the including one gives the initial values. Unknown tasks, fields and variables are errors when the
// file is loaded. A tree without a root fails at once.
class BehaviorTree : public Asset, BehaviorTreeFields {
 public:
  std::shared_ptr<TreeInstance> instantiate() const;

 protected:
  // Variables and included trees can be checked only when all files have been read, so this makes a trial
  // copy.
  void validate() override { instantiate(); }

 private:
  friend class TreeInstance;
};

}  // namespace engine

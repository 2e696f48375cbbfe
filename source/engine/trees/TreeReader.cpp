/*
 * Turns the JSON of a tree file into authored tasks and variable declarations. The two
 * readTreeMember overloads are the ways in: one reads the root task and, through readTask,
 * everything below it, the other reads the table of variables. Each task is checked against its
 * class before its prototype is filled. Errors are reported with the place and line of the entry
 * that caused them.
 */
#include "engine/trees/TreeReader.h"

#include "engine/reflection/NamedObject.h"
#include "engine/reflection/Place.h"
#include "engine/trees/ParentTask.h"
#include "engine/trees/VariableKind.h"

namespace engine {
namespace {

constexpr reflect::Family tasks{.base = typeid(TreeTask), .kind = "task"};

// A list as the content always means children, so a field can't take a list in the short form.
void checkChildren(const reflect::ClassInfo& type, const reflect::NamedNode& node) {
  const bool hasChildren = node.content.isList();
  if (hasChildren && !type.isA<ParentTask>()) throw FormatError("this task takes no children");
  // The decorators rely on this when they run child 0 without looking at the number of children.
  if (type.isA<DecoratorTask>() && (!hasChildren || node.content.list().size() != 1))
    throw FormatError("this task takes exactly one child");
  // When the content is an object, fieldsOf returns it alone, so fields beside it would be lost
  // without a word.
  if (node.content.isObject() && !node.rest.empty())
    throw FormatError("\"" + node.rest.begin()->key + "\" belongs inside the task's own braces");
}

// Reads {"Chase": "=Target", "_reach": 3} or {"Chase": {"Target": "=Target", "_reach": 3}}. Children don't
// count as fields.
Json fieldsOf(const reflect::ClassInfo& type, const reflect::NamedNode& node) {
  if (node.content.isObject()) return node.content;
  Map<Json> fields = node.rest;
  // {"Chase": "=Target", "_reach": 3} becomes {"Target": "=Target", "_reach": 3} if Target is the
  // main field. With a list or null as content, just the fields beside it remain.
  if (!node.content.isList() && !node.content.isNull()) fields[reflect::mainFieldOf(type)] = node.content;
  return Json(fields);
}

std::shared_ptr<const TreeTask> makePrototype(const reflect::NamedNode& node, reflect::Context* context) {
  const reflect::ClassInfo& type = tasks.find(node.name);
  checkChildren(type, node);
  auto task = reflect::create<TreeTask>(type);
  reflect::fillFields(*task, fieldsOf(type, node), {.strict = true, .context = context});
  return task;
}

AuthoredTask readTask(const Json& json, std::string place, reflect::Context* context) {
  AuthoredTask task{.place = std::move(place), .line = json.line()};
  Json children;
  try {
    // A text such as "@name" stands for another tree. It gets no prototype or children here, and
    // its place ends with its index in the parent.
    if (json.isText() && json.text().view().starts_with('@')) {
      task.included = reflect::fromJson<Ref<BehaviorTree>>(json, {.context = context});
      return task;
    }
    reflect::NamedNode node(json);
    // The name is added before the prototype is made, so that errors in the fields name the task:
    // "/Selector/1" becomes "/Selector/1/Wait".
    task.place += "/" + node.name;
    task.prototype = makePrototype(node, context);
    // Moved out last, since makePrototype still needs the content.
    children = std::move(node.content);
  } catch (const Error& error) { reflect::failInside(task.place, error.what(), task.line); }

  // Children are read outside the try block because their places are already complete paths;
  // catching their errors here would repeat this task's place in front.
  if (children.isList())
    for (const Json& child : children.list())
      task.children.push_back(
          readTask(child, task.place + '/' + std::to_string(task.children.size()), context));
  return task;
}

// A declaration is a node whose name is the kind of the variable and whose content is its first
// value.
std::shared_ptr<TreeVariable> readDeclaration(const Json& json, reflect::Context* context) {
  const reflect::NamedNode node(json);
  const VariableKind* kind = VariableKind::named(node.name);
  if (!kind) throw NotFoundError("there is no kind of variable \"" + node.name + "\"");
  if (!node.rest.empty()) throw FormatError("a variable has only a kind and a value");
  return kind->read(node.content, context);
}

}  // namespace

void readTreeMember(AuthoredRoot& root, const Json& from, reflect::Context* context) {
  root.task = std::make_shared<AuthoredTask>(readTask(from, "", context));
}

void readTreeMember(AuthoredVariables& variables, const Json& from, reflect::Context* context) {
  auto declared = std::make_shared<TreeVariables>();
  for (const auto& [name, declaration] : from.object()) {
    try {
      declared->add({name, readDeclaration(declaration, context)});
    } catch (const Error& error) { reflect::failInside("/" + name, error.what(), declaration.line()); }
  }
  // Assigned after all entries have been read, so an error leaves the previous declarations as
  // they were.
  variables.declared = std::move(declared);
}

}  // namespace engine

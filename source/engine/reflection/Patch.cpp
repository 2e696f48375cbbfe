/*
 * Applies one JSON Patch operation to a document in place. apply() parses the paths into unescaped
 * parts and picks the operation, which walks down the document with locate() and child(). Problems
 * are thrown as Failure from any depth, and applyPatch() turns them into the returned text. The
 * operations check everything before they write; only move() has to undo a step.
 */
#include "engine/reflection/Patch.h"

#include <charconv>

#include "engine/reflection/Place.h"

namespace engine {
namespace {

// Thrown only within this file. It keeps just the pointer, so `why` must be a string literal.
struct Failure {
  const char* why;
};

using Pointer = std::vector<std::string>;

// "/a~1b/0" becomes "a/b" and "0". An empty text gives no parts, which means the whole document,
// while "/" gives one empty key. As the first character must be '/', pointer.back() below has a
// part to add to.
Pointer parsePointer(const Text& given) {
  if (!given) throw Failure{"its \"path\" or \"from\" is missing"};
  const std::string_view text = given;
  Pointer pointer;
  if (!text.empty() && text[0] != '/') throw Failure{"a path begins with '/'"};
  for (std::size_t i = 0; i < text.size(); i++) {
    if (text[i] == '/') {
      pointer.emplace_back();
    } else if (text[i] == '~') {
      i++;
      // After a '~' at the very end, `i` equals the size; substr() then returns an empty text, and
      // the path is refused.
      if (text.substr(i, 1) != "0" && text.substr(i, 1) != "1")
        throw Failure{"a '~' in a path stands before 0 or 1"};
      pointer.back() += text[i] == '0' ? '~' : '/';
    } else {
      pointer.back() += text[i];
    }
  }
  return pointer;
}

std::optional<std::size_t> parseIndex(std::string_view text) {
  std::size_t index = 0;
  auto result = std::from_chars(text.begin(), text.end(), index);
  // Refuses "01", "-1" and "1x", so that each element has just one path. text[0] is read only
  // after a digit was parsed, hence not for an empty text.
  bool isPlain = result.ec == std::errc{} && result.ptr == text.end() && (text[0] != '0' || text.size() == 1);
  return isPlain ? std::optional(index) : std::nullopt;
}

// Returns null for a missing key, an index outside the list, or a parent that holds no values. "-"
// is no index here, as it names no existing element.
Json* child(Json& parent, const std::string& name) {
  if (parent.isObject()) return parent.object().find(name);
  auto index = parent.isList() ? parseIndex(name) : std::nullopt;
  return index && *index < parent.list().size() ? &parent.list()[*index] : nullptr;
}

// Returns the value at the first `length` parts of the pointer.
Json& locate(Json& document, const Pointer& pointer, std::size_t length) {
  auto* at = &document;
  for (std::size_t i = 0; i < length; i++) {
    at = child(*at, pointer[i]);
    if (!at) throw Failure{"there is no such place"};
  }
  return *at;
}
Json& locate(Json& document, const Pointer& pointer) { return locate(document, pointer, pointer.size()); }

// A plain value and an empty list count 1, and a list of plain values counts 2.
int depthOf(const Json& value) {
  int deepest = 0;
  if (value.isList())
    for (auto& element : value.list()) deepest = std::max(deepest, depthOf(element));
  if (value.isObject())
    for (auto& [key, member] : value.object()) deepest = std::max(deepest, depthOf(member));
  return deepest + 1;
}

void checkDepth(const Pointer& path, const Json& value) {  // what is written has to be readable again
  // Each part of the path is a level above the value. With a limit of 200, a path of 199 parts may
  // take a number, but not a list with an element.
  if (static_cast<int>(path.size()) + depthOf(value) > reflect::deepest) throw Failure{"nested too deeply"};
}

void add(Json& document, const Pointer& path, Json value) {
  checkDepth(path, value);
  if (path.empty()) {
    document = std::move(value);
    return;
  }
  auto& parent = locate(document, path, path.size() - 1);
  if (parent.isObject()) {
    // Adding a key that exists replaces its value.
    parent.object()[path.back()] = std::move(value);
    return;
  }
  if (!parent.isList()) throw Failure{"its parent is neither an object nor a list"};
  auto& list = parent.list();
  // A new element may also go behind the last one: a list of 3 takes the indices 0 to 3, and "-"
  // means 3.
  auto index = path.back() == "-" ? list.size() : parseIndex(path.back());
  if (!index || *index > list.size()) throw Failure{"there is no such place in the list"};
  list.insert(list.begin() + *index, std::move(value));
}

void remove(Json& document, const Pointer& path) {
  if (path.empty()) throw Failure{"the whole document can't be removed"};
  // Throws when the place doesn't exist. Without this call, a missing key could go unnoticed, and
  // parseIndex() below might return nothing to dereference.
  locate(document, path);
  auto& parent = locate(document, path, path.size() - 1);
  if (parent.isObject()) {
    parent.object().erase(path.back());
  } else {
    parent.list().erase(parent.list().begin() + *parseIndex(path.back()));
  }
}

void move(Json& document, const Pointer& from, const Pointer& path) {
  // Nothing changes, but the value must exist.
  if (path == from) return void(locate(document, from));
  // Moving "/a" to "/a/b" would first remove the very parent of the target.
  if (path.size() > from.size() && std::equal(from.begin(), from.end(), path.begin()))
    throw Failure{"a value can't be moved into itself"};
  if (from.empty()) throw Failure{"the whole document can't be moved"};
  auto value = locate(document, from);
  auto& parent = locate(document, from, from.size() - 1);
  // add() takes the value over even when it fails, so the way back is a copy of the whole parent.
  // Removing a child leaves the parent itself in place, and the reference stays valid.
  auto before = parent;
  remove(document, from);  // first: the target's place in a list may depend on it
  try {
    add(document, path, std::move(value));
  } catch (const Failure&) {
    parent = std::move(before);
    throw;
  }
}

const Json& valueOf(const PatchOperation& operation) {
  if (!operation.value) throw Failure{"its \"value\" is missing"};
  return *operation.value;
}

void apply(Json& document, const PatchOperation& operation) {
  auto path = parsePointer(operation.path);
  if (operation.op == "add") {
    add(document, path, valueOf(operation));
  } else if (operation.op == "remove") {
    remove(document, path);
  } else if (operation.op == "replace") {
    // Unlike "add", this needs an existing value. All checks come before the assignment, so a
    // failure changes nothing.
    auto& old = locate(document, path);
    checkDepth(path, valueOf(operation));
    old = valueOf(operation);
  } else if (operation.op == "move") {
    move(document, parsePointer(operation.from), path);
  } else if (operation.op == "copy") {
    // The copy is complete before add() changes anything, so the source may lie in the same list
    // as the target.
    add(document, path, Json(locate(document, parsePointer(operation.from))));
  } else if (operation.op == "test") {
    if (locate(document, path) != valueOf(operation)) throw Failure{"the value is another one"};
  } else {
    throw Failure{"there is no such operation"};
  }
}

}  // namespace

// Only a Failure becomes text, such as "remove /offers/7: there is no such place". Other
// exceptions pass through.
std::optional<std::string> applyPatch(Json& document, const PatchOperation& operation) {
  try {
    apply(document, operation);
    return std::nullopt;
  } catch (const Failure& failure) { return operation.op + " " + operation.path + ": " + failure.why; }
}

}  // namespace engine

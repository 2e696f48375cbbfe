/*
 * Takes a JSON name, or an object that begins with one, to a class and its filled fields.
 * NamedNode splits the JSON, Family::find turns the name into a single class or throws, and
 * fillNamed puts the first member's value back under a field's key and hands everything to
 * fillFields.
 */
#include "engine/reflection/NamedObject.h"

#include "engine/reflection/Place.h"
#include "engine/reflection/RecordPlan.h"

namespace reflect {

using engine::FormatError, engine::Json;

NamedNode::NamedNode(const Json& json) {
  if (json.isText()) {
    name = json.text();
    return;
  }
  if (!json.isObject() || json.object().empty())
    throw FormatError("expected a name, or an object that begins with one");
  name = json.object().begin()->key;
  content = json.object().begin()->value;
  rest = json.object();
  // The name is a key of the file, not a field, so it must not reach fillFields. `rest` is a copy,
  // and `json` keeps its member.
  rest.erase(name);
}

const ClassInfo& Family::find(const engine::Text& name) const {
  // Matches the full name, or the short name without the ending. With the ending "Task", "Wait"
  // matches the short name WaitTask, but "WaitTask" matches only as a full name.
  const auto isCalled = [&](const ClassInfo& type) {
    if (type.name == name.view()) return true;
    std::string_view shortName = type.shortName;
    if (shortName.ends_with(ending)) shortName.remove_suffix(ending.size());
    return shortName == name.view();
  };
  const ClassInfo* found = nullptr;
  // The search goes on after a match, because a second one makes the name ambiguous.
  for (const ClassInfo* type : classesOf(base)) {
    if (!isCalled(*type)) continue;
    if (found) throw FormatError("\"" + name + "\" may be " + found->name + " or " + type->name);
    found = type;
  }
  if (!found)
    throw engine::NotFoundError("there is no " + std::string(kind) + " \"" + std::string(name) + "\"");
  return *found;
}

const std::string& mainFieldOf(const ClassInfo& type) {
  if (type.fieldStructs.empty()) throw FormatError("\"" + std::string(type.shortName) + "\" takes no value");
  return RecordPlan::of(*type.fieldStructs.back().type).members.front().key;
}

void fillNamed(const ClassInfo& type, void* object, const NamedNode& node, Context* context) {
  Json fields(node.rest);
  if (!node.content.isNull()) {
    const auto& members = RecordPlan::of(type.fields).members;
    if (members.empty()) throw FormatError("\"" + node.name + "\" takes no value");
    fields.object()[members.front().key] = node.content;
  }
  // An inner message "/seconds: …" comes out as "/OpenDoor/seconds: …".
  try {
    fillFields(type, object, fields, {.strict = true, .context = context});
  } catch (const engine::Error& error) { failInside("/" + node.name, error.what(), node.content.line()); }
}

}  // namespace reflect

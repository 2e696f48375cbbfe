#include "engine/assets/ObjectDraft.h"

#include "engine/assets/AssetFolder.h"
#include "engine/assets/ShortForm.h"

namespace engine {
namespace {

ObjectDraft& addChildDraft(ObjectDraft& parent, std::string_view name) {
  ObjectDraft& child = parent.children.emplace_back();
  child.name = name;
  child.place.object =
      parent.place.object + '/' + (name.empty() ? std::to_string(parent.children.size() - 1) : child.name);
  return child;
}

}  // namespace

ObjectDraft DraftMaker::make(const Json& document) {
  inUse_.clear();
  ObjectDraft draft;
  layOver(draft, document);
  return draft;
}

void DraftMaker::fail(const ObjectDraft& draft, std::string_view key, const std::string& what,
                      const Json& at) const {
  const std::string place = key.empty() ? "" : '/' + std::string(key) + ": ";
  draft.place.fail(place + what + " (line " + std::to_string(at.line()) + ')', presentFile());
}

void DraftMaker::layOver(ObjectDraft& draft, const Json& object) {
  if (!object.isObject())
    fail(draft, "", std::string("expected an object, found ") + nameOf(object.kind()), object);
  if (!object["use"].isNull()) {
    use(draft, object["use"]);
    draft.properties.erase("name");  // A copy doesn't take the name of the template.
  }
  for (const auto& [key, value] : object.object())
    if (key != "use" && key != "last") layMemberOver(draft, key, value);
}

void DraftMaker::use(ObjectDraft& draft, const Json& key) {
  if (!key.isText()) fail(draft, "use", "expected the key of a template", key);
  std::optional<std::string> file;
  try {
    file = AssetFolder::find(key.text());
    if (file && !templates_.contains(*file)) templates_.emplace(*file, Json::parse(AssetFolder::read(*file)));
  } catch (const Error& error) {
    fail(draft, "use", '"' + std::string(key.text()) + "\" can't be read: " + error.what(), key);
  }
  if (!file) fail(draft, "use", "there is no template \"" + std::string(key.text()) + '"', key);
  if (std::ranges::count(inUse_, *file) > 0)
    fail(draft, "use", "the template " + *file + " uses itself", key);

  draft.place.uses.push_back(*file);
  inUse_.push_back(*file);
  layOver(draft, templates_.at(*file));
  inUse_.pop_back();
}

void DraftMaker::layMemberOver(ObjectDraft& draft, std::string_view key, const Json& value) {
  if (key.starts_with('/'))
    layChildOver(draft, key.substr(1), value);
  else if (!key.empty() && key.front() >= 'A' && key.front() <= 'Z')
    layComponentOver(draft, key, value);
  else if (key == "components" || key == "children")
    appendLongForm(draft, key, value);
  else
    (ShortForm::isName(key) ? draft.parameters : draft.properties)[std::string(key)] = {value, presentFile()};
}

void DraftMaker::layChildOver(ObjectDraft& parent, std::string_view name, const Json& child) {
  if (name.empty() || name.find('/') != std::string_view::npos)
    fail(parent, name, "a child needs one name; write what lies below it inside it", child);
  const auto known = std::ranges::find(parent.children, name, &ObjectDraft::name);
  if (child.isNull()) {
    if (known == parent.children.end()) fail(parent, name, "there is no such child to remove", child);
    parent.children.erase(known);
  } else if (known == parent.children.end()) {
    layOver(addChildDraft(parent, name), child);
  } else {
    layOver(*known, child);
    if (child["last"] == Json(true)) std::rotate(known, known + 1, parent.children.end());
  }
}

void DraftMaker::layComponentOver(ObjectDraft& draft, std::string_view type, const Json& fields) {
  const auto known = std::ranges::find_if(
      draft.components, [&](const AuthoredComponent& each) { return each.type.text().view() == type; });
  if (fields.isNull()) {
    if (known == draft.components.end()) fail(draft, type, "there is no such component to remove", fields);
    draft.components.erase(known);
    return;
  }
  if (!fields.isObject())
    fail(draft, type, std::string("expected an object, found ") + nameOf(fields.kind()), fields);
  if (known != draft.components.end()) return setFields(*known, fields);
  AuthoredComponent& added = draft.components.emplace_back(AuthoredComponent{type, Map<Json>(noItems)});
  added.type.setLine(fields.line());
  added.writtenIn[""] = presentFile();
  setFields(added, fields);
}

void DraftMaker::setFields(AuthoredComponent& component, const Json& fields) const {
  for (const auto& [field, value] : fields.object()) {
    component.fields.object()[field] = value;
    component.writtenIn[std::string(field)] = presentFile();
  }
}

void DraftMaker::appendLongForm(ObjectDraft& draft, std::string_view key, const Json& list) {
  if (list.isNull()) return;
  if (!list.isList()) fail(draft, key, std::string("expected a list, found ") + nameOf(list.kind()), list);
  for (const Json& element : list.list()) {
    if (key == "children") {
      layOver(addChildDraft(draft, element["name"].isText() ? element["name"].text().view() : ""), element);
      continue;
    }
    if (!element["type"].isText()) fail(draft, key, "a component needs a \"type\"", element);
    AuthoredComponent& added =
        draft.components.emplace_back(AuthoredComponent{element["type"], Map<Json>(noItems)});
    added.writtenIn[""] = presentFile();
    setFields(added, element);
    added.fields.object().erase("type");
  }
}

}  // namespace engine

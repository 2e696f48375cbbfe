#include "engine/assets/ShortForm.h"

#include "engine/assets/AssetFolder.h"
#include "engine/maths/Shades.h"
#include "engine/reflection/Place.h"
#include "engine/reflection/Records.h"

namespace engine {
namespace {

constexpr std::string_view themeFile = "Theme.json";
constexpr int longestChainOfNames = 64;

// Gives the value another line, so that an error in the value of a "$name" is reported where the name was
// written.
void moveToLine(Json& value, std::uint32_t line) {
  value.setLine(line);
  if (value.isList())
    for (Json& element : value.list()) moveToLine(element, line);
  if (value.isObject())
    for (auto& [key, member] : value.object()) moveToLine(member, line);
}

// Writes all four channels, because a missing one would keep the default of the field that takes the colour.
Json themeColor(const Json& text) {
  const std::optional<Color> color = parseColor(text.text());
  if (!color) reflect::failAt(nullptr, "a colour is written #RRGGBB or #RRGGBBAA", text.line());
  return Map<Json>{{"r", color->r}, {"g", color->g}, {"b", color->b}, {"a", color->a}};
}

}  // namespace

bool ShortForm::isName(std::string_view text) {
  return text.size() > 1 && text[0] == '$' && std::isalpha(static_cast<unsigned char>(text[1]));
}

AuthoredObject ShortForm::object(const Json& document) { return spellOut(drafts_.make(document), nullptr); }

Json ShortForm::values(const Json& document) { return substitute(document, nullptr); }

AuthoredObject ShortForm::spellOut(const ObjectDraft& draft, const Scope* outer) {
  const Scope scope{draft, outer};
  AuthoredObject object;
  object.place = draft.place;
  if (!draft.name.empty()) object.name = draft.name;
  readProperties(object, scope);
  for (const AuthoredComponent& component : draft.components)
    if (auto spelled = spellOut(component, scope)) object.components.push_back(std::move(*spelled));
  for (const ObjectDraft& child : draft.children) object.children.push_back(spellOut(child, &scope));
  return object;
}

void ShortForm::readProperties(AuthoredProperties& properties, const Scope& scope) {
  for (const auto& [key, member] : scope.draft.properties) {
    try {
      Json one = Map<Json>{{key, substitute(member.value, &scope)}};
      reflect::fill(properties, one, {.strict = true});
    } catch (const Error& error) { scope.draft.place.fail(error.what(), member.writtenIn); }
  }
}

std::optional<AuthoredComponent> ShortForm::spellOut(const AuthoredComponent& component, const Scope& scope) {
  AuthoredComponent spelled{component.type, Map<Json>(noItems), component.writtenIn};
  for (const auto& [field, written] : component.fields.object()) {
    try {
      Json value = substitute(written, &scope);
      if (!value.isNull() || written.isNull()) spelled.fields.object()[field] = std::move(value);
    } catch (const Error& error) {
      const std::string place = '/' + std::string(component.type.text()) + '/' + std::string(field);
      scope.draft.place.fail(place + ": " + error.what(), component.fileOf(field));
    }
  }
  if (spelled.fields.object().empty() && !component.fields.object().empty()) return std::nullopt;
  return spelled;
}

Json ShortForm::substitute(const Json& value, const Scope* scope, int depth) {
  Json result;
  if (value.isList()) {
    result = List<Json>(noItems);
    for (const Json& element : value.list()) result.list().push_back(substitute(element, scope, depth));
  } else if (value.isObject()) {
    result = Map<Json>(noItems);
    for (const auto& [key, member] : value.object()) result.object()[key] = substitute(member, scope, depth);
  } else if (value.isText() && isName(value.text())) {
    result = lookUp(value, scope, depth + 1);
    moveToLine(result, value.line());
  } else {
    result =
        value.isText() && value.text().view().starts_with("$$") ? Json(value.text().view().substr(1)) : value;
  }
  result.setLine(value.line());
  return result;
}

Json ShortForm::lookUp(const Json& name, const Scope* scope, int depth) {
  const std::string text = name.text();
  if (depth > longestChainOfNames) reflect::failAt(nullptr, text + " stands for itself", name.line());
  for (; scope; scope = scope->outer) {
    const auto parameter = scope->draft.parameters.find(text);
    // "$icon": "$icon" hands on what the name means further out.
    if (parameter == scope->draft.parameters.end() || parameter->second.value == name) continue;
    Json value = parameter->second.value;
    moveToLine(value, name.line());
    return substitute(value, scope, depth);
  }
  if (const Json* value = theme().find(text)) return *value;
  reflect::failAt(nullptr, text + " is neither a parameter nor in " + std::string(themeFile), name.line());
}

const Map<Json>& ShortForm::theme() {
  if (theme_) return *theme_;
  theme_.emplace();  // An entry may name those before it.
  if (!AssetFolder::find(themeFile)) return *theme_;
  try {
    for (const Json file = Json::parse(AssetFolder::read(std::string(themeFile)));
         const auto& [name, value] : file.object()) {
      const bool isColor = value.isText() && value.text().view().starts_with('#');
      Json meant = isColor ? themeColor(value) : substitute(value, nullptr);
      (*theme_)[name] = std::move(meant);
    }
  } catch (const Error& error) { throw FormatError(std::string(themeFile) + ": " + error.what()); }
  return *theme_;
}

}  // namespace engine

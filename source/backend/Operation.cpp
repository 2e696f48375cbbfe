/*
 * Decides whether a request belongs to an operation and fills the operation's records from its
 * path, query and body. Values that don't fit become a Refusal, so the functions behind the
 * operations get records that have been read completely.
 */
#include "backend/Operation.h"

#include "engine/http/Url.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/text/Unicode.h"

namespace backend {

std::optional<Values> Operation::match(const ServerRequest& request) const {
  // The path is split before its parts are unescaped, so an escaped slash stays inside its value.
  // For "/items/{id}", the request "/items/a%20b" gives id = "a b".
  const auto asked = split(request.path, "/"), expected = split(endpoint.path, "/");
  if (asked.size() != expected.size() || request.method != upperCase(reflect::nameOf(endpoint.method))) {
    return std::nullopt;
  }
  Values values;
  for (std::size_t i = 0; i < asked.size(); ++i) {
    if (expected[i].starts_with('{'))
      values[expected[i].substr(1, expected[i].size() - 2)] = unescapeUrl(asked[i]);
    else if (asked[i] != expected[i])
      return std::nullopt;
  }
  return values;
}

Values Operation::queryOf(const ServerRequest& request) {
  Values values;
  for (const auto& [name, value] : queryValues(request.query)) values[name] = value;
  return values;
}

void Operation::read(const Values& values, const reflect::Type& type, void* record) try {
  Values known = noItems;
  // Passes on just the values that the record has members for, so additional query parameters are
  // ignored.
  for (const auto& member : reflect::RecordPlan::of(type).members)
    if (const Json* value = values.find(member.key)) known[member.key] = *value;
  // Path and query values arrive as text, hence the conversion for members such as a page number.
  reflect::read(Json(known), type, record, {.convert = true});
} catch (const FormatError& error) { throw Refusal::ofInput(error.what()); }

void Operation::readBody(std::string_view text, const reflect::Type& type, void* body) try {
  // An empty text leaves the body as it was, and the functions that need one check for that
  // themselves.
  if (!text.empty()) reflect::read(text, type, body, {.strict = true});
} catch (const FormatError& error) { throw Refusal::ofInput(error.what()); }

}  // namespace backend

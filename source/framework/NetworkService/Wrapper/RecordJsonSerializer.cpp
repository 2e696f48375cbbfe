#include "framework/NetworkService/Wrapper/RecordJsonSerializer.h"

#include "engine/reflection/Records.h"
#include "engine/reflection/Values.h"
#include "engine/text/Format.h"

namespace Aldoran::Network::Wrapper {

namespace {

using reflect::Kind;

Text AloneText(const Json& json, const reflect::Writing& writing) {
  switch (json.kind()) {
    case Json::Kind::Text: return json.text();
    case Json::Kind::Double: return formatValue(json.number(), "r", invariantCulture);
    default: return reflect::toJson(json, writing);
  }
}

}  // namespace

template <class Document>
bool RecordJsonSerializer::TryRead(const Document& document, const reflect::Type& type, void* value) const {
  try {
    reflect::read(document, type, value, _rules.reading);
  } catch (const Error&) { return false; }
  return _rules.acceptsNull || !reflect::isAbsent(type, value);
}

std::optional<Text> RecordJsonSerializer::TrySerialize(const reflect::Type& type, const void* value,
                                                       bool prettyPrint) const {
  const reflect::Writing writing{.decimals = _rules.decimals, .indent = prettyPrint ? 4 : 0};
  if (reflect::isAbsent(type, value)) return Text();
  switch (type.kind) {
    case Kind::Optional:
    case Kind::Shared: return TrySerialize(*type.element, reflect::contentOf(type, value), prettyPrint);
    case Kind::Text: return *static_cast<const Text*>(value);
    case Kind::String: return *static_cast<const std::string*>(value);
    case Kind::Float: return formatValue(*static_cast<const float*>(value), "r", invariantCulture);
    case Kind::Double: return formatValue(*static_cast<const double*>(value), "r", invariantCulture);
    case Kind::Json: return AloneText(*static_cast<const Json*>(value), writing);
    default: break;
  }
  try {
    return reflect::write(type, value, writing);
  } catch (const Error&) { return std::nullopt; }
}

bool RecordJsonSerializer::TryDeserialize(std::string_view text, const reflect::Type& type,
                                          void* value) const {
  if (type.kind != Kind::Text) return TryRead(text, type, value);
  static_cast<Text*>(value)->assign(text);
  return true;
}

bool RecordJsonSerializer::TryDeserialize(const Json& json, const reflect::Type& type, void* value) const {
  if (json.isText()) return TryDeserialize(json.text().view(), type, value);
  if (type.kind != Kind::Text || json.isNull()) return TryRead(json, type, value);
  *static_cast<Text*>(value) = json.toText();
  return true;
}

}  // namespace Aldoran::Network::Wrapper

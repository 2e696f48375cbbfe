#include "framework/NetworkService/RequestConverter.h"

#include "engine/http/Url.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/reflection/Values.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"
#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Network {
namespace {

using Part = EndpointValues::Part;

// True for a number or flag that is neither Required nor optional, because nobody could tell whether it has
// to be sent.
bool IsAmbiguous(const reflect::Type& type) { return type.kind <= reflect::Kind::Enumeration; }

// Calls each(name, text) for the values that are set. Returns false when the request can't be sent.
template <class Each>
bool ForValues(const Part& values, const IJSONSerializer& serializer, const Each& each) {
  if (!values.type) return true;
  for (const auto& member : reflect::RecordPlan::of(*values.type).members) {
    const void* value = member.of(values.value);
    if (IsAmbiguous(*member.type)) return false;
    if (reflect::isAbsent(*member.type, value)) {
      if (member.type->required) return false;
      continue;
    }
    const auto text = serializer.TrySerialize(*member.type, value);
    if (!text || !each(member.key, *text)) return false;
  }
  return true;
}

std::optional<std::string> ConvertUrl(const RequestDefinition& definition, const INetworkConfig& config,
                                      const IJSONSerializer& serializer) {
  if (!config.GetEndPoint()) return std::nullopt;
  const EndpointValues values = definition.GetValues();

  std::string path(definition.endpoint.path);
  const bool hasPath = ForValues(values.path, serializer, [&](const std::string& name, const Text& text) {
    path = replaceAll(path, "{" + name + "}", escapeUrl(text));
    return text != "." && text != "..";  // would survive the escaping and name another endpoint
  });
  std::string query;
  const bool hasQuery = ForValues(values.query, serializer, [&](const std::string& name, const Text& text) {
    query += (query.empty() ? "?" : "&") + escapeUrl(name) + "=" + escapeUrl(text);
    return true;
  });
  if (!hasPath || !hasQuery) return std::nullopt;
  return config.GetEndPoint() + path + query;
}

std::optional<Text> ConvertBody(const RequestDefinition& definition, const IJSONSerializer& serializer) {
  if (definition.bodyText) return definition.bodyText;
  const Part body = definition.GetValues().body;
  if (!body.type || IsAmbiguous(*body.type)) return "";
  if (body.type->required && reflect::isAbsent(*body.type, body.value)) return std::nullopt;
  return serializer.TrySerialize(*body.type, body.value);
}

Headers ConvertHeaders(const RequestDefinition& definition, INetworkConfig& config,
                       const Headers& sessionHeaders) {
  Headers headers;
  for (const Headers& source : {config.GetHeaders(), sessionHeaders, definition.headers})
    for (const auto& [name, value] : source) headers.set(name, value);
  const bool hasBody = definition.bodyText || definition.GetValues().body.type;
  if (hasBody && !headers.find("Content-Type"))
    headers.set("Content-Type", "application/json; charset=utf-8");
  return headers;
}

// Decodes the text of an answer with the character set in its "Content-Type": "application/json; charset=…".
std::string DecodeText(std::string_view data, std::span<const std::string_view> contentType) {
  constexpr std::string_view key = "charset=";
  const std::string_view parameter = contentType.size() > 1 ? trim(contentType[1]) : "";
  auto text = parameter.starts_with(key) ? toUtf8(data, trim(parameter.substr(key.size()))) : std::nullopt;
  return text ? std::move(*text) : mendedUtf8(data);
}

}  // namespace

std::optional<RawRequest> RequestConverter::ConvertRequest(const RequestDefinition& definition,
                                                           INetworkConfig& config,
                                                           const Headers& sessionHeaders,
                                                           const IJSONSerializer& serializer) const {
  auto url = ConvertUrl(definition, config, serializer);
  auto body = ConvertBody(definition, serializer);
  if (!url || !body) return std::nullopt;
  return RawRequest{.method = upperCase(reflect::nameOf(definition.endpoint.method)),
                    .url = std::move(*url),
                    .headers = ConvertHeaders(definition, config, sessionHeaders),
                    .data = std::move(*body)};
}

void RequestConverter::ConvertResponse(const IRequestOperation& operation, RequestDefinition& definition,
                                       const IJSONSerializer& serializer) const {
  const std::string_view data = operation.GetResponseData();
  const bool isError = operation.HasError();
  if (!operation.IsDone() || data.empty() || (isError && operation.GetErrorType() != ErrorType::Http)) return;

  const std::string* header = operation.GetResponseHeaders().find("Content-Type");
  const auto contentType = split(header ? std::string_view(*header) : "", ";");
  if (equalsIgnoringCase(contentType[0], "application/octet-stream"))
    return definition.response.Set(std::string(data));
  ConvertJSONResponse(DecodeText(data, contentType), isError, definition.response, serializer);
}

void RequestConverter::ConvertJSONResponse(std::string_view text, bool isError, RequestResponse& response,
                                           const IJSONSerializer& serializer) const {
  isError ? response.DecodeFailure(text, serializer) : response.Decode(text, serializer);
}

}  // namespace Aldoran::Network

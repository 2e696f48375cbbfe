#include "framework/Vantor/Content/VantorContentPatcher.h"

#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Content {
namespace {

std::string_view GetContentType(std::string_view path) {
  const auto parts = split(path, "/");
  const auto first = std::ranges::find_if(parts, [](std::string_view part) { return !part.empty(); });
  return first == parts.end() ? "" : *first;
}

// Returns nullopt when the records can't be identified by a path.
std::optional<Map<Json>> GetRecordsById(List<Json>& list) {
  Map<Json> records = noItems;
  for (Json& record : list) {
    const Json& id = record["id"];
    const std::string key = id.isText() ? id.text() : Text(id.isNull() ? "" : id.toText());
    if (key.empty() || records.contains(key)) return std::nullopt;
    records[key] = std::move(record);
  }
  return records;
}

List<Json> GetRecords(Map<Json>& recordsById) {
  List<Json> records = noItems;
  records.reserve(recordsById.size());
  for (auto& [id, record] : recordsById) records.push_back(std::move(record));
  return records;
}

}  // namespace

VantorContentPatcher::VantorContentPatcher(List<Text> contentTypes,
                                           const API::Models::SegmentationContentModifiersResponse& answer)
    : _allContentModifiers(answer.contentModifiers), _relevantContentTypes(std::move(contentTypes)) {
  for (const auto& [campaignId, segmentId, actionId, modifier] : answer.contentModifiers) {
    if (!modifier || !modifier->authorizedToUseContentModifier) continue;
    for (const auto& [path, op, value, from] : modifier->patch)
      if (const auto contentType = GetContentType(path); IsRelevant(contentType))
        _changesByContentType[std::string(contentType)].push_back(
            {modifier->contentModifierId, {op, path, from, value}});
  }
}

bool VantorContentPatcher::IsRelevant(std::string_view contentType) const {
  return std::ranges::any_of(_relevantContentTypes,
                             [&](const Text& each) { return equalsIgnoringCase(each, contentType); });
}

List<Text> VantorContentPatcher::Patch(std::string_view contentType, std::string& document) {
  const auto changes = _changesByContentType.find(contentType);
  if (document.empty() || changes == _changesByContentType.end()) return {};

  Json root = Json::parse(document);
  Json* result = root.isObject() ? root.object().find("result") : nullptr;
  Json& content = result ? *result : root;
  const bool isList = content.isList();
  if (isList) {
    auto records = GetRecordsById(content.list());
    if (!records) return {};
    content = std::move(*records);
  } else if (!content.isObject()) {
    throw FormatError("Unexpected hierarchy in " + std::string(contentType) + " wrapper.");
  }

  Map<Json> documents;
  documents[contentType] = std::move(content);
  Json patched = std::move(documents);
  List<Text> newModifiers;
  for (const auto& [modifierId, operation] : changes->second) {
    if (const auto failure = applyPatch(patched, operation))
      logWarning("The content modifier " + modifierId + " leaves something out: " + *failure);
    if (std::ranges::find(_modifiersInUse, modifierId) != _modifiersInUse.end()) continue;
    _modifiersInUse.push_back(modifierId);
    newModifiers.push_back(modifierId);
  }
  content = std::move(patched.object()[contentType]);
  if (isList && content.isObject()) content = GetRecords(content.object());
  document = root.toText();
  return newModifiers;
}

}  // namespace Aldoran::Vantor::Content

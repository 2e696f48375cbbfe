#pragma once
#include "engine/reflection/Patch.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace Aldoran::Vantor::Content {

// Changes the content documents for one player, according to the backend's content modifiers. A modifier is a
// JSON Patch. Its paths begin with the document's name; in a list of records the record's id follows:
// "/gameContent/News/0", "/currency/gems/maxLimit". A change that isn't possible is skipped.
class VantorContentPatcher {
 public:
  struct Change {
    Text modifierId;
    PatchOperation operation;
  };
  using Patches = std::map<std::string, std::vector<Change>, std::less<>>;
  using Modifiers = List<API::Models::ActionResultGetContentModifiers>;

  // Operations for other content types are dropped.
  VantorContentPatcher(List<Text> contentTypes,
                       const API::Models::SegmentationContentModifiersResponse& answer);

  // Returns the ids of the modifiers that this call has applied for the first time. An empty document stays
  // empty. Throws FormatError when the document is no JSON, or neither an object nor a list.
  List<Text> Patch(std::string_view contentType, std::string& document);

  const List<Text>& GetModifiersInUse() const { return _modifiersInUse; }
  const Modifiers& GetAllContentModifiers() const { return _allContentModifiers; }
  const List<Text>& GetRelevantContentTypes() const { return _relevantContentTypes; }
  const Patches& GetPatchesByContentType() const { return _changesByContentType; }

 private:
  bool IsRelevant(std::string_view contentType) const;

  Modifiers _allContentModifiers;
  List<Text> _relevantContentTypes;
  Patches _changesByContentType;
  List<Text> _modifiersInUse = noItems;
};

}  // namespace Aldoran::Vantor::Content

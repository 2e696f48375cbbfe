#pragma once
#include "engine/reflection/Patch.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace Aldoran::Vantor::Content {

// Changes the content documents for one player, as the backend's content modifiers say. A modifier is a JSON
// Patch whose paths begin with the document, and in a list of records go on with the record's id:
// "/gameContent/News/0", "/currency/gems/maxLimit". What can't be changed stays as it is; the rest goes on.
class VantorContentPatcher {
 public:
  struct Change {
    Text modifierId;
    PatchOperation operation;
  };
  using Patches = std::map<std::string, std::vector<Change>, std::less<>>;
  using Modifiers = List<API::Models::ActionResultGetContentModifiers>;

  // Operations that address none of the content types are dropped.
  VantorContentPatcher(List<Text> contentTypes,
                       const API::Models::SegmentationContentModifiersResponse& answer);

  // Returns the ids of the modifiers that come into use by this. An empty document stays as it is. One
  // that is no JSON, or neither an object nor a list, throws FormatError.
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

#pragma once
#include "framework/Vantor/Content/Version.h"

namespace Aldoran::Vantor::Core {
class VantorCore;
}

namespace Aldoran::Vantor::Content {

// Where the backend tells which changes to the content a player gets.
enum class SegmentationRouteType {
  Undefined,  // Nobody knows.
  Vantor,     // The backend's own segments.
  DDNA,       // The game's part of the backend.
};

// The game's say in which content it uses.
class IContentUpdateController {
 public:
  virtual ~IContentUpdateController() = default;

  // What the ids of all versions begin with. The backend then says which one is the latest; without it
  // SelectLatestContentVersion() chooses among all that there are.
  virtual Text GetBaseContentVersion() const = 0;
  virtual std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                            const Map<Version>& available) const = 0;

  // None: those that begin with the base version are.
  virtual std::optional<bool> IsContentVersionValid(const Version& version) const = 0;

  // The documents to keep on the device. None: those that the backend's clients need.
  virtual List<Text> GetRequiredContentTypes() const = 0;

  // Throws FormatError when the text is not a document of this type that the game can use. It is asked before a
  // download is stored, and once in a session for each stored document. The text is known to be JSON.
  virtual void CheckDocument(std::string_view /*contentType*/, std::string_view /*text*/) const {}

  virtual Task<SegmentationRouteType> FetchSegmentationRouteAsync(std::shared_ptr<Core::VantorCore> core) = 0;
};

}  // namespace Aldoran::Vantor::Content

#pragma once
#include "framework/Vantor/Content/Version.h"

namespace Aldoran::Vantor::Core {
class VantorCore;
}

namespace Aldoran::Vantor::Content {

// The service that decides which changes to the content a player gets.
enum class SegmentationRouteType {
  Undefined,  // Not known yet.
  Vantor,     // The backend's own segments.
  DDNA,       // The game's part of the backend.
};

// The game's decisions about its content.
class IContentUpdateController {
 public:
  virtual ~IContentUpdateController() = default;

  // The beginning of all version ids for this game. With it, the backend says which version is the latest.
  // Without it, SelectLatestContentVersion() chooses among all versions.
  virtual Text GetBaseContentVersion() const = 0;
  virtual std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                            const Map<Version>& available) const = 0;

  // Returns nullopt to accept the versions whose id begins with the base version.
  virtual std::optional<bool> IsContentVersionValid(const Version& version) const = 0;

  // Returns the documents to keep on the device; absent for those that the backend's clients need.
  virtual List<Text> GetRequiredContentTypes() const = 0;

  // Throws FormatError when the text is not a document of this type that the game can use. Called before a
  // download is stored, and once in a session for each stored document. The text is valid JSON.
  virtual void CheckDocument(std::string_view /*contentType*/, std::string_view /*text*/) const {}

  virtual Task<SegmentationRouteType> FetchSegmentationRouteAsync(std::shared_ptr<Core::VantorCore> core) = 0;
};

}  // namespace Aldoran::Vantor::Content

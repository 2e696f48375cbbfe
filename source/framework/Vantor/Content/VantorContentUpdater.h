#pragma once
#include <set>

#include "framework/Vantor/Content/ContentFolder.h"
#include "framework/Vantor/Content/ContentUpdate.h"
#include "framework/Vantor/Content/IContentUpdateController.h"
#include "framework/Vantor/Content/VantorContentPatcher.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Aldoran::Vantor::Content {

// The part of VantorContent that uses the network: it finds newer content documents, and downloads them into
// the folder. Expected failures are results, not exceptions.
class VantorContentUpdater final : public Service {
 public:
  VantorContentUpdater(std::shared_ptr<Core::VantorCore> core,
                       std::shared_ptr<Network::NetworkService> networkService,
                       std::shared_ptr<IContentUpdateController> controller, ContentFolder folder);
  void Dispose();  // Aborts all requests.

  struct UpdateCheck {
    UpdateCheckResult result;
    AvailableUpdate available;
  };
  Task<UpdateCheck> CheckForUpdate(std::optional<Version> current, bool useContentPatches);
  Task<UpdateResult> Download(AvailableUpdate update, bool useContentPatches);
  // Downloads only documents that are missing or damaged.
  Task<UpdateResult> DownloadDocuments(Version version);
  void Forget();  // Makes the next update check the stored documents and fetch the patches again.

  // Asks the backend for the player's changes. Returns the finished request, or null when it isn't known
  // which service to ask.
  Task<std::shared_ptr<Network::Request>> SendModifierTrigger();
  static const API::Models::SegmentationContentModifiersResponse* GetModifiers(Network::Request& trigger);

  Text GetBaseVersion() const { return _controller->GetBaseContentVersion(); }
  bool IsValid(const std::optional<Version>& version) const;  // Whether the version is one for this game.

  // Null until the backend has answered which changes the player gets.
  const std::shared_ptr<VantorContentPatcher>& GetPatcher() const { return _patcher; }

 private:
  struct Offer {
    std::optional<UpdateCheckResult> error;
    std::optional<Version> version;
  };
  Task<Offer> FetchLatestVersion(Text baseVersion);
  Task<Offer> ChooseVersion(std::optional<Version> current);
  Task<std::optional<UpdateCheckResult>> SendVersionRequest(std::shared_ptr<Network::Request> request);

  Task<UpdateResult> FetchPatches();
  Task<UpdateResult> DownloadDocument(Text contentType, Version version);
  UpdateResult Store(const Text& contentType, const Version& version, std::string_view document);

  List<Text> GetNeededContentTypes(const Version& version);
  bool IsStoredAndUsable(const Text& contentType, const Version& version);
  bool IsUsable(const Text& contentType, std::string_view document) const;

  std::shared_ptr<Core::VantorCore> _core;
  std::shared_ptr<Network::NetworkService> _networkService;
  std::shared_ptr<Network::NetworkSession> _session;
  std::shared_ptr<IContentUpdateController> _controller;
  ContentFolder _folder;
  std::shared_ptr<VantorContentPatcher> _patcher;
  Ref<Network::Request> _versionRequest;
  // Pairs of a content type and a version id.
  std::set<std::pair<std::string, std::string>> _checkedDocuments;
};

}  // namespace Aldoran::Vantor::Content

#pragma once
#include <set>

#include "framework/Vantor/Content/VantorContentUpdater.h"

namespace Aldoran::Vantor::Content {

// The backend's content documents: "gameContent", "catalog", "currency" and so on. They lie on the device as
// JSON, all of one version. The next version takes its place as a whole, once all of its documents have come.
//
//   co_await content->Update();
//   if (const auto* consents = content->TryGetContent<List<Models::ConsentDefinition>>("consent")) …
//
// The backend may change documents for a player: these are patches, which it gives after the login. A
// document that has been read stays as it is until the next version. Every request to the backend tells the
// version and the patches in use.
//
// Containers give a complete one. How an update went is a result, never an error.
class VantorContent final : public Service, public IDisposable {
 public:
  using OptionalVersion = std::optional<Version>;

  void Initialize(std::shared_ptr<Core::VantorCore> core,
                  std::shared_ptr<Network::NetworkService> networkService,
                  std::shared_ptr<IContentUpdateController> controller);
  void Dispose() override;

  // Asks for newer documents; the second one also installs them. One thing goes on at a time: whoever comes
  // meanwhile waits, and gets the result of what was running if it is the same.
  Task<UpdateCheckResult> CheckForUpdate(bool useContentPatches = true);
  Task<UpdateResult> Update(UpdateOptions options = {});

  // For documents that have turned out to be of no use: the next update downloads all of them again.
  void DiscardDocuments();

  // The ids of the patches that the backend would give the player now; none when it doesn't say. Nothing changes
  // by asking.
  Task<std::optional<std::set<Text>>> FetchAuthorizedModifiers();

  ContentState GetState() const { return _state; }
  const AvailableUpdate& GetAvailableUpdate() const { return _availableUpdate; }
  const OptionalVersion& GetCurrentVersion() const { return _currentVersion; }
  bool IsCurrentVersionValid() const { return _isCurrentVersionValid; }  // else no document can be read
  List<Text> GetModifiersInUse() const;                                  // the ids of the patches

  // Each tells the old one and the new one.
  Event<ContentState, ContentState> OnStateChanged;
  Event<const AvailableUpdate&, const AvailableUpdate&> OnUpdateAvailableChanged;
  Event<UpdateType, const OptionalVersion&, const OptionalVersion&> OnUpdated;

  // What a document says, as a T, or none. Don't keep the pointer: the next version replaces it. One that
  // isn't made for its patches throws FormatError.
  template <class T>
  const T* TryGetContent(std::string_view contentType) {
    const void* document = TryGetContent(contentType, reflect::typeOf<Shared<ContentWrapper<T>>>());
    return document ? static_cast<const ContentWrapper<T>*>(document)->result.get() : nullptr;
  }
  std::optional<std::string> TryGetText(std::string_view contentType);  // read anew each time

  // The documents to download where the game's controller doesn't say which ones it needs.
  static void AddDefaultRequiredContent(const Text& contentType);

  // What requests tell until the current version changes: another version, or none.
  static void SetContentVersionHeader(Core::VantorCore& core, const OptionalVersion& version);

 private:
  template <class T>
  struct ContentWrapper {
    Shared<T> result;
  };
  const void* TryGetContent(std::string_view contentType, const reflect::Type& sharedType);
  void ChangeState(ContentState state);
  ContentState GetIdleState() const;
  UpdateResult Install(const OptionalVersion& version);
  void SetCurrentVersion(OptionalVersion version);

  std::shared_ptr<Core::VantorCore> _core;
  std::optional<ContentFolder> _folder;
  std::shared_ptr<VantorContentUpdater> _updater;

  ContentState _state = ContentState::Unknown;
  AvailableUpdate _availableUpdate;
  UpdateCheckResult _lastCheckResult = UpdateCheckResult::Aborted;
  UpdateResult _lastUpdateResult = UpdateResult::Aborted;
  OptionalVersion _currentVersion;
  bool _isCurrentVersionValid = false;

  // Of the current version's documents, as far as they were read. The patches of the first reading count for
  // the later ones, too. A document that can't be read as a type has no content.
  std::map<std::string, std::shared_ptr<VantorContentPatcher>> _patchers;
  std::map<std::pair<std::string, const reflect::Type*>, RawShared> _contents;
};

}  // namespace Aldoran::Vantor::Content

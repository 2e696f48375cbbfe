#pragma once
#include <set>

#include "framework/Vantor/API/ContentType.h"
#include "framework/Vantor/Content/VantorContentUpdater.h"

namespace Aldoran::Vantor::Content {

// The backend's content documents: "gameContent", "catalog", "currency" and so on. They are stored on the
// device as JSON, all in the same version. A new version replaces them as a whole, when all its documents
// have been downloaded and the game has accepted them.
//
//   co_await content->Update();
//   if (const auto* consents = content->TryGetContent<List<Models::ConsentDefinition>>("consent")) …
//
// The backend may change documents for a player. These patches are available after the login. A document that
// has been read stays the same until the next version. Every request to the backend names the version and the
// patches in use.
//
// Containers provide one that is ready to use. An update that fails returns a result and throws nothing.
class VantorContent final : public Service, public IDisposable {
 public:
  using OptionalVersion = std::optional<Version>;

  void Initialize(std::shared_ptr<Core::VantorCore> core,
                  std::shared_ptr<Network::NetworkService> networkService,
                  std::shared_ptr<IContentUpdateController> controller);
  void Dispose() override;

  // These check for newer documents; the second one also installs them. Only one runs at a time: a call
  // during another one waits, and returns that one's result if it is the same operation.
  Task<UpdateCheckResult> CheckForUpdate(bool useContentPatches = true);
  Task<UpdateResult> Update(UpdateOptions options = {});

  // Call it when the content has turned out to be unusable. The next update checks each stored document,
  // downloads the damaged ones again, and fetches the patches again.
  void ForgetWhatWasRead();

  // Returns the ids of the patches that the backend would give the player now, or nullopt when it doesn't
  // answer. Changes nothing.
  Task<std::optional<std::set<Text>>> FetchAuthorizedModifiers();

  ContentState GetState() const { return _state; }
  bool IsDisposed() const { return _state >= ContentState::Disposing; }
  const AvailableUpdate& GetAvailableUpdate() const { return _availableUpdate; }
  const OptionalVersion& GetCurrentVersion() const { return _currentVersion; }
  bool IsCurrentVersionValid() const {
    return _isCurrentVersionValid;
  }  // While false, no document can be read.
  List<Text> GetModifiersInUse() const;  // The ids of the patches.

  // Before Initialize(), the base version is the application's, and there is neither a folder nor a core.
  Text GetBaseVersion() const;
  const List<Text>& GetRequiredContentTypes() const;
  std::string GetPersistentDataPath() const { return _folder ? _folder->GetPath() : ""; }
  const std::shared_ptr<Core::VantorCore>& GetVantorCore() const { return _core; }

  // Each passes the old and the new value.
  Event<ContentState, ContentState> OnStateChanged;
  Event<const AvailableUpdate&, const AvailableUpdate&> OnUpdateAvailableChanged;
  Event<UpdateType, const OptionalVersion&, const OptionalVersion&> OnUpdated;

  // Returns a required document as a T, or null. Don't keep the pointer, because the next version replaces
  // the document. Throws FormatError when the patches don't fit the document.
  template <class T>
  const T* TryGetContent(std::string_view contentType) {
    const void* document = TryGetContent(contentType, reflect::typeOf<Shared<ContentWrapper<T>>>());
    return document ? static_cast<const ContentWrapper<T>*>(document)->result.get() : nullptr;
  }
  // Reads the document anew at each call.
  std::optional<std::string> TryGetText(std::string_view contentType);

  // These do the same for each of the backend's documents.
  // clang-format off
  template <class T> const T* TryGetGameContent() { return TryGetContent<T>(Type::Game); }
  template <class T> const List<T>* TryGetCatalog() { return TryGetList<T>(Type::Catalog); }
  template <class T> const List<T>* TryGetCurrencies() { return TryGetList<T>(Type::Currencies); }
  template <class T> const List<T>* TryGetLootTables() { return TryGetList<T>(Type::LootTables); }
  template <class T> const List<T>* TryGetAchievements() { return TryGetList<T>(Type::Achievements); }
  template <class T> const List<T>* TryGetLeaderboards() { return TryGetList<T>(Type::Leaderboards); }
  template <class T> const List<T>* TryGetHappyHours() { return TryGetList<T>(Type::HappyHours); }
  template <class T> const List<T>* TryGetEvents() { return TryGetList<T>(Type::Events); }
  template <class T> const List<T>* TryGetSubscriptions() { return TryGetList<T>(Type::Subscriptions); }
  template <class T> const List<T>* TryGetScenarios() { return TryGetList<T>(Type::Scenarios); }
  template <class T> const List<T>* TryGetRetentionRewardCalendars() {
    return TryGetList<T>(Type::RetentionRewardCalendars);
  }
  template <class T> const List<T>* TryGetConsents() { return TryGetList<T>(Type::Consents); }
  template <class T> const List<T>* TryGetActions() { return TryGetList<T>(Type::Actions); }
  template <class T> const List<T>* TryGetActionQueues() { return TryGetList<T>(Type::ActionQueues); }
  template <class T> const List<T>* TryGetDailyObjectiveDefinitions() {
    return TryGetList<T>(Type::DailyObjectiveDefinitions);
  }
  template <class T> const T* TryGetReferralContent() { return TryGetFirst<T>(Type::Referral); }
  template <class T> const T* TryGetDailyObjectiveConfiguration() {
    return TryGetFirst<T>(Type::DailyObjectiveConfiguration);
  }
  // clang-format on

  // Adds a document that is downloaded when the game's controller doesn't list the documents that it needs.
  static void AddDefaultRequiredContent(const Text& contentType);

  // Sets the version that requests name until the current version changes. It may be another version, or
  // none.
  static void SetContentVersionHeader(Core::VantorCore& core, const OptionalVersion& version);

 private:
  using Type = API::ContentType;

  template <class T>
  const List<T>* TryGetList(std::string_view contentType) {
    return TryGetContent<List<T>>(contentType);
  }
  template <class T>
  const T* TryGetFirst(std::string_view contentType) {
    const List<T>* records = TryGetList<T>(contentType);
    return records && !records->empty() ? &records->front() : nullptr;
  }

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

  // The patchers of the current version's documents that have been read. Later readings use the patches of
  // the first one. A document that can't be read as a type has no content.
  std::map<std::string, std::shared_ptr<VantorContentPatcher>> _patchers;
  std::map<std::pair<std::string, const reflect::Type*>, RawShared> _contents;
};

}  // namespace Aldoran::Vantor::Content

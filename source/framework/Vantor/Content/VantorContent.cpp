/*
 * Runs the life of the content documents as a state machine and hands out their parsed form.
 * Update() checks for a newer version, lets the updater download it, and then Install() switches
 * to it in one step. Calls that overlap wait frame by frame on _state, and after a wait they look
 * at IsDisposed() before they touch anything. Readers go through TryGetContent(), whose cache
 * lasts until SetCurrentVersion() clears it.
 */
#include "framework/Vantor/Content/VantorContent.h"

#include "engine/device/Device.h"
#include "engine/text/Unicode.h"
#include "framework/NetworkService/IJSONSerializer.h"

namespace Aldoran::Vantor::Content {
namespace {

constexpr const char* versionHeader = "X-VANTOR-CONTENT-VERSION";
constexpr const char* modifiersHeader = "X-VANTOR-CONTENT-MODIFIER-IDS";

// Shared by all instances. Initialize() copies the list into the folder, so a later addition
// doesn't reach a content that is already initialized.
List<Text> defaultRequiredContent{"gameContent"};

void AddToModifiersHeader(Headers& headers, const List<Text>& modifiers) {
  if (modifiers.empty()) return;
  const std::string* others = headers.find(modifiersHeader);
  // Appends to what earlier documents have added: "a;b" and the new ids c and d give "a;b;c;d".
  headers.set(modifiersHeader, (others ? *others + ';' : "") + join(modifiers, ";"));
}

}  // namespace

void VantorContent::Initialize(std::shared_ptr<Core::VantorCore> core,
                               std::shared_ptr<Network::NetworkService> networkService,
                               std::shared_ptr<IContentUpdateController> controller) {
  // Returns silently when something is missing. The state then stays Unknown, and checks and
  // updates return ErrorNotReady.
  if (_state != ContentState::Unknown || !core || !core->IsValid() || !networkService || !controller) return;
  List<Text> contentTypes = controller->GetRequiredContentTypes();
  if (!contentTypes.present()) contentTypes = defaultRequiredContent;
  _core = std::move(core);
  _folder.emplace(_core->GetPersistentDataPath() + "/Content", std::move(contentTypes));
  _updater = std::make_shared<VantorContentUpdater>(_core, std::move(networkService), std::move(controller),
                                                    *_folder);
  // Needs _core and _updater, so it comes after both are set.
  SetCurrentVersion(_folder->ReadCurrentVersion());
  _state = ContentState::NeedsUpdateCheck;
}

void VantorContent::Dispose() {
  if (IsDisposed()) return;
  // IsDisposed() is true from here on, so a check or update that resumes later ends with Aborted
  // and raises no more events.
  _state = ContentState::Disposing;
  if (_updater) {
    _updater->Dispose();
    SetCurrentVersion(std::nullopt);
  }
  _state = ContentState::Disposed;
}

void VantorContent::AddDefaultRequiredContent(const Text& contentType) {
  if (std::ranges::find(defaultRequiredContent, contentType) == defaultRequiredContent.end())
    defaultRequiredContent.push_back(contentType);
}

Task<UpdateCheckResult> VantorContent::CheckForUpdate(bool useContentPatches) {
  using enum UpdateCheckResult;
  if (_state == ContentState::Unknown) co_return ErrorNotReady;
  while (_state == ContentState::Updating) co_await nextFrame();
  // Joins the running check and shares its result. The useContentPatches of this call has no
  // effect then.
  if (_state == ContentState::CheckingForUpdate) {
    while (_state == ContentState::CheckingForUpdate) co_await nextFrame();
    co_return IsDisposed() ? Aborted : _lastCheckResult;
  }
  if (IsDisposed()) co_return Aborted;

  const ContentState stateBefore = _state;
  const AvailableUpdate updateBefore = _availableUpdate;
  ChangeState(ContentState::CheckingForUpdate);
  UpdateCheckResult result = ErrorUnknown;
  try {
    const auto check = co_await _updater->CheckForUpdate(_currentVersion, useContentPatches);
    result = check.result;
    _availableUpdate = check.available;
  } catch (const std::exception&) {
    logError(std::current_exception(), "the check for newer content failed");
  }
  if (IsDisposed()) co_return Aborted;
  _lastCheckResult = result;
  // The results up to UpdateAvailable count as a completed check. After an error the earlier state
  // returns: a first check that ends with ErrorServiceUnreachable leaves NeedsUpdateCheck, so it
  // doesn't look as if the content had been checked.
  ChangeState(result <= UpdateAvailable ? GetIdleState() : stateBefore);
  if (_availableUpdate != updateBefore) OnUpdateAvailableChanged.callAll(updateBefore, _availableUpdate);
  co_return result;
}

Task<UpdateResult> VantorContent::Update(UpdateOptions options) {
  using enum UpdateResult;
  if (_state == ContentState::Unknown || IsDisposed()) co_return ErrorNotReady;
  // The result isn't used, because _availableUpdate decides below. When the check throws, an
  // update found earlier is still installed.
  if (options.checkForUpdate) co_await CheckForUpdate(options.useContentPatches);
  while (_state == ContentState::CheckingForUpdate) co_await nextFrame();
  // Two overlapping calls can both get here after the same check. The first one sets Updating
  // before it suspends, and the other one waits for its result.
  if (_state == ContentState::Updating) {
    while (_state == ContentState::Updating) co_await nextFrame();
    co_return IsDisposed() ? Aborted : _lastUpdateResult;
  }
  if (IsDisposed()) co_return Aborted;
  if (_availableUpdate.type == UpdateType::Unknown) co_return ErrorNotReady;
  if (_availableUpdate.type == UpdateType::None) co_return NoUpdateAvailable;

  // Copies, because Install() resets _availableUpdate and may replace _currentVersion, and the
  // events below need the old values.
  const AvailableUpdate update = _availableUpdate;
  const OptionalVersion versionBefore = _currentVersion;
  ChangeState(ContentState::Updating);
  UpdateResult result = ErrorUnknown;
  try {
    const UpdateResult download = co_await _updater->Download(update, options.useContentPatches);
    result = download == Updated && _state == ContentState::Updating ? Install(update.version) : download;
    // The game goes on with the version that it has, and that one may need mending.
    if (result != Updated && _state == ContentState::Updating && _isCurrentVersionValid &&
        update.version != _currentVersion)
      co_await _updater->DownloadDocuments(*_currentVersion);
  } catch (const std::exception&) { logError(std::current_exception(), "the new content could not be had"); }
  if (IsDisposed()) co_return Aborted;
  _lastUpdateResult = result;
  ChangeState(GetIdleState());
  if (result == Updated) {
    OnUpdateAvailableChanged.callAll(update, _availableUpdate);
    OnUpdated.callAll(update.type, versionBefore, _currentVersion);
  }
  co_return result;
}

void VantorContent::ForgetWhatWasRead() {
  if (!_isCurrentVersionValid) return;
  _updater->Forget();
  // The version stays the same, but this clears the cached documents and asks the updater again
  // whether the version is valid, which is why Forget() comes first.
  SetCurrentVersion(_currentVersion);
}

Task<std::optional<std::set<Text>>> VantorContent::FetchAuthorizedModifiers() {
  if (_state == ContentState::Unknown || IsDisposed()) co_return std::nullopt;
  const auto request = co_await _updater->SendModifierTrigger();
  const auto* answer = request ? VantorContentUpdater::GetModifiers(*request) : nullptr;
  // Nullopt means no usable answer, while an empty set means that the backend answered and
  // authorized no patches.
  if (!answer || !answer->contentModifiers.present()) co_return std::nullopt;
  std::set<Text> ids;
  for (const auto& modifier : answer->contentModifiers)
    if (modifier.result && modifier.result->authorizedToUseContentModifier)
      ids.insert(modifier.result->contentModifierId);
  co_return ids;
}

UpdateResult VantorContent::Install(const OptionalVersion& version) {
  // The file is written before the switch. If that fails, the old version stays current in memory,
  // its documents aren't cleaned away, and the update remains available for another try. When the
  // version is unchanged, documents that were already read stay cached.
  if (version != _currentVersion) {
    try {
      _folder->WriteCurrentVersion(version);
    } catch (const IoError& error) {
      logWarning(error.what());
      return UpdateResult::ErrorFileSystem;
    }
    SetCurrentVersion(version);
  }
  _folder->Clean(version);
  _availableUpdate = {UpdateType::None, std::nullopt};
  return UpdateResult::Updated;
}

void VantorContent::SetCurrentVersion(OptionalVersion version) {
  _currentVersion = std::move(version);
  _isCurrentVersionValid = _updater->IsValid(_currentVersion);
  _patchers.clear();
  _contents.clear();
  SetContentVersionHeader(*_core, _isCurrentVersionValid ? _currentVersion : std::nullopt);
  // The ids belong to documents that were just dropped from the cache. TryGetText() adds them
  // again as documents are read.
  _core->GetConfig()->GetHeaders().remove(modifiersHeader);
}

void VantorContent::SetContentVersionHeader(Core::VantorCore& core, const OptionalVersion& version) {
  if (version)
    core.GetConfig()->GetHeaders().set(versionHeader, version->id);
  else
    core.GetConfig()->GetHeaders().remove(versionHeader);
}

ContentState VantorContent::GetIdleState() const {
  return _isCurrentVersionValid ? ContentState::ValidContent : ContentState::InvalidContent;
}
void VantorContent::ChangeState(ContentState state) {
  const ContentState old = std::exchange(_state, state);
  if (old != state) OnStateChanged.callAll(old, state);
}

Text VantorContent::GetBaseVersion() const {
  return _updater ? _updater->GetBaseVersion() : Text(Device::facts().version);
}

const List<Text>& VantorContent::GetRequiredContentTypes() const {
  return _folder ? _folder->GetContentTypes() : defaultRequiredContent;
}

List<Text> VantorContent::GetModifiersInUse() const {
  const auto patcher = _updater ? _updater->GetPatcher() : nullptr;
  return patcher ? patcher->GetModifiersInUse() : noItems;
}

std::optional<std::string> VantorContent::TryGetText(std::string_view contentType) {
  if (!_isCurrentVersionValid || std::ranges::count(GetRequiredContentTypes(), contentType, &Text::view) == 0)
    return std::nullopt;
  std::string text;
  try {
    text = _folder->Read(contentType, *_currentVersion);
  } catch (const IoError&) { return std::nullopt; }
  // Keeps the patcher of the first reading, even when it is null. A document first read before
  // there are patches stays unpatched until the cache is cleared.
  const auto patcher = _patchers.try_emplace(std::string(contentType), _updater->GetPatcher()).first->second;
  if (patcher) AddToModifiersHeader(_core->GetConfig()->GetHeaders(), patcher->Patch(contentType, text));
  return text;
}

const void* VantorContent::TryGetContent(std::string_view contentType, const reflect::Type& sharedType) {
  const std::pair key(std::string(contentType), &sharedType);
  // A cached null counts as known, so a document that failed to parse isn't parsed again. A
  // document that couldn't be read has no entry and is tried again at the next call.
  if (const auto known = _contents.find(key); known != _contents.end()) return known->second.get();
  const auto document = TryGetText(contentType);
  if (!document) return nullptr;
  const std::string_view text = *document;
  // The entry is filled in place, so a failed parse has to empty it, or later calls would return a
  // partly filled object.
  RawShared& content = _contents[key];
  if (!_core->GetJSONSerializer()->TryDeserialize(text, *sharedType.element, sharedType.emplace(&content)))
    content = {};
  return content.get();
}

}  // namespace Aldoran::Vantor::Content

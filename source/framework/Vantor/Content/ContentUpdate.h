#pragma once
#include "framework/Vantor/Content/Version.h"

// The state of the content documents, and the results of checking for newer ones.
namespace Aldoran::Vantor::Content {

enum class ContentState {
  Unknown,  // Before Initialize().
  NeedsUpdateCheck,
  CheckingForUpdate,
  Updating,
  InvalidContent,
  ValidContent,
  Disposing,
  Disposed,
};

enum class UpdateType {
  Unknown,  // There was no check yet.
  None,
  Patch,    // The player's changes to the current version are different.
  Refresh,  // Documents of the current version are missing on the device.
  Minor,    // The same version was published again.
  Major,
};

struct AvailableUpdate {
  UpdateType type = UpdateType::Unknown;
  std::optional<Version> version;

  friend bool operator==(const AvailableUpdate&, const AvailableUpdate&) = default;
};

struct UpdateOptions {
  bool checkForUpdate = true;  // When false, it installs what the last check has found.
  bool useContentPatches = true;
};

enum class UpdateCheckResult {
  NoUpdateAvailable,
  PatchInfoMissing,  // It isn't known whether there are patches for the player.
  UpdateAvailable,
  ErrorNotReady,
  ErrorServiceFailure,
  ErrorServiceUnreachable,
  ErrorUnknown,
  Aborted,
};

// When an update has several results, the last one in this order is returned.
enum class UpdateResult {
  NoUpdateAvailable,
  Updated,
  ErrorNotReady,
  ErrorUnknown,
  ErrorFileSystem,
  ErrorContentDownload,
  Aborted,
};

}  // namespace Aldoran::Vantor::Content

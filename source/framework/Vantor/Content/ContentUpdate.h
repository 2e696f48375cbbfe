#pragma once
#include "framework/Vantor/Content/Version.h"

// How it stands with the content documents, and what a look for newer ones gives.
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
  Unknown,  // Until the first check.
  None,
  Patch,    // The player's changes to the current version.
  Refresh,  // Documents of the current version that are missing on the device.
  Minor,    // The same version, published anew.
  Major,
};

struct AvailableUpdate {
  UpdateType type = UpdateType::Unknown;
  std::optional<Version> version;

  friend bool operator==(const AvailableUpdate&, const AvailableUpdate&) = default;
};

struct UpdateOptions {
  bool checkForUpdate = true;  // False: install what the last check has found.
  bool useContentPatches = true;
};

enum class UpdateCheckResult {
  NoUpdateAvailable,
  PatchInfoMissing,  // Nobody knows whether there are patches for the player.
  UpdateAvailable,
  ErrorNotReady,
  ErrorServiceFailure,
  ErrorServiceUnreachable,
  ErrorUnknown,
  Aborted,
};

// Of several results the last one in this order counts.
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

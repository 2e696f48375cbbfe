#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

// Small flags, counters and choices that the game stores on the device for one player.
//
//   KeyValueStoreUtils::SetInt(format(Constants::PlayerPrefStrings::kNewsSeenCount, news.id), seen + 1);
//
// The session opens the store when it knows the player, and closes it at its end. Before and after that, all
// functions throw StateError.
namespace Tessarin::KeyValueStoreUtils {

void Initialize(std::string_view id, bool useEncryption);  // The id is the player's, or "AnonymousUser".
void Teardown();

bool Exists(std::string_view key);
void Delete(std::string_view key);

// When the stored text is no number, the default is returned and an error logged. Floats keep 7 digits.
Text GetString(std::string_view key, const Text& defaultValue);
int GetInt(std::string_view key, int defaultValue);
float GetFloat(std::string_view key, float defaultValue);
void SetString(std::string_view key, const Text& value);
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);

// Restores the values from before a reinstall. Returns the platform's error code, or -1 where there is
// nothing to restore from.
Task<int> TryRestore();

}  // namespace Tessarin::KeyValueStoreUtils

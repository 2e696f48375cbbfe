#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

// What the game stores on the device for one player: small flags, counters and choices.
//
//   KeyValueStoreUtils::SetInt(format(Constants::PlayerPrefStrings::kNewsSeenCount, news.id), seen + 1);
//
// The session opens the store once it knows the player, and closes it at its end. At any other time all
// operations throw StateError.
namespace Tessarin::KeyValueStoreUtils {

void Initialize(std::string_view id, bool useEncryption);  // the player's id, or "AnonymousUser"
void Teardown();

bool Exists(std::string_view key);
void Delete(std::string_view key);

// What is stored but is no number gives the default, and an error in the log. Floats keep 7 digits.
Text GetString(std::string_view key, const Text& defaultValue);
int GetInt(std::string_view key, int defaultValue);
float GetFloat(std::string_view key, float defaultValue);
void SetString(std::string_view key, const Text& value);
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);

// Brings back the values from before a reinstall. The answer is the platform's error code; -1 where there is
// nothing to restore from.
Task<int> TryRestore();

}  // namespace Tessarin::KeyValueStoreUtils

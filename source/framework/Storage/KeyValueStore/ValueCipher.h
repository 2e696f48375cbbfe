#pragma once
#include "engine/reflection/Text.h"
#include "framework/Names.h"

namespace Aldoran::Storage::KeyValueStore {

// Encrypts a text for storing: AES over the text and one line feed, written as Base64. The same text always
// gives the same value.
std::string EncryptValue(std::string_view text);
Text DecryptValue(std::string_view value);  // Throws FormatError for any other text.

}  // namespace Aldoran::Storage::KeyValueStore

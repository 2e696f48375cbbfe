/*
 * Encrypts and decrypts stored values with a key from the application id and a vector from the
 * settings.
 */
#include "framework/Storage/KeyValueStore/ValueCipher.h"

#include "engine/crypto/Base64.h"
#include "engine/crypto/Cipher.h"
#include "engine/crypto/Hash.h"
#include "engine/device/Device.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Storage/KeyValueStore/Settings.h"

namespace Aldoran::Storage::KeyValueStore {

namespace {

// Another application id gives another key, and values stored before could no longer be read.
std::string encryptionKey() { return sha256(Device::facts().applicationId); }

std::string initializationVector() {
  return fromBase64(Resolver::GetInstance<ISettingsProvider<Settings>>()->Get()->GetInitializationVector());
}

}  // namespace

std::string EncryptValue(std::string_view text) {
  return toBase64(encryptAes(std::string(text) + '\n', encryptionKey(), initializationVector()));
}

Text DecryptValue(std::string_view value) {
  std::string text = decryptAes(fromBase64(value), encryptionKey(), initializationVector());
  // EncryptValue adds a line feed even to an empty text, so an empty result here stands for an
  // absent one.
  if (text.empty()) return nullptr;
  // Removes just the added line feed: "a\n" is encrypted as "a\n\n" and comes back as "a\n".
  if (text.ends_with('\n')) text.pop_back();
  return text;
}

}  // namespace Aldoran::Storage::KeyValueStore

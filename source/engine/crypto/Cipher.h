#pragma once

namespace engine {

// AES with a 256-bit key in CBC mode, padded by PKCS#7. The key has 32 bytes, the initialisation vector 16;
// other sizes throw ArgumentError.
std::string encryptAes(std::string_view plain, std::string_view key, std::string_view initialisationVector);

// Throws FormatError for data that this key did not encrypt. That can't be told for certain: a wrong key
// passes once in some 256 times and gives rubbish.
std::string decryptAes(std::string_view encrypted, std::string_view key,
                       std::string_view initialisationVector);

}  // namespace engine

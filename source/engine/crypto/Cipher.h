#pragma once

namespace engine {

// AES with a 256-bit key in CBC mode, padded by PKCS#7. The key has 32 bytes, the initialisation vector 16;
// other sizes throw ArgumentError.
std::string encryptAes(std::string_view plain, std::string_view key, std::string_view initialisationVector);

// Throws FormatError for data that was encrypted with another key. That is not certain: about one wrong key
// in 256 passes and gives rubbish.
std::string decryptAes(std::string_view encrypted, std::string_view key,
                       std::string_view initialisationVector);

}  // namespace engine

#pragma once

// The cryptography library takes bytes as unsigned characters.
namespace engine::crypto {

inline unsigned char* raw(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }
inline const unsigned char* raw(std::string_view bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.data());
}

}  // namespace engine::crypto

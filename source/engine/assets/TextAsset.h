#pragma once
#include "engine/assets/Asset.h"

namespace engine {

// The content of a file that is neither JSON nor a picture.
class TextAsset : public Asset {
 public:
  explicit TextAsset(std::string bytes) : bytes_(std::move(bytes)) {}

  const std::string& bytes() const { return bytes_; }
  std::string_view text() const;  // The text without a UTF-8 byte order mark.

 private:
  std::string bytes_;
};

}  // namespace engine

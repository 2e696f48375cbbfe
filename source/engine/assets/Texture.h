#pragma once
#include "engine/assets/Asset.h"
#include "engine/assets/Image.h"

namespace engine {

class Texture : public Asset {
 public:
  Texture() = default;
  Texture(int width, int height);  // Black and transparent.
  explicit Texture(Image image) : image_(std::move(image)) {}

  int width() const { return image_.width; }
  int height() const { return image_.height; }
  const Image& image() const { return image_; }
  // No other picture of this run has the same number, so what was drawn from it can be cached.
  std::uint64_t revision() const { return revision_; }

  // Takes over the picture and its size from the bytes of a PNG or JPEG file. A damaged one changes nothing.
  [[nodiscard]] bool load(std::string_view bytes);

  // Only remembered.
  void compress() { compressed_ = true; }
  bool compressed() const { return compressed_; }

 private:
  static inline std::uint64_t revisions_ = 0;

  Image image_;
  std::uint64_t revision_ = ++revisions_;
  bool compressed_ = false;
};

}  // namespace engine

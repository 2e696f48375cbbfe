#pragma once
#include "engine/assets/Asset.h"
#include "engine/assets/Image.h"

namespace engine {

class Texture : public Asset {
 public:
  Texture() = default;
  Texture(int width, int height);  // The new texture is black and transparent.
  explicit Texture(Image image) : image_(std::move(image)) {}

  int width() const { return image_.width; }
  int height() const { return image_.height; }
  const Image& image() const { return image_; }
  // No other picture of this run has the same number, so drawings made from it can be cached under it.
  std::uint64_t revision() const { return revision_; }

  // Replaces the picture and its size with a PNG or JPEG file. Returns false and changes nothing when the
  // bytes are damaged.
  [[nodiscard]] bool load(std::string_view bytes);

  // The display needs no compressed textures, so this is only remembered.
  void compress() { compressed_ = true; }
  bool compressed() const { return compressed_; }

 private:
  static inline std::uint64_t revisions_ = 0;

  Image image_;
  std::uint64_t revision_ = ++revisions_;
  bool compressed_ = false;
};

}  // namespace engine

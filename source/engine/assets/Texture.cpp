#include "engine/assets/Texture.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Texture, engine::Asset>;

namespace engine {

Texture::Texture(int width, int height) : image_{width, height, {}} {
  image_.pixels.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
}

bool Texture::load(std::string_view bytes) {
  auto image = Image::decode(bytes);
  if (!image) return false;
  image_ = std::move(*image);
  revision_ = ++revisions_;
  return true;
}

}  // namespace engine

#include "engine/assets/Atlas.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"

namespace engine {
namespace {

class AtlasTest : public AssetTest {
 protected:
  AtlasTest() {
    write("resources/Icons.png", Files::read("tests/engine/assets/files/icons.png"));
    write("resources/UI_HD.json",
          R"({"type": "Atlas", "tag": "UI", "texture": "@resources/Icons.png", "sprites": {
      "Gem": {"rectangle": {"x": 2, "width": 2, "height": 2}}, "Key": {"pivot": {"x": 0}}}})");
  }
};

TEST_F(AtlasTest, HandsOutCopiesOfItsSprites) {
  const Ref<Atlas> atlas = ResourceFolder::load<Atlas>("UI_HD");
  EXPECT_EQ(atlas->tag(), "UI");
  EXPECT_EQ(atlas->spriteCount(), 2);
  const auto copies = atlas->copySprites();
  const Ref<Sprite>& gem = copies.front();
  EXPECT_EQ(gem->name(), "Gem(Clone)");
  EXPECT_EQ(gem->rectangle().x, 2);
  EXPECT_EQ(gem->texture()->name(), "Icons");
  gem->destroy();
  gem->destroy();
  EXPECT_TRUE(gem);
  frames();
  EXPECT_FALSE(gem);
  EXPECT_TRUE(copies.back());
}

TEST_F(AtlasTest, ReachesSpritesThatWereLoadedBeforeIt) {
  std::vector<std::string> heard;
  Atlas::Answer answer;
  const Tracked listener;
  Atlas::onRequested.add(&listener, [&](const std::string& tag, const Atlas::Answer& function) {
    heard.push_back(tag);
    answer = function;
  });
  Atlas::onRegistered.add(&listener, [&](Atlas& atlas) { heard.push_back(atlas.name()); });
  write("resources/Gem.json", R"({"type": "Sprite", "atlas": "UI"})");
  write("resources/Lost.json", R"({"type": "Sprite", "atlas": "UI"})");
  const Ref<Sprite> gem = ResourceFolder::load<Sprite>("Gem");
  const Ref<Sprite> lost = ResourceFolder::load<Sprite>("Lost");
  EXPECT_FALSE(gem->texture());
  answer(*ResourceFolder::load<Atlas>("UI_HD"));
  EXPECT_EQ(gem->rectangle().width, 2);
  EXPECT_TRUE(gem->texture());
  EXPECT_FALSE(lost->texture());
  EXPECT_EQ(heard, (std::vector<std::string>{"UI", "UI_HD"}));
}

TEST_F(AtlasTest, PicturesAreTexturesAndSprites) {
  const Ref<Texture> texture = ResourceFolder::load<Texture>("Icons");
  const Ref<Sprite> sprite = ResourceFolder::load<Sprite>("Icons");
  EXPECT_EQ(sprite->texture(), texture);
  EXPECT_EQ(sprite->rectangle().width, 4);
  const auto& pixels = texture->image().pixels;
  const std::vector<std::uint8_t> orange(pixels.begin() + 4, pixels.begin() + 8);
  EXPECT_EQ(orange, (std::vector<std::uint8_t>{255, 128, 0, 255}));
}

TEST_F(AtlasTest, TexturesTakeTheSizeOfPicturesAndRefuseDamagedOnes) {
  Texture& texture = Asset::create<Texture>("news", 2, 2);
  std::string jpeg = Files::read("tests/engine/assets/files/blue.jpg");
  std::string png = Files::read("tests/engine/assets/files/icons.png");
  ASSERT_TRUE(texture.load(jpeg));
  EXPECT_EQ(texture.width(), 8);
  EXPECT_EQ(texture.height(), 16);
  EXPECT_GT(texture.image().pixels[2], 240);
  std::string huge = png;
  huge.replace(16, 8, "\x7f\xff\xff\xff\x7f\xff\xff\xff");  // its width and height
  for (const std::string& damaged :
       {jpeg.substr(0, 400), png.substr(0, 60), huge, std::string("text"), std::string()})
    EXPECT_FALSE(texture.load(damaged));
  EXPECT_EQ(texture.width(), 8);
}

}  // namespace
}  // namespace engine

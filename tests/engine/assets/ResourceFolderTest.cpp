#include "engine/assets/ResourceFolder.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/TextAsset.h"
#include "engine/assets/Texture.h"

namespace engine {
namespace {

class ResourceFolderTest : public AssetTest {};

TEST_F(ResourceFolderTest, LoadsByPathAndTypeUntilTheAssetIsDestroyed) {
  write("resources/en-US(Initial).txt", "\xef\xbb\xbf!#a=b#!");
  const Ref<TextAsset> text = ResourceFolder::load<TextAsset>("en-US(Initial)");
  EXPECT_EQ(text->text(), "!#a=b#!");
  EXPECT_EQ(text->bytes().size(), 10);
  EXPECT_EQ(text->name(), "en-US(Initial)");
  EXPECT_FALSE(ResourceFolder::load<Texture>("en-US(Initial)"));
  EXPECT_FALSE(ResourceFolder::load<TextAsset>("de-DE(Initial)"));
  EXPECT_THROW((void)ResourceFolder::load<TextAsset>("../catalog"), ArgumentError);

  const auto later = ResourceFolder::loadLater<TextAsset>("en-US(Initial)");
  EXPECT_FALSE(later.done());
  frames();
  EXPECT_EQ(later.result(), text);

  write("resources/en-US(Initial).txt", "new");
  text->destroy();
  EXPECT_EQ(ResourceFolder::load<TextAsset>("en-US(Initial)")->text(), "new");
  frames();
  EXPECT_FALSE(text);
}

}  // namespace
}  // namespace engine

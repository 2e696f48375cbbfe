#include "ArtViewer/ArtViewer.h"

#include "engine/assets/AssetSystem.h"
#include "engine/rendering/Lighting.h"
#include "support/LoopTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {

// The real scene, worked by touches.
class ArtViewerTest : public LoopTest {
 protected:
  ArtViewerTest() {
    scene_ = AssetSystem::loadScene("application/artviewer/Scene", LoadMode::Single);
    while (!scene_.done()) frames();
    frames(2);
  }
  static SceneObject& Find(std::string_view name) {
    for (SceneObject* root : Scenes::active().roots()) {
      if (root->name() == name) return *root;
      if (SceneObject* found = root->findChild(name)) return *found;
    }
    throw NotFoundError("there is no \"" + std::string(name) + '"');
  }
  static std::string TextOf(std::string_view button) { return Find(button).findBelow<Label>()->text(); }
  static ArtViewer& Viewer() { return *Find("Viewer").find<ArtViewer>(); }

 private:
  Operation<Ref<Scene>> scene_;
};

TEST_F(ArtViewerTest, ShowsEveryFigure) {
  auto& models = *Find("Models").find<Dropdown>();
  ASSERT_GT(models.options().size(), 20U);
  for (int i = 0; i < std::ssize(models.options()); ++i) {
    tap(models.object());
    const auto options = Find("Models").findAllBelow<Button>();
    tap(options.at(options.size() - models.options().size() + static_cast<std::size_t>(i))->object());
    frames(2);
    EXPECT_EQ(Viewer().GetCurrentModel()->name(), models.options()[i]);
    savePicture("ArtViewer" + models.options()[i]);
  }
}

}  // namespace Tessarin

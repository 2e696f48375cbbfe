/*
 * Shows figures by themselves and checks which clips they play, when they appear and how they are
 * drawn. The fixture writes all assets and starts the asset service, AddFigure builds a figure,
 * and GiveAssetLoader supplies what a preview needs to load its clips. The two steps are separate
 * so that a test can look at a preview that is still waiting. Watch then turns the playing
 * animation into a string of clip names.
 */
#include "Game/Characters/CharacterPreview.h"

#include "Core/AssetLoader/AssetLoaderControllerLinker.h"
#include "Game/Characters/FTUEActor.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/AssetUse.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Instantiate.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {
namespace {

// Figures that stand outside fights.
class CharacterPreviewTest : public AssetTest {
 protected:
  CharacterPreviewTest() {
    write("Skin.json", R"({"type": "Material"})");
    for (const std::string clip : {"Stand", "Wave", "Yawn"})
      write(clip + ".json", R"({"type": "AnimationClip", "length": 0.3})");
    // Wave has no weight, so it can come up only as the clip that is played first, and later
    // breaks have to be Yawn. Equal waiting times take chance out of the timing.
    write("Poses.json", R"({"type": "AnimationPreviewTemplate", "PoseAnimationClip": "Stand",
      "PoseBreakClips": [{"Value": "Yawn", "Weight": 1}, {"Value": "Wave", "Weight": 0, "IsPlayedFirst": true}],
      "MinWaitingTimeForPoseBreak": 0.5, "MaxWaitingTimeForPoseBreak": 0.5})");
    // The states name slots instead of clips. The preview has to fill them with the clips of its
    // template and set the trigger, and a break returns to the pose by itself.
    write("Graph.json",
          R"({"type": "AnimatorGraph", "parameters": [{"name": "PoseBreakTrigger"}], "layers": [{"states": [
      {"name": "Pose", "slot": "Roster-Pose", "loops": true,
       "transitions": [{"to": "Break", "when": [{"parameter": "PoseBreakTrigger"}]}]},
      {"name": "Break", "slot": "Roster-PoseBreak", "transitions": [{"to": "Pose", "atEnd": true}]}]}]})");
    // Nothing awaits the initialisation, so the frames after it give it time to finish before a
    // test begins.
    forget(_addressables->InitializeAsync(&_downloads, &_scenes, {}));
    frames(5);
  }
  // The body runs before the members are destroyed, so the loop is reset while the services that
  // its tasks may use still exist.
  ~CharacterPreviewTest() override { Loop::reset(); }

  template <class T>
  T& AddFigure(const std::string& components) {
    // The asset is kept in a member because the figure has to outlive this call. A second figure
    // would replace it, so a test adds just one.
    write("Figure.json", "{" + components + R"(, "CharacterVisual": {}, "AssetLoaderControllerLinker": {},
      "/Model": {"Animator": {"graph": "@Graph"}, "Renderer": {"materials": ["@Skin"]}}})");
    return instantiate(*_figure.emplace(AssetUse::of("Figure.json")).get<T>());
  }

  void GiveAssetLoader(CharacterPreview& preview) {
    preview.object().find<AssetLoaderControllerLinker>()->Initialize(
        std::make_shared<AssetLoaderController>(_addressables));
  }

  // The names of the clips that it plays, each with a space behind it.
  static std::string Watch(CharacterPreview& preview, int frameCount) {
    // The preview may still be hidden when watching begins, so the search has to include inactive
    // objects.
    const Animator& animator = *preview.object().findBelow<Animator>(Search::All);
    std::string story, last;
    for (int frame = 0; frame < frameCount; ++frame) {
      // A frame lasts 0.1, so a clip of 0.3 takes about three of them.
      frames(1, 0.1);
      const char* slot =
          animator.current(0).nameHash == nameHash("Pose") ? "Roster-Pose" : "Roster-PoseBreak";
      // Looks up the clip that fills the current slot. A name is added only when it differs from
      // the last one, so a looping pose appears once, and a slot that is still empty is passed
      // over.
      for (const auto& [original, clip] : animator.overrides())
        if (original->name() == slot && clip && std::exchange(last, clip->name()) != clip->name())
          story += last + " ";
    }
    return story;
  }

 private:
  // The service gets pointers to these two, so they are declared before it and destroyed after the
  // fixture lets go of it.
  Aldoran::AddressableAssets::TestDownloadController _downloads;
  Aldoran::AddressableAssets::TestSceneController _scenes;
  std::shared_ptr<AddressablesController> _addressables = std::make_shared<AddressablesController>();
  std::optional<AssetUse> _figure;
};

TEST_F(CharacterPreviewTest, HidesUntilItsClipsAreThereAndThenBreaksItsPoseNowAndThen) {
  auto& preview =
      AddFigure<CharacterPreview>(R"("CharacterPreview": {"_animationPreviewTemplate": "@Poses"})");
  preview.SetIsPlayingPoseBreakAnimations(false);
  frames(5);
  EXPECT_FALSE(preview.object().active());

  GiveAssetLoader(preview);
  // Two seconds are four times the waiting time, so a break would have shown if they weren't
  // switched off.
  EXPECT_EQ(Watch(preview, 20), "Stand ");
  EXPECT_TRUE(preview.object().active());
  preview.SetIsPlayingPoseBreakAnimations(true);
  // The first break is due at once, so the story doesn't open with Stand. Wave for 0.3, Stand for
  // 0.5, Yawn for 0.3 and Stand for 0.5 fill the 1.6 seconds.
  EXPECT_EQ(Watch(preview, 16), "Wave Stand Yawn Stand ");
}

TEST_F(CharacterPreviewTest, MayBeDestroyedWhileItsClipsAreLoading) {
  const Ref preview =
      &AddFigure<CharacterPreview>(R"("CharacterPreview": {"_animationPreviewTemplate": "@Poses"})");
  GiveAssetLoader(*preview);
  // The object goes before a single frame has passed, and the frames after it let the loading run
  // on without its preview.
  preview->object().destroy();
  frames(10);
  EXPECT_FALSE(preview);
}

TEST_F(CharacterPreviewTest, WithoutClipsItShowsAtOnce) {
  // With no template there is nothing to wait for, so it appears without an asset loader.
  EXPECT_TRUE(AddFigure<CharacterPreview>(R"("CharacterPreview": {})").object().active());
}

TEST_F(CharacterPreviewTest, ATutorialActorIsDrawnOverTheInterfaceWithoutTakingOthersAlong) {
  const auto& actor = AddFigure<FTUEActor>(R"("FTUEActor": {"_characterVisual": "#:CharacterVisual"})");
  const Renderer& renderer = *actor.object().findBelow<Renderer>();
  // The material has to be taken before the first frame, in which the actor puts a copy into the
  // renderer. The shared one must keep its queue, or other figures with the same skin would be
  // drawn over the interface too.
  const Ref<Material> shared = renderer.materials[0];
  frames();
  EXPECT_EQ(renderer.materials[0]->renderQueue(), 2501);
  EXPECT_NE(shared->renderQueue(), 2501);
}

}  // namespace
}  // namespace Tessarin

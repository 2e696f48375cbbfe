/*
 * Checks how animation clips are chosen, inherited, normalised and loaded. A template lists clips
 * by type, and each clip's selector, stance, phase and weight decide when it may be picked.
 * Templates take missing clips from their bases, and some clip types overwrite settings that make
 * no sense for them. Further tests cover previews, which get their clips through callbacks and may
 * be gone before these are called, and the tables that lead from names to clips.
 */
#include "Data/Animation/AnimationTemplate.h"

#include "Data/Animation/AnimationClipOverrides.h"
#include "Data/Animation/AnimationEventData.h"
#include "Data/Animation/AnimationPreviewTemplate.h"
#include "Data/Templates/TemplateTest.h"
#include "engine/animation/NameHash.h"
#include "engine/assets/AssetUse.h"

namespace Tessarin {
namespace {

class AnimationTemplateTest : public TemplateTest {
 protected:
  // Each clip gets the same selector, so the tests vary just phase, weight and stance.
  static AnimationClipInfo Clip(AnimationClipPhase phase, std::int32_t weight,
                                AnimationClipStance stance = AnimationClipStance::Both) {
    AnimationClipInfo clip;
    clip.Weight = weight;
    clip.Stance = stance;
    clip.Selector = AnimationClipSelector::Ability1;
    clip.Phase = phase;
    return clip;
  }
};

TEST_F(AnimationTemplateTest, TakesFromItsBasesOnlyWhatItLacks) {
  const AssetUse file = AssetUse::of("characters/Mara/Animations.json");
  const AnimationTemplate& mara = *file.get<AnimationTemplate>();
  // Joins the keys of the matching clips. A second match would lengthen the text, so the
  // comparisons also show that there is exactly one.
  const auto clipsOf = [&](AnimationClipType type, AnimationClipSelector selector) {
    std::string keys;
    for (const AnimationClipInfo& clip : mara.TryGetStateClips(type)->All)
      if (clip.Selector == selector) keys += clip.Value.runtimeKey().view();
    return keys;
  };
  // The template's own kick keeps out what the bases have for the same selector. The shot below
  // has the same type but comes from the shared clips, so gaps are filled for each selector and
  // not for a type as a whole.
  EXPECT_EQ(clipsOf(AnimationClipType::Ability, AnimationClipSelector::Ability1), "characters/Mara/Kick");
  EXPECT_EQ(clipsOf(AnimationClipType::OptionalAction, AnimationClipSelector::Victory),
            "characters/shared/clips/Cheer");
  EXPECT_EQ(clipsOf(AnimationClipType::Ability, AnimationClipSelector::BaseAttack),
            "characters/shared/clips/Shot");
}

TEST_F(AnimationTemplateTest, WholeClipsMayStandForThePerformance) {
  auto& raptor = Make<AnimationTemplate>("Raptor");
  raptor.ClipsByState = {{.ClipsType = AnimationClipType::Ability,
                          .All = {Clip(AnimationClipPhase::Perform, 1), Clip(AnimationClipPhase::None, 3),
                                  Clip(AnimationClipPhase::In, 9),
                                  Clip(AnimationClipPhase::Perform, 9, AnimationClipStance::Relaxed)}}};
  auto& clips = raptor.ClipsByState[0].All;
  const auto pick = [&](CharacterStance stance, AnimationClipPhase phase) {
    return raptor.GetRandomClipInfo(AnimationClipType::Ability, stance, AnimationClipSelector::Ability1,
                                    phase);
  };

  // Two clips fit: the performance with weight 1 and the whole clip, without a phase, with weight
  // 3. Of 1000 picks they get about 1/4 and 3/4, that is 250 and 750. The spread is about 14, so a
  // margin of 60 rarely fails by chance. The weights of 9 belong to another phase and another
  // stance and must not count.
  std::map<const AnimationClipInfo*, int> picked;
  for (int i = 0; i < 1000; ++i) ++picked[pick(CharacterStance::Combat, AnimationClipPhase::Perform)];
  EXPECT_EQ(picked.size(), 2);
  EXPECT_NEAR(picked[&clips[0]], 250, 60);
  EXPECT_NEAR(picked[&clips[1]], 750, 60);
  EXPECT_EQ(pick(CharacterStance::Combat, AnimationClipPhase::In), &clips[2]);
  // A whole clip stands for the performance but not for the other phases.
  EXPECT_EQ(pick(CharacterStance::Combat, AnimationClipPhase::Out), nullptr);

  const auto has = [&] {
    return raptor.HasAnimationClip(AnimationClipType::Ability, CharacterStance::Combat,
                                   AnimationClipSelector::Ability1, AnimationClipPhase::Perform);
  };
  EXPECT_TRUE(has());
  // Now the whole clip is at index 0. Asking whether there is a performance is stricter than
  // picking one: the whole clip doesn't count, nor does the relaxed one for a character in combat,
  // but picking still finds the whole clip.
  clips.erase(clips.begin());
  EXPECT_FALSE(has());
  EXPECT_EQ(pick(CharacterStance::Combat, AnimationClipPhase::Perform), &clips[0]);
}

TEST_F(AnimationTemplateTest, SomeTypesLeaveTheirClipsNoChoice) {
  AnimationClipInfo clip = Clip(AnimationClipPhase::In, 1, AnimationClipStance::Relaxed);
  // The same clip passes through several types, so each step starts from what the one before has
  // left. An ability loses its stance but keeps its phase; a spawn then loses the phase and keeps
  // the selector.
  clip.Normalise(AnimationClipType::Ability);
  EXPECT_EQ(clip.Stance, AnimationClipStance::Both);
  EXPECT_EQ(clip.Phase, AnimationClipPhase::In);
  clip.Normalise(AnimationClipType::Spawn);
  EXPECT_EQ(clip.Phase, AnimationClipPhase::None);
  EXPECT_EQ(clip.Selector, AnimationClipSelector::Ability1);
  EXPECT_TRUE(clip.IsTakingControlOfLowerBody);
  clip.Stance = AnimationClipStance::Relaxed;
  // Idle clips may have a stance, but their selector goes back to the default.
  clip.Normalise(AnimationClipType::Idle);
  EXPECT_EQ(clip.Stance, AnimationClipStance::Relaxed);
  EXPECT_EQ(clip.Selector, AnimationClipSelector::Default);
  EXPECT_TRUE(clip.IsTakingControlOfLowerBody);
  clip.Normalise(AnimationClipType::Damaged);
  EXPECT_FALSE(clip.IsTakingControlOfLowerBody);
}

TEST_F(AnimationTemplateTest, ClipsComeAndGoWithTheirOwner) {
  auto& bite = Asset::create<AnimationClip>("Bite");
  auto& fx = Asset::create<FXEventData>("Dust");
  // One event carries effect data, one just a number, and one names its function. Loading gives
  // the first two a function, "PlayFXData" and "IgnoreEvent", and leaves "Step" as it is.
  bite.setEvents({{.object = &fx}, {.number = 2}, {.function = "Step"}});
  auto& preview = Make<AnimationPreviewTemplate>("Raptor");
  preview.PoseAnimationClip = AssetReference("Pose");
  preview.PoseBreakClips = {AnimationPreviewClip{}};

  const auto references = preview.GetAssetReferencesToLoad();
  ASSERT_EQ(references.size(), 2);
  // One clip serves both references, but each has to report its own load before the preview is
  // complete, and releasing one makes it incomplete again.
  references[0].OnLoad(&bite);
  EXPECT_FALSE(preview.AreAssetsLoaded());
  references[1].OnLoad(&bite);
  EXPECT_TRUE(preview.AreAssetsLoaded());
  EXPECT_EQ(bite.events()[0].function, "PlayFXData");
  EXPECT_EQ(bite.events()[1].function, "IgnoreEvent");
  EXPECT_EQ(bite.events()[2].function, "Step");
  references[0].OnRelease();
  EXPECT_FALSE(preview.AreAssetsLoaded());

  // The references outlive the preview, so their callbacks must bear that it is gone.
  preview.destroy();
  frames();
  references[0].OnLoad(&bite);  // it comes too late for anybody
}

TEST_F(AnimationTemplateTest, KeyNamesAndStates) {
  EXPECT_EQ(GetAnimationClipKeyName(CharacterStance::Relaxed, AnimationClipType::Sprint), "Relaxed-Sprint");
  EXPECT_EQ(GetAnimationClipTypes(nameHash("Move")).size(), 15);
  EXPECT_EQ(GetAnimationClipTypes(nameHash("Revive")).front(), AnimationClipType::Revive);
  // "Sprint" is a type of clip but no state, so it leads to no types.
  EXPECT_TRUE(GetAnimationClipTypes(nameHash("Sprint")).empty());

  auto& shared = Asset::create<AnimationClip>("Combat-Ability");
  auto& bite = Asset::create<AnimationClip>("Bite");
  AnimationClipOverrides overrides({{&shared, nullptr}});
  overrides.Set("Combat-Ability", &bite);
  // The name isn't among the shared clips given at the start, so setting it is ignored and adds no
  // entry.
  overrides.Set("Combat-Dance", &bite);
  EXPECT_EQ(overrides.Find("Combat-Ability")->Override, &bite);
  EXPECT_EQ(overrides.Find("Combat-Dance"), nullptr);
}

}  // namespace
}  // namespace Tessarin

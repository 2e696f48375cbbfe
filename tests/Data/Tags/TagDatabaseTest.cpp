/*
 * Chooses templates by bit masks: a template pairs tag sets with masks, and a request names the
 * bits to include and those to exclude. The fixture makes templates that are tagged in one shared
 * set, and the tests hand them to databases for mobs, objectives and weather, which they then
 * query. What differs between these databases is what they return when nothing fits. The functions
 * that override a tag or compare two tag lists are tested without a database.
 */
#include "Data/Tags/MobTemplate.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Templates/TemplateTest.h"
#include "Data/Weather/WeatherScenario.h"
#include "GameData/GameContent.h"

namespace Tessarin {
namespace {

class TagDatabaseTest : public TemplateTest {
 protected:
  // The two lists run in parallel: a mask belongs to the tag set at the same index. Both have to
  // be set together, and to the same length.
  template <class T>
  T& MakeTagged(const Text& id, std::int32_t mask) {
    T& made = Make<T>(id);
    made.TagSetList = {&biomes};
    made.MaskList = {mask};
    return made;
  }
  static Tag Wants(const Text& maskType, std::int32_t mask) {
    return {.tagSetType = "Biomes", .maskType = maskType, .mask = mask};
  }

  // A member initializer makes the set, so it exists before a test body stores its address through
  // MakeTagged.
  TagTypeSet& biomes = Make<TagTypeSet>("Biomes");
};

TEST_F(TagDatabaseTest, ATemplateNeedsAllIncludedTagsAndNoneOfTheExcludedOnes) {
  struct Case {
    std::int32_t mask;
    bool fits;
  };
  // Bits 0b0110 are required and 0b1000 is forbidden. 0b0111 fits, as a surplus bit does no harm;
  // 0b0100 lacks 0b0010, and 0b1110 has both required bits but the forbidden one too.
  for (const auto& [mask, fits] :
       {Case{0b0110, true}, Case{0b0111, true}, Case{0b0100, false}, Case{0b1110, false}}) {
    EXPECT_EQ(MakeTagged<MobTemplate>("Wolf", mask).Matches("Biomes", {0b0110, 0b1000}), fits) << mask;
  }
  // A template without an entry for the set behaves like mask 0: it fails where bits are required
  // and passes where they are merely excluded.
  const auto& untagged = Make<MobTemplate>("Ghost");
  EXPECT_FALSE(untagged.Matches("Biomes", {0b0110, 0b1000}));
  EXPECT_TRUE(untagged.Matches("Biomes", {0, 0b1000}));

  // Two entries under the same set id are ambiguous, so Matches throws even for an empty request
  // that both masks would satisfy.
  auto& twice = MakeTagged<MobTemplate>("Twin", 1);
  twice.TagSetList.push_back(&Make<TagTypeSet>("Biomes"));
  twice.MaskList.push_back(2);
  EXPECT_THROW(twice.Matches("Biomes", {}), ArgumentError);
}

TEST_F(TagDatabaseTest, TheFallbackComesWhenTheListIsStillEmpty) {
  auto& forest = MakeTagged<MobTemplate>("Forest", 0b01);
  auto& desert = MakeTagged<MobTemplate>("Desert", 0b10);
  auto& anywhere = Make<MobTemplate>("Anywhere");
  // The null entry must be skipped by the filter, not returned or dereferenced.
  const auto& mobs =
      MakeDatabase<MobTagDatabase>(List<Ref<MobTemplate>>{nullptr, &forest, &desert}, &anywhere);

  using Mobs = std::vector<const MobTemplate*>;
  // The list comes in by value, so a call starts with exactly the entries that it was given.
  const auto found = [&](const List<Tag>& required, Mobs list = {}) {
    mobs.FillFilteredTemplateObjects(required, list);
    return list;
  };
  EXPECT_EQ(found({}), (Mobs{&forest, &desert}));
  EXPECT_EQ(found({Wants("Include", 0b10)}), Mobs{&desert});
  EXPECT_EQ(found({Wants("include", 0b10)}), (Mobs{&forest, &desert})) << "not a mask type";
  // Forest is required and excluded by the same bit, so nobody is left and the fallback steps in.
  EXPECT_EQ(found({Wants("Include", 0b01), Wants("Exclude", 0b01)}), Mobs{&anywhere});
  // Nobody has both bits, yet Desert was in the list before. The list is not empty, so the
  // fallback stays out, and the old entry is kept without being filtered.
  EXPECT_EQ(found({Wants("Include", 0b11)}, {&desert}), Mobs{&desert});
  EXPECT_EQ(mobs.FindFirstMatchingTemplate({Wants("Include", 0b10)}), &desert);
  // The search for a single template knows no fallback; callers have to handle null.
  EXPECT_EQ(mobs.FindFirstMatchingTemplate({Wants("Include", 0b11)}), nullptr);
}

TEST_F(TagDatabaseTest, AnOverrideReplacesExactlyWhatItExpects) {
  const Map<MaskTuple> before = {{"Biomes", {0b11, 0b100}}, {"Bosses", {1, 0}}};
  Tag tag = Wants("Exclude", 0b1000);
  tag.tagSetType = "Bosses";
  tag.overrideTargetTagSet = "Biomes";
  const auto after = [&](const Text& maskType, std::int32_t mask) {
    tag.overrideTargetMaskType = maskType;
    tag.overrideTargetMask = mask;
    Map<MaskTuple> masks = before;
    FindAndReplaceTagOverride(masks, tag);
    return masks;
  };
  // Either mask of Biomes, {0b11, 0b100}, can be the target. A match removes the whole entry, and
  // the tag's own set then holds the tag's mask alone: Bosses goes from {1, 0} to {0, 0b1000}.
  for (const auto& masks : {after("Include", 0b11), after("Exclude", 0b100)}) {
    EXPECT_FALSE(masks.contains("Biomes"));
    EXPECT_EQ(masks.at("Bosses").IncludeMask, 0);
    EXPECT_EQ(masks.at("Bosses").ExcludeMask, 0b1000);
  }
  // 0b100 is the exclude mask, so it does not count as a match for the include side.
  EXPECT_TRUE(after("Include", 0b100).contains("Biomes"));
}

TEST_F(TagDatabaseTest, TagsInCommon) {
  // The type of the first tag decides in these cases: an include tag needs a shared bit, an
  // exclude tag needs none. 0b01 and 0b11 share a bit, which gives true here and false when the
  // first tag excludes.
  EXPECT_TRUE(HasCommonTag({Wants("Include", 0b01)}, {Wants("Exclude", 0b11)}));
  EXPECT_FALSE(HasCommonTag({Wants("Include", 0b01)}, {Wants("Include", 0b10)}));
  EXPECT_TRUE(HasCommonTag({Wants("Exclude", 0b01)}, {Wants("Include", 0b10)}));
  EXPECT_FALSE(HasCommonTag({Wants("Exclude", 0b01)}, {Wants("Include", 0b11)}));
  EXPECT_FALSE(HasCommonTag({Wants("Include", 0)}, {}));
}

TEST_F(TagDatabaseTest, TheMainObjectiveIsTheFirstThatTheContentKnows) {
  auto& rescue = MakeTagged<ObjectiveTemplate>("Rescue", 0b01);
  auto& defend = MakeTagged<ObjectiveTemplate>("Defend", 0b10);
  const auto& objectives = MakeDatabase<ObjectivesDatabase>(List<Ref<ObjectiveTemplate>>{&rescue, &defend});
  GameContent content;
  content.Objectives["Hold"] = {.id = "Hold", .objectiveTags = {Wants("Include", 0b10)}};

  Mission mission;
  EXPECT_EQ(GetMainObjective(mission, content, objectives), nullptr);
  // The unknown id is passed over instead of ending the search. Hold then asks for bit 0b10, which
  // Defend has and Rescue lacks.
  mission.tagObjectives = {{.missionObjectives = {{.objectiveId = "Unknown"}, {.objectiveId = "Hold"}}}};
  EXPECT_EQ(GetMainObjective(mission, content, objectives), &defend);
}

TEST_F(TagDatabaseTest, WeatherThatFitsABiomeOrElseAny) {
  auto& rain = MakeTagged<WeatherScenario>("Rain", 0b011);
  auto& snow = MakeTagged<WeatherScenario>("Snow", 0b100);
  auto& studio = Make<WeatherScenario>("Studio");
  const auto& weather =
      MakeDatabase<WeatherDatabase>(List<Ref<WeatherScenario>>{nullptr, &studio, &rain, &snow});

  using Scenarios = std::vector<const WeatherScenario*>;
  const auto found = [&](std::int32_t mask, const Text& tagSet, Scenarios list = {}) {
    weather.GetScenariosByTagMask(mask, tagSet, list);
    return list;
  };
  EXPECT_EQ(weather.GetDefaultScenario(), &studio);
  EXPECT_EQ(found(0b001, "Biomes"), Scenarios{&rain});
  EXPECT_EQ(found(0b001, "Biomes", {&snow}), Scenarios{&rain}) << "what was there has to fit, too";
  // Rain lacks 0b100 and Snow lacks 0b001. As nobody has the whole mask, the result is the full
  // list without its null entry, in the original order.
  EXPECT_EQ(found(0b101, "Biomes"), (Scenarios{&studio, &rain, &snow}));
  EXPECT_EQ(found(0b001, nullptr), (Scenarios{&studio, &rain, &snow}));
}

}  // namespace
}  // namespace Tessarin

/*
 * Checks which visual effect is chosen from an ordered list of pickers, given the weather, the
 * character type and the enemy. Chosen() reduces the answer to the name of its first effect, so
 * each test only arranges tags and pickers.
 */
#include "Data/Combat/VFXPlayerData.h"

#include "Data/Tags/MobTemplate.h"
#include "Data/Templates/TemplateTest.h"
#include "Data/Weather/WeatherScenario.h"

namespace Tessarin {
namespace {

class VFXPlayerDataTest : public TemplateTest {
 protected:
  // Without tags and with types left at 0 a picker has no restriction and fits everything.
  static VFXListElement Picker(const Text& name, List<TagTuplePairing> tags = {}, std::int32_t types = 0) {
    return {.WeightedVFXList = {{.Name = name}},
            .TagTupleList = std::move(tags),
            .CharacterTypeRestriction = static_cast<CharacterType>(types)};
  }
  Text Chosen(std::optional<CharacterType> type, const Text& mob = {}) const {
    return vfx.GetFXListMatchingCriteria(&rain, &mobs, type, mob).front().Name;
  }

  TagTypeSet& biomes = Make<TagTypeSet>("Biomes");
  WeatherScenario& rain = Make<WeatherScenario>("Rain");
  MobTemplate& wolf = Make<MobTemplate>("Wolf");
  MobTagDatabase& mobs = MakeDatabase<MobTagDatabase>(List<Ref<MobTemplate>>{&wolf});
  VFXPlayerData& vfx = Asset::create<VFXPlayerData>("Splash");
};

TEST_F(VFXPlayerDataTest, TheFirstPickerWhoseTagsAndTypesFit) {
  // Desert needs bit 0b10 of the biomes, but the rain only has 0b01, so the choice falls to the
  // later pickers.
  vfx.VFXPickers = {Picker("Desert", {{&biomes, 0b10, 0}}), Picker("Boss", {}, 4), Picker("Any")};
  rain.TagSetList = {&biomes};
  rain.MaskList = {0b01};
  EXPECT_EQ(Chosen(CharacterType::Boss), "Boss");
  EXPECT_EQ(Chosen(CharacterType::Mob), "Any");
  EXPECT_EQ(Chosen(CharacterType::Hero), "Boss");
  // Without a character type the restriction to certain types does not exclude a picker.
  EXPECT_EQ(Chosen(std::nullopt), "Boss");

  wolf.TagSetList = {&biomes};
  // The wolf brings the missing bit, so the first picker fits now.
  wolf.MaskList = {0b10};
  EXPECT_EQ(Chosen(CharacterType::Mob, "Wolf"), "Desert") << "the enemy's tags come before the weather's";
}

TEST_F(VFXPlayerDataTest, WhenNoneFitsTheFirstIsPlayed) {
  // The rain has no tags here, so neither picker fits and the order alone decides.
  vfx.VFXPickers = {Picker("Desert", {{&biomes, 0b10, 0}}, 4), Picker("Sea", {{&biomes, 0b100, 0}})};
  EXPECT_EQ(Chosen(CharacterType::Mob), "Desert");
  vfx.VFXPickers = {};
  EXPECT_THROW(Chosen(CharacterType::Mob), NotFoundError);
}

}  // namespace
}  // namespace Tessarin

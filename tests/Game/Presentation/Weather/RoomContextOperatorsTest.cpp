/*
 * Checks the operators that adapt a room's objects to the weather, the quality level and the
 * device. Each is driven through ValidateRoomObject() or ValidateOverdraw(), often more than once,
 * because a repeated call must neither pile up objects nor lose what was there before. The
 * collection controllers share the test's dispatcher, gather the placed operators and hand them
 * out by kind. Materials and meshes are tiny JSON assets, so identity comparisons show whether an
 * asset itself or a copy is in use.
 */
#include "Data/Weather/WeatherScenario.h"
#include "Game/Presentation/Weather/DynamicShadowCaster.h"
#include "Game/Presentation/Weather/WeatherCollections.h"
#include "Game/Presentation/Weather/WeatherScenarioUtils.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

class RoomContextOperatorsTest : public DressingTest {
 protected:
  RoomContextOperatorsTest() {
    write("Calm.json", R"({"type": "Material"})");
    write(
        "Swaying.json",
        R"({"type": "Material", "numbers": {"_WindSpeed": 0}, "colors": {"_WindDirection": [0, 0, 0, 0]}})");
  }

  // Mask 6 sets the bits 2 and 4 of the Biomes set; the cases below are chosen against it.
  const Ref<WeatherScenario> windy = Load<WeatherScenario>(
      R"({"type": "WeatherScenario", "TagSetList": ["@world/tags/Biomes"], "MaskList": [6], "IsUsingWind": true})");
  WeatherScenarioContainer& container =
      Place<WeatherScenarioContainer>(R"({"WeatherScenarioContainer": {}})");
};

// Each pair holds an included and an excluded mask. Against weather mask 6, [2, 8] holds, [3, 0]
// fails because bit 1 is absent, and [2, 4] fails because 4 is excluded. Under quality bit 4, [6,
// 0] holds although bit 2 is absent, while [7, 4] is excluded. Factions is not listed by the
// scenario and fails even with empty masks.
TEST_F(RoomContextOperatorsTest, TheWeatherNeedsAllIncludedTagsAndTheQualityAnyOfThem) {
  const std::tuple<std::string, std::string, bool> cases[] = {
      {"Biomes", "[2, 8]", true},   {"Biomes", "[3, 0]", false},  {"Biomes", "[2, 4]", false},
      {"Quality", "[6, 0]", true},  {"Quality", "[3, 0]", false}, {"Quality", "[7, 4]", false},
      {"Factions", "[0, 0]", false}};
  for (const auto& [set, masks, holds] : cases) {
    SCOPED_TRACE(set + masks);
    const std::string conditions =
        format(R"("_tagSetList": ["@world/tags/{0}"], "_maskTupleList": [{1}])", set, masks);
    // The null entry must be skipped without keeping the target behind it from being switched.
    auto& enabler = Place<ObjectEnabler>(
        R"({"/Target": {}, "ObjectEnabler": {"_targetObjects": [null, "#Target"], )" + conditions + "}}");
    auto& disabler = Place<ObjectDisabler>(R"({"ObjectDisabler": {)" + conditions + "}}");
    // Without a scenario both operators act as if their conditions held. That round comes first,
    // so where the conditions fail, the second round also has to undo what the first one did.
    for (const WeatherScenario* scenario : {static_cast<WeatherScenario*>(nullptr), windy.get()}) {
      enabler.ValidateRoomObject(scenario, nullptr);
      disabler.ValidateRoomObject(scenario, nullptr);
      EXPECT_EQ(Part(enabler, "Target").active(), holds || !scenario);
      EXPECT_EQ(disabler.object().active(), !holds && scenario);
    }
  }
}

// The renderer starts without a material, so any material at all means that the exchange took
// place. It happens at Low and must outlast the return to High.
TEST_F(RoomContextOperatorsTest, AnExchangedMaterialStaysWhenTheConditionsEnd) {
  auto& overrider =
      Place<MaterialOverrider>(R"({"Renderer": {}, "MaterialOverrider": {"_newMaterial": "@Calm",
    "_tagSetList": ["@world/tags/Quality"], "_maskTupleList": [[1, 0]]}})");
  for (const auto& [quality, isExchanged] : {std::pair{High, false}, {Low, true}, {High, true}}) {
    SetQuality(quality);
    overrider.ValidateRoomObject(windy.get(), nullptr);
    EXPECT_EQ(overrider.object().find<Renderer>()->sharedMaterial() != nullptr, isExchanged);
  }
}

TEST_F(RoomContextOperatorsTest, WindCanBeSwitchedOffHoweverOftenItWasValidated) {
  const auto operators = std::make_shared<RoomContextOperatorCollectionController>(dispatcher.get());
  const std::string reed = R"({"/Stalk": {"Renderer": {"materials": ["@Calm"]}}, "WindMaterialOperator":
    {"_windMaterialOverrides": [{"_matToBeReplaced": "@Calm", "WindMaterial": "@Swaying"}]}})";
  const Renderer &first = Place<Renderer>(reed), &second = Place<Renderer>(reed);
  // This operator has nothing to do with wind. The counts of 2 below show that the collection
  // filters it out.
  Place(R"({"ObjectEnabler": {}})");
  const auto validateAll = [&] {
    for (const auto& each : operators->GetRoomContextOperators())
      each->ValidateRoomObject(windy.get(), &container);
  };

  validateAll();
  // A Ref does not keep its material alive, which is what the last check of this test relies on.
  const Ref<Material> copy = first.sharedMaterial();
  validateAll();
  std::set<Material*> materials;
  // The return value counts both operators, while the set holds a single material, since both
  // reeds share one copy.
  EXPECT_EQ(operators->GetWindSharedMaterialFromOperators(materials), 2);
  EXPECT_EQ(materials, std::set{copy.get()});
  EXPECT_EQ(second.sharedMaterial(), copy);

  SetQuality(Low);
  validateAll();
  // Calm must come back even after two validations. An operator that took the wind copy for the
  // original on the second one could not restore it.
  EXPECT_EQ(first.sharedMaterial(), Load<Material>("Calm"));

  std::vector<Ref<WindMaterialOperator>> wind;
  EXPECT_EQ(operators->GetWindMaterialOperators(wind), 2);
  // The set still holds the copy gathered before the wind was switched off, and enabling puts it
  // back on the reeds.
  WeatherScenarioUtils::SetWindSystemEnabled(wind, materials, true);
  EXPECT_EQ(first.sharedMaterial()->vector("_WindDirection"), (Vec4{-1, -1, 0, 0}));
  EXPECT_EQ(first.sharedMaterial()->number("_WindSpeed"), 0.015f);
  // Direction and speed are written to the copy; the loaded asset keeps its 0.
  EXPECT_EQ(Load<Material>("Swaying")->number("_WindSpeed"), 0);

  // The copy lasts only as long as the container.
  container.destroy();
  frames(2);
  EXPECT_FALSE(copy);
}

TEST_F(RoomContextOperatorsTest, ThereIsOneSetOfShadowCastersWhileTheDeviceAffordsThem) {
  write("Caster.json", R"({"Renderer": {}})");
  write("Hull.json", R"({"type": "Mesh"})");
  auto& casters = Place<DynamicShadowCaster>(
      R"({"position": [10, 0, 0], "DynamicShadowCaster": {"_baseTemplate": "@Caster",
      "CombinedCaster": "@Hull", "_opaqueCasters": [null, "#Mast"], "_transparentCasters": ["#Sail"]},
    "/Mast": {"position": [1, 2, 3], "scale": [2, 2, 2], "Renderer": {"mesh": "@Hull", "materials": ["@Calm"]}},
    "/Sail": {"Renderer": {"solids": [{}], "materials": ["@Calm"]}}})");
  casters.ValidateRoomObject(windy.get(), nullptr);
  // A second validation must not add a second set: that would make 8 renderers instead of 5.
  casters.ValidateRoomObject(windy.get(), nullptr);
  frames();
  const std::vector<Renderer*> all = casters.object().findAllBelow<Renderer>();
  // Mast and Sail come first, then the combined caster, then one caster for each of the two. The
  // mast's copy stands at 10 + 1 = 11 on x and has its scale but no material, while the
  // transparent sail's copy keeps its own.
  ASSERT_EQ(all.size(), 5U);
  EXPECT_EQ(all[2]->mesh, casters.CombinedCaster);
  EXPECT_EQ(all[3]->transform().position(), (Vec3{11, 2, 3}));
  EXPECT_EQ(all[3]->transform().localScale(), (Vec3{2, 2, 2}));
  EXPECT_FALSE(all[3]->sharedMaterial());
  EXPECT_EQ(all[4]->sharedMaterial(), Load<Material>("Calm"));

  SetQuality(Medium);
  casters.ValidateRoomObject(windy.get(), nullptr);
  frames();
  // Below High the casters are gone and just the two authored parts remain.
  EXPECT_EQ(casters.object().childCount(), 2);
}

TEST_F(RoomContextOperatorsTest, OverdrawChoosesBetweenTwoListsOfTheOperatorsFirstAskedFor) {
  const auto operators = std::make_shared<OverdrawOperatorCollectionController>(dispatcher.get());
  const std::string hedge = R"({"/Leaves": {}, "/Block": {},
    "OverdrawOperator": {"_disableOnOverdrawReduction": ["#Leaves"], "_enableOnOverdrawReduction": ["#Block", null]}})";
  auto& overdraw = Place<OverdrawOperator>(hedge);
  auto& quality = *Load<ExtendedQualitySettings>("application/quality/HighSettings");
  for (const bool isSupported : {false, true}) {
    // All three platform flags are set alike, so the result does not depend on where the test
    // runs.
    quality.SupportRenderOverdrawEditor = quality.SupportRenderOverdrawiOS =
        quality.SupportRenderOverdrawAndroid = isSupported;
    ASSERT_EQ(operators->GetOverdrawOperators().size(), 1U);
    operators->GetOverdrawOperators()[0]->ValidateOverdraw();
    EXPECT_EQ(Part(overdraw, "Leaves").active(), isSupported);
    EXPECT_EQ(Part(overdraw, "Block").active(), !isSupported);
    // A second hedge now exists, yet the next round still expects one operator, because the list
    // is kept from the first request.
    Place(hedge);
  }
}

}  // namespace
}  // namespace Tessarin

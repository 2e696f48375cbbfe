/*
 * Checks the marks on the ground that announce an attack: where they lie, how they open and close,
 * and who may end them. A mark is taken from the pool, shown with a configuration and a pair of
 * transforms, and goes back to the pool after its closing transition. ShowForeshadow() returns a
 * handle for that one showing, which matters because the same object soon serves another attacker.
 * The looks are read from the numbers and colours of the material on its Mesh part.
 */
#include "Game/Presentation/Widgets/AttackForeshadow.h"

#include "Game/Presentation/Widgets/ForeshadowVisual.h"
#include "Utilities/Pooling/GameObjectPooler.h"
#include "engine/rendering/Renderer.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class AttackForeshadowTest : public WidgetTest {
 protected:
  // The fixed part ends with a comma, so at least one field must be given.
  Ref<AttackForeshadowConfiguration> Configure(const std::string& fields) {
    return Load<AttackForeshadowConfiguration>(R"({"type": "AttackForeshadowConfiguration", "XScaleFactor": 2,
      "ZScaleFactor": 1, "ScaleZByDistance": true, )" +
                                               fields + "}");
  }
  AttackForeshadow& Take() { return pool.SpawnFromPool<AttackForeshadow>(nullptr); }
  static const Material& MaterialOf(const AttackForeshadow& telegraph) {
    return *Part(telegraph, "Mesh").find<Renderer>()->sharedMaterial();
  }

  GameObjectPooler pool{*Load<SceneObject>("world/combat/foreshadows/Telegraph"), {}};
  // The attacker looks along x; the target stands along z, higher up, and looks back along x.
  Transform& attacker = Place(R"({"position": [0, 1, 0], "rotation": [0, 90, 0]})").transform();
  Transform& target = Place(R"({"position": [0, 4, 4], "rotation": [0, -90, 0]})").transform();
};

// The attacker is 3 below and 4 away from the target, so the midpoint case has its centre at (0,
// 2.5, 2) and a length of 5, yet it faces level along z. With a projectile range of 10 and the
// start offset, the centre moves 5 ahead.
TEST_F(AttackForeshadowTest, LiesWhereItsConfigurationSays) {
  // This box spans 3 to 5 on x, and the expected length of 4 reaches its centre, not its near
  // face. The nearer box at 2 stops the mark only if mobs count too. The flag for player
  // characters finds neither, so the full 10 remain.
  Place(R"({"position": [4, 1, 0], "layer": 18, "BoxCollider": {"size": [2, 2, 2]}})");
  Place(R"({"position": [2, 1, 0], "layer": 10, "BoxCollider": {}})");
  struct Case {
    const char* fields;
    Vec3 position, facing;
    float length;
  };
  for (
      const Case& each : std::initializer_list<Case>{
          {R"("Length": 3)", {0, 1, 0}, Vec3::right, 3},
          {R"("ShouldBeRotatedTowardTarget": true)", {0, 1, 0}, Vec3::forward, 1},
          {R"("ShouldUseProjectileRange": true, "IsOffsetByStartTransform": true)",
           {5, 1, 0},
           Vec3::right,
           10},
          {R"("CenterLocation": "End", "Length": 3)", {0, 4, 4}, -Vec3::right, 3},
          {R"("CenterLocation": "End", "ShouldBeRotatedTowardTarget": true, "ShouldUseTransformYValue": true)",
           {0, 0, 4},
           -Vec3::forward,
           1},
          {R"("CenterLocation": "Midpoint")", {0, 2.5f, 2}, Vec3::forward, 5},
          {R"("Length": 10, "CollideWithDefault": true)", {0, 1, 0}, Vec3::right, 4},
          {R"("Length": 10, "CollideWithDefault": true, "CollideWithMobs": true)", {0, 1, 0}, Vec3::right, 2},
          {R"("Length": 10, "CollideWithPlayerCharacters": true)", {0, 1, 0}, Vec3::right, 10}}) {
    AttackForeshadow& telegraph = Take();
    telegraph.ShowForeshadow(&attacker, &target, Configure(each.fields), 1, 10);
    // Positions and angles come out of rotations, hence the tolerances. A height scale of 0 keeps
    // the mark flat.
    EXPECT_LT(distanceBetween(telegraph.transform().position(), each.position), 1e-4) << each.fields;
    EXPECT_LT(angleBetween(telegraph.transform().forward(), each.facing), 0.1) << each.fields;
    EXPECT_LT(distanceBetween(telegraph.transform().localScale(), {2, 0, each.length}), 1e-4) << each.fields;
  }
}

// Only the sense of the direction counts, not its length of 3. With a target the line is as long
// as the distance to it, 5; without one it takes the range of 20 and is centred at -10. A zero
// direction falls back to forward.
TEST_F(AttackForeshadowTest, AlongADirectionItReachesAsFarAsTheTargetAndKeepsItsEnd) {
  const auto line = Configure(R"("CenterLocation": "Midpoint")");
  AttackForeshadow &aimed = Take(), &blind = Take(), &point = Take();
  aimed.ShowForeshadow(&attacker, &target, {-3, 0, 0}, line, 1, 20);
  blind.ShowForeshadow(&attacker, nullptr, {-3, 0, 0}, line, 1, 20);
  point.ShowForeshadow(&attacker, nullptr, {}, line, 1, 20);
  EXPECT_EQ(blind.transform().position(), (Vec3{-10, 1, 0}));
  EXPECT_EQ(point.transform().forward(), Vec3::forward);
  attacker.setPosition({1, 1, 0});
  target.setPosition({50, 0, 50});
  frames(2);
  // The end stays at x = -5 although the target has moved, while the start follows the attacker to
  // 1. The middle is (1 - 5) / 2 = -2.
  EXPECT_EQ(aimed.transform().position(), (Vec3{-2, 1, 0}));
}

TEST_F(AttackForeshadowTest, ASectorOpensStaysForItsTimeClosesAndReturnsToItsPool) {
  AttackForeshadow& telegraph = Take();
  telegraph.ShowForeshadow(&attacker, &target,
                           Configure(R"("ForeshadowType": "radial", "Angle": 0.25, "Size": 3)"), 1.5f, 0);
  const Material& material = MaterialOf(telegraph);
  // The fallback of -1 tells a missing number from a real 0.
  EXPECT_EQ(material.number("_Angle", -1), 0);
  EXPECT_EQ(material.color("_Color").a, 0);
  // The showing lasts 1.5 seconds: at 1.45 it is fully open, at 2.05 it is closing and at 2.55 it
  // is back in the pool.
  Pass(1.45);
  EXPECT_EQ(material.number("_Angle"), 0.25f);
  EXPECT_EQ(material.number("_Size"), 3);
  EXPECT_EQ(material.color("_Color").a, 1);
  Pass(0.6);
  EXPECT_LT(material.number("_Angle"), 0.2f);
  EXPECT_TRUE(telegraph.object().active());
  Pass(0.5);
  EXPECT_EQ(telegraph.object().parent(), pool.GetParent());

  // The pool hands out the same object again, so what is left of the last showing has to stay
  // hidden until the next ShowForeshadow().
  ASSERT_EQ(&Take(), &telegraph);
  EXPECT_FALSE(Part(telegraph, "Mesh").active()) << "the old look must not appear";
  telegraph.ShowForeshadow(&attacker, &target, Configure(R"("ForeshadowType": "radial")"), 1, 0);
  EXPECT_EQ(MaterialOf(telegraph).number("_Angle"), 1.01f);
}

TEST_F(AttackForeshadowTest, AnAttackerHidesOnlyHisOwnShowing) {
  const auto config = Configure(R"("OutTransitionDuration": 0.2)");
  AttackForeshadow& telegraph = Take();
  const ShownForeshadow first =
      telegraph.ShowForeshadow(&attacker, &target, config, AttackForeshadow::kUntimed, 0);
  first.Hide();
  EXPECT_EQ(MaterialOf(telegraph).number("_Size"), 1) << "its appearance is completed first";
  Pass(0.15);
  // A second Hide() must not start the closing again. After 0.15 + 0.1 seconds the transition of
  // 0.2 is over and the object can be taken anew.
  first.Hide();
  Pass(0.1);
  ASSERT_EQ(&Take(), &telegraph);

  telegraph.ShowForeshadow(&target, &attacker, config, AttackForeshadow::kUntimed, 0);
  // This handle belongs to the earlier showing and must not end the new one, which has no time
  // limit.
  first.Hide();
  Pass(3);
  EXPECT_TRUE(telegraph.object().active());
  // The target is the attacker of this showing, and the mark closes when he is destroyed.
  target.object().destroy();
  Pass(0.4);
  EXPECT_FALSE(telegraph.object().active());
}

// With no shader there is nothing to fade, so the mark does not wait for its duration of 1. Having
// no pool to go back to, it is destroyed, and the Ref becomes empty.
TEST_F(AttackForeshadowTest, OneWithoutAShaderEndsAtOnceAndOneWithoutAPoolIsDestroyed) {
  const Ref telegraph = &Place<AttackForeshadow>(
      R"({"use": "world/combat/foreshadows/Telegraph", "/Mesh": {"ForeshadowVisual": {"LinearShader": null}}})");
  telegraph->ShowForeshadow(&attacker, &target, Configure(R"("Length": 1)"), 1, 0).Hide();
  frames();
  EXPECT_FALSE(telegraph);
}

}  // namespace
}  // namespace Tessarin

/*
 * Checks that OwnedFX removes the effects it started and no others. Loading is asynchronous and
 * instances are pooled, so an effect may arrive after its removal, or its instance may already
 * serve someone else. Both cases are judged by counting the VFX objects below the hero.
 */
#include "Game/Presentation/OwnedFX.h"

#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFX.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class OwnedFXTest : public FightTest {
 protected:
  OwnedFXTest() {
    write("Puff.json", R"({"use": "world/combat/effects/Sparks", "$seconds": 0.3})");
    write("Trail.json", R"({"use": "world/combat/effects/Aura"})");
  }
  static std::size_t CountEffectsOn(const CharacterBase& character) {
    return character.object().findAllBelow<VFX>().size();
  }
  // The wait is limited to 20 rounds, so a load that never ends cannot hang the test.
  void Preload(const FXData& fxData) {
    const Task<> loading = FxHelper::PreloadFXAsync(fxData);
    for (int i = 0; i < 20 && !loading.done(); ++i) frames();
  }

  const FXData puff{.VFXToTrigger = AssetReference("Puff")}, trail{.VFXToTrigger = AssetReference("Trail")};
  OwnedFX effects;
};

TEST_F(OwnedFXTest, AnEffectThatIsRemovedWhileItLoadsGoesWhenItArrives) {
  Hero& hero = AddHero({});
  const Task<> first = effects.PlayAsync(trail, hero);
  ASSERT_FALSE(first.done());
  effects.Remove();
  forget(effects.PlayAsync(trail, hero));
  frames(20);
  // Two plays were asked for, but the one removed during loading must not show.
  EXPECT_EQ(CountEffectsOn(hero), 1);
  effects.Remove();
  EXPECT_EQ(CountEffectsOn(hero), 0);
}

TEST_F(OwnedFXTest, AnEffectThatHasEndedIsNotTakenFromItsNextUser) {
  Hero& hero = AddHero({});
  Preload(puff);
  forget(effects.PlayAsync(puff, hero));
  ASSERT_EQ(CountEffectsOn(hero), 1);
  // Ten steps of 0.05 make 0.5 seconds, longer than the 0.3 of the puff, so it has ended and gone
  // back to the pool. The four new puffs use its instance again, and Remove() must leave all four
  // alone.
  frames(10, 0.05);
  for (int i = 0; i < 4; ++i) FxHelper::TriggerFX(puff, hero);  // All that the pool holds.
  effects.Remove();
  EXPECT_EQ(CountEffectsOn(hero), 4);
}

}  // namespace
}  // namespace Tessarin

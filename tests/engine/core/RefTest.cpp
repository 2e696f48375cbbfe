/*
 * Tests Ref, a reference that reads as null once its object is destroyed and throws when used
 * after that. It learns of the end through the Tracked part of the object.
 */
#include "engine/core/Ref.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Hurtable {
  virtual ~Hurtable() = default;
  int health = 3;
};
struct Troll : Hurtable, Tracked {};
struct Stone : Hurtable {};

TEST(RefTest, ReadsNoneOnceTheObjectIsGone) {
  auto troll = std::make_unique<Troll>();
  const Ref<Troll> ref = troll.get();
  const Ref<Tracked> base = ref;
  // Hurtable itself isn't Tracked, so the troll's Tracked part has to be found through the
  // object's real type.
  const Ref<Hurtable> interface = static_cast<Hurtable*>(troll.get());
  EXPECT_EQ(ref, troll.get());
  EXPECT_EQ(interface->health, 3);

  troll = nullptr;
  EXPECT_FALSE(ref || base || interface);
  EXPECT_EQ(ref, nullptr);
  EXPECT_EQ(ref, Ref<Troll>());
  EXPECT_THROW(ref->health = 1, NotFoundError);
  EXPECT_THROW((*interface).health = 1, NotFoundError);
}

TEST(RefTest, RefusesAnObjectWhoseEndItWouldMiss) {
  Stone stone;
  // A Stone has no Tracked part, so the reference is refused at once rather than left dangling
  // later.
  EXPECT_THROW(Ref<Hurtable>{&stone}, ArgumentError);
}

}  // namespace
}  // namespace engine

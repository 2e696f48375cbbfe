#include "framework/Boot/Booter.h"

#include "engine/reflection/Class.h"
#include "support/LoopTest.h"

namespace bootertest {

using Aldoran::BootStep;

std::string called;

template <char name>
void call() {
  called += name;
}
struct b {
  static void First() { call<'3'>(); }
  static void second() { call<'4'>(); }
};
struct B2 {
  static void Any() { call<'5'>(); }
};
struct Other {
  static void BeforeAll() { call<'1'>(); }
  static void Before() { call<'2'>(); }
  static void Later() { call<'6'>(); }
};

}  // namespace bootertest

template struct reflect::Function<&bootertest::Other::Later,
                                  Aldoran::BootMethod{Aldoran::BootStep::Boot, -5}>;
template struct reflect::Function<&bootertest::B2::Any, Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 7}>;
template struct reflect::Function<&bootertest::b::second, Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 7}>;
template struct reflect::Function<&bootertest::b::First, Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 7}>;
template struct reflect::Function<&bootertest::Other::Before,
                                  Aldoran::BootMethod{Aldoran::BootStep::PreBoot}>;
template struct reflect::Function<&bootertest::Other::BeforeAll,
                                  Aldoran::BootMethod{Aldoran::BootStep::PreBoot, -7}>;

namespace bootertest {
namespace {

using BooterTest = engine::LoopTest;

TEST_F(BooterTest, CallsBootMethodsByStepOrderAndName) {
  called.clear();
  Aldoran::Boot::Booter::Run(BootStep::PreBoot);
  EXPECT_EQ(called, "12345");
  called.clear();
  engine::Loop::reset();
  engine::Loop::startUp();
  EXPECT_EQ(called, "123456");
}

}  // namespace
}  // namespace bootertest

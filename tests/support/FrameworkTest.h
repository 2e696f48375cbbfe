#pragma once
#include "framework/Boot/Booter.h"
#include "support/LoopTest.h"

namespace engine {

// Base of tests that need containers and loggers. Everything except the application is started.
class FrameworkTest : public LoopTest {
 protected:
  FrameworkTest() { Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot); }
};

}  // namespace engine

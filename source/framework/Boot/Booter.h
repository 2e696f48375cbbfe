#pragma once
#include "framework/Boot/BootMethod.h"

namespace Aldoran::Boot {

// Runs all boot methods, for Loop::startUp(). An error in one of them ends the sequence.
class Booter {
 public:
  static void Run(BootStep lastStep);  // A test may stop before the application starts.
};

}  // namespace Aldoran::Boot

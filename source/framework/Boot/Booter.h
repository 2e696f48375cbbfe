#pragma once
#include "framework/Boot/BootMethod.h"

namespace Aldoran::Boot {

// Starts everything: Loop::startUp() runs all boot methods. An error in one of them ends the sequence.
class Booter {
 public:
  static void Run(BootStep lastStep);  // A test may stop before the application starts.
};

}  // namespace Aldoran::Boot

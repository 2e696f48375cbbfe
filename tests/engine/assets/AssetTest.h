#pragma once
#include "engine/assets/AssetFolder.h"
#include "engine/device/Files.h"
#include "support/LoopTest.h"
#include "support/TemporaryFolder.h"

namespace engine {

// Base of tests that load assets. Each has its own asset folder.
class AssetTest : public LoopTest {
 protected:
  AssetTest() { AssetFolder::root = folder_.path; }
  ~AssetTest() override { AssetFolder::root = "assets"; }

  void write(std::string_view file, std::string_view content) const { Files::write(folder_ / file, content); }

 private:
  TemporaryFolder folder_;
};

}  // namespace engine

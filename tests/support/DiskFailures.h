#pragma once
#include "engine/device/Files.h"

namespace engine {

// Makes the disk fail at each step of an operation, one after the other: first as in a crash, then as if the
// disk were full.
//
//   for (DiskFailures failures; failures.next();) {
//     Files::write(path, "old");
//     failures.during([&] { Files::write(path, "new"); });   // Ends with an IoError.
//     …                                                      // Start again and check the files.
//   }
class DiskFailures {
 public:
  bool next() {
    if (failed_) {
      ++steps_;
    } else if (how_ != Files::Failure::FullDisk) {
      how_ = how_ == Files::Failure::None ? Files::Failure::Crash : Files::Failure::FullDisk;
      steps_ = 0;
    } else {
      return false;
    }
    return true;
  }

  template <class Work>
  void during(Work work) {
    Files::failAfter(steps_, how_);
    try {
      work();
    } catch (const IoError&) {}  // NOLINT(bugprone-empty-catch): this failure is what was asked for
    failed_ = Files::hasFailed();
    Files::failAfter(0, Files::Failure::None);
  }

  bool failed() const { return failed_; }  // False if the operation ended before the failure.

 private:
  Files::Failure how_ = Files::Failure::None;
  int steps_ = 0;
  bool failed_ = false;
};

}  // namespace engine

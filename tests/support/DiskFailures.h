#pragma once
#include "engine/device/Files.h"

namespace engine {

// Lets the disk fail at every step of some work, one after the other: first as in a crash, then as a full
// one.
//
//   for (DiskFailures failures; failures.next();) {
//     Files::write(path, "old");
//     failures.during([&] { Files::write(path, "new"); });   an IoError ends it
//     …                                                      start anew, and see what is there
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

  bool failed() const { return failed_; }  // false: the work was over before it came to that

 private:
  Files::Failure how_ = Files::Failure::None;
  int steps_ = 0;
  bool failed_ = false;
};

}  // namespace engine

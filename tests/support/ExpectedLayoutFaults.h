#pragma once

namespace Tessarin {

// While it exists, GameTest ignores layout faults. For tests with invalid content, in which screens show keys
// instead of texts.
class ExpectedLayoutFaults {
 public:
  ExpectedLayoutFaults() { ++count_; }
  ~ExpectedLayoutFaults() { --count_; }
  ExpectedLayoutFaults(const ExpectedLayoutFaults&) = delete;
  ExpectedLayoutFaults& operator=(const ExpectedLayoutFaults&) = delete;

  static bool areExpected() { return count_ > 0; }

 private:
  static inline int count_ = 0;
};

}  // namespace Tessarin

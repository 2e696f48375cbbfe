#pragma once

namespace Tessarin {

// While one of these exists, GameTest doesn't mind layout faults: for tests whose content is broken, so that screens show
// keys in place of texts.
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

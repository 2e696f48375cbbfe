#pragma once

namespace Tessarin {

// While one of these exists, loading has priority over smooth frames. Afterwards the priority is always the
// normal one, whatever it was before.
class FastLoading {
 public:
  FastLoading();
  FastLoading(const FastLoading&) = delete;
  FastLoading& operator=(const FastLoading&) = delete;
  ~FastLoading();

 private:
  int _previousAsyncUploadTimeSlice;  // Milliseconds.
};

}  // namespace Tessarin

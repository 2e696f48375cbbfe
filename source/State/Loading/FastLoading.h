#pragma once

namespace Tessarin {

// As long as one exists, loading goes before a smooth picture. Afterwards its priority is normal again, whatever
// it was before.
class FastLoading {
 public:
  FastLoading();
  FastLoading(const FastLoading&) = delete;
  FastLoading& operator=(const FastLoading&) = delete;
  ~FastLoading();

 private:
  int _previousAsyncUploadTimeSlice;  // milliseconds
};

}  // namespace Tessarin

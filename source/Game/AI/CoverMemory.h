#pragma once

namespace Tessarin {

class Cover;
class CoverArea;

// Stores an AI character's current and previous cover. The cover tasks set it and occupy the areas.
class CoverMemory {
 public:
  const Ref<Cover>& GetCurrentCover() const { return _currentCover; }
  void SetCurrentCover(Ref<Cover> cover);  // If that cover is destroyed, the current area is released.
  bool WasPreviouslyInCover(const Cover* cover) const;  // Also returns true for the current cover.

  const Ref<CoverArea>& GetCurrentCoverArea() const { return _currentCoverArea; }
  void SetCurrentCoverArea(Ref<CoverArea> area) {
    _previousCoverArea = std::exchange(_currentCoverArea, std::move(area));
  }
  const Ref<CoverArea>& GetPreviousCoverArea() const { return _previousCoverArea; }
  void ResetPreviousCoverArea() { _previousCoverArea = nullptr; }

 protected:
  ~CoverMemory() = default;
  void FreeCoverArea();  // Releases the area, which stays the current one.
  void LoseCover();      // Releases the area and forgets the cover, so that the character may use it again.
  void ForgetCovers();

 private:
  Tracked _listener;
  Ref<Cover> _currentCover, _previousCover;
  Ref<CoverArea> _currentCoverArea, _previousCoverArea;
};

}  // namespace Tessarin

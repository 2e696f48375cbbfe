#pragma once

namespace Tessarin {

class Cover;
class CoverArea;

// Where an AI character stands in cover, and where it stood before. The cover tasks write it, and occupy the areas.
class CoverMemory {
 public:
  const Ref<Cover>& GetCurrentCover() const { return _currentCover; }
  void SetCurrentCover(Ref<Cover> cover);  // When that cover is destroyed, the current area is freed.
  bool WasPreviouslyInCover(const Cover* cover) const;  // The current cover counts, too.

  const Ref<CoverArea>& GetCurrentCoverArea() const { return _currentCoverArea; }
  void SetCurrentCoverArea(Ref<CoverArea> area) {
    _previousCoverArea = std::exchange(_currentCoverArea, std::move(area));
  }
  const Ref<CoverArea>& GetPreviousCoverArea() const { return _previousCoverArea; }
  void ResetPreviousCoverArea() { _previousCoverArea = nullptr; }

 protected:
  ~CoverMemory() = default;
  void FreeCoverArea();  // It stays the current one.
  void LoseCover();      // Frees the area and forgets the cover, so that it may be taken again.
  void ForgetCovers();

 private:
  Tracked _listener;
  Ref<Cover> _currentCover, _previousCover;
  Ref<CoverArea> _currentCoverArea, _previousCoverArea;
};

}  // namespace Tessarin

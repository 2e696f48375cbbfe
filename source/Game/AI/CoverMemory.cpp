/*
 * Tracks the current and previous cover and area, and listens to the current cover only, so that
 * its destruction frees the occupied area.
 */
#include "Game/AI/CoverMemory.h"

#include "Game/Missions/Room/Cover.h"

namespace Tessarin {

void CoverMemory::SetCurrentCover(Ref<Cover> cover) {
  if (_currentCover) _currentCover->OnDestruction.remove(&_listener);
  _previousCover = std::exchange(_currentCover, std::move(cover));
  if (_currentCover) _currentCover->OnDestruction.add(&_listener, [this](Landmark&) { FreeCoverArea(); });
}

bool CoverMemory::WasPreviouslyInCover(const Cover* cover) const {
  return cover && (_currentCover == cover || _previousCover == cover);
}

void CoverMemory::FreeCoverArea() {
  if (_currentCoverArea) _currentCoverArea->Leave();
}

void CoverMemory::LoseCover() {
  if (!_currentCover && !_currentCoverArea) return;
  FreeCoverArea();
  SetCurrentCover(nullptr);
  // SetCurrentCover has just moved the lost cover here, where WasPreviouslyInCover would still
  // find it.
  _previousCover = nullptr;
  SetCurrentCoverArea(nullptr);
}

void CoverMemory::ForgetCovers() {
  _currentCoverArea = nullptr;  // It was freed before, and may be somebody else's by now.
  LoseCover();
  // LoseCover returns early without a current cover, so the previous one is cleared here as well.
  _previousCover = nullptr;
  _previousCoverArea = nullptr;
}

}  // namespace Tessarin

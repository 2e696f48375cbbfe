/*
 * Searches a cover's areas through FindArea(), which takes them in list order, passes over null
 * entries and areas that aren't cover areas, and returns the first that the given test accepts.
 */
#include "Game/Missions/Room/Cover.h"

template struct reflect::Class<Tessarin::CoverArea, Tessarin::LandmarkArea, Tessarin::CoverAreaFields>;
template struct reflect::Class<Tessarin::Cover, Tessarin::Landmark, Tessarin::CoverFields>;

namespace Tessarin {

bool Cover::IsPreferredCoverHeight(CoverHeightPreference preference, const Cover& cover) {
  // For Low, the comparison on the right is false, so only covers whose IsHigh() is false pass;
  // for High it is true, and only high ones do.
  return preference == CoverHeightPreference::Any ||
         cover.IsHigh() == (preference == CoverHeightPreference::High);
}

CoverArea* Cover::FindArea(bool (*isWanted)(const CoverArea&)) const {
  for (const Ref<LandmarkArea>& each : GetAreas())
    if (auto* area = dynamic_cast<CoverArea*>(each.get()); area && isWanted(*area)) return area;
  return nullptr;
}

CoverArea* Cover::GetPriorityCoverArea() const {
  return FindArea([](const CoverArea& area) { return area.IsPriority() && area.IsAvailable(); });
}

CoverArea* Cover::GetHeavyShieldCoverArea() const {
  return FindArea([](const CoverArea& area) { return area.IsHeavyShield() && area.IsAvailable(); });
}

bool Cover::ContainsHeavyShieldArea() const {
  return FindArea([](const CoverArea& area) { return area.IsHeavyShield(); });
}

}  // namespace Tessarin

#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// A component beside a screen of the world map that sets the header up for that screen.
class IWorldMapHeaderConfigurer {
 public:
  virtual ~IWorldMapHeaderConfigurer() = default;
  virtual void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) = 0;
};

}  // namespace Tessarin

#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// A component on the object of a world map screen that adapts the header to that screen.
class IWorldMapHeaderConfigurer {
 public:
  virtual ~IWorldMapHeaderConfigurer() = default;
  virtual void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) = 0;
};

}  // namespace Tessarin

/*
 * Teaches the container to set up a VantorTime. The handler passes Initialize() the VantorCore of
 * the same tag, while the monotonic clock comes from Resolver without a tag, so the tag has no
 * part in choosing it.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Aldoran::Vantor::Time {

class DependencyResolution {
 public:
  class VantorTimeResolutionHandler : public DefaultResolutionHandler<VantorTime> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorTime& time) override {
      time.Initialize(container.GetInstance<Core::VantorCore>(tag),
                      Resolver::GetInstance<IMonotonicTimeProvider>());
    }
  };
};

}  // namespace Aldoran::Vantor::Time

template struct reflect::Class<Aldoran::Vantor::Time::DependencyResolution::VantorTimeResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Time::VantorTime>;

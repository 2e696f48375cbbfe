#pragma once
#include <memory>

#include "engine/core/Ref.h"

namespace engine {

// Base of what lives outside scenes and is held by std::shared_ptr. Its coroutines hold it too, until they
// end: one that loops for ever needs a stop_token whose source the service's owner stops. No coroutine in the
// constructor: nobody holds the service yet.
class Service : public Tracked, public std::enable_shared_from_this<Service> {};

}  // namespace engine

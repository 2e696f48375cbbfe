#pragma once
#include <memory>

#include "engine/core/Ref.h"

namespace engine {

// Base of objects that live outside scenes and are held by std::shared_ptr. A coroutine of a service holds
// the service until it ends, so one that loops for ever needs a stop_token, whose source the service's owner
// stops. Don't start a coroutine in the constructor, because no shared_ptr exists yet.
class Service : public Tracked, public std::enable_shared_from_this<Service> {};

}  // namespace engine

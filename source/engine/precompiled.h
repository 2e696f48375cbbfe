#pragma once
// Included before every source file: the standard containers and the words that all code is written with.
// Headers that change often stay out of it.
#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <exception>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Error.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Namespaces.h"
#include "engine/core/OnExit.h"
#include "engine/core/Ref.h"
#include "engine/frame/Loop.h"
#include "engine/reflection/Class.h"
#include "engine/tasks/Routine.h"
#include "engine/tasks/TaskSource.h"

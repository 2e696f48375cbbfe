#pragma once
// The engine layer's names are the everyday words of the whole code: Task, Event, Ref, Component, Text.
// The framework and the game see them without a prefix; a name of their own hides the engine's.

namespace engine {}
namespace Aldoran {
using namespace engine;
}
namespace Tessarin {
using namespace engine;
}

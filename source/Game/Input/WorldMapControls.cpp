/*
 * Defines the world map's actions, a press and a position each for the mouse and the primary
 * touch, and connects them to a receiver.
 */
#include "Game/Input/WorldMapControls.h"

namespace Tessarin {

// The action and scheme names are repeated as strings in the header, which looks them up there, so
// both places must change together.
static ActionMapDefinition DefineWorldMapInputMap() {
  return {.name = "WorldMapInputMap",
          .actions = {{"MousePress"},
                      {"MouseMove", InputAction::Kind::Value, true},
                      {"TouchPress"},
                      {"TouchMove", InputAction::Kind::Value, true}},
          .bindings = {{"MousePress", {"<Mouse>/press"}, "Mouse"},
                       {"MouseMove", {"<Mouse>/position"}, "Mouse"},
                       {"TouchPress", {"<Touchscreen>/primaryTouch/press"}, "Touchscreen"},
                       {"TouchMove", {"<Touchscreen>/primaryTouch/position"}, "Touchscreen"}},
          .schemes = {{"Mouse", "Mouse", InputDevice::Mouse, true},
                      {"Touchscreen", "Touchscreen", InputDevice::Touchscreen, true}}};
}

WorldMapControls::WorldMapControls() : InputControls(DefineWorldMapInputMap()) {}

void WorldMapControls::SetCallbacks(IWorldMapInputMapActions* receiver) {
  using Receiver = IWorldMapInputMapActions;
  // Each function receives all three phases of its action. A null receiver only removes the
  // previous one.
  SetReceiver<Receiver>(receiver, {{MousePress, &Receiver::OnMousePress},
                                   {MouseMove, &Receiver::OnMouseMove},
                                   {TouchPress, &Receiver::OnTouchPress},
                                   {TouchMove, &Receiver::OnTouchMove}});
}

}  // namespace Tessarin

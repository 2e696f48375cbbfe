#include "host/FightKeys.h"

#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "View/Mission/DashButton.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"
#include "View/Tutorial/DialogView.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "engine/canvas/Pointers.h"
#include "engine/display/WindowInput.h"
#include "engine/frame/LoopStep.h"
#include "engine/input/Input.h"
#include "player/Battlefield.h"
#include "player/Screen.h"

namespace {

using namespace engine;
using namespace Tessarin;
using player::Screen;

std::optional<Vec2> findTouchPoint(Key key) {
  const auto at = [](const std::vector<Vec2>& points, std::size_t index) {
    return index < points.size() ? std::optional(points[index]) : std::nullopt;
  };
  switch (key) {
    case Key::Space:
      if (const auto anywhere = at(Screen::findWidgets<DialogView>(), 0)) return anywhere;
      [[fallthrough]];
    case Key::PadRightTrigger:
    case Key::PadRightShoulder: return at(Screen::findWidgets<ShootButton>(), 0);
    case Key::LeftShift:
    case Key::PadLeftTrigger:
    case Key::PadLeftShoulder: return at(Screen::findWidgets<DashButton>(), 0);
    case Key::Digit1:
    case Key::PadWest: return at(Screen::findWidgets<SummonButton>(), 0);
    case Key::Digit2:
    case Key::PadNorth: return at(Screen::findWidgets<SummonButton>(), 1);
    case Key::Digit3:
    case Key::PadEast: return at(Screen::findWidgets<SummonButton>(), 2);
    case Key::E:
      return at(player::Battlefield::prompts(), 0);  // The game itself knows the pad's button for it.
    default: return std::nullopt;
  }
}

// Who has held the key since before a dialogue or a scene, or since the mission was loading, shoots after it.
Static<bool> wasInterrupted;

void shootWithHeldKey() {
  constexpr std::array shootKeys{Key::Space, Key::PadRightTrigger, Key::PadRightShoulder};
  const auto held = std::ranges::find_if(shootKeys, &Input::isHeld);
  const Hero* hero = held == shootKeys.end() ? nullptr : Scenes::find<Hero>();
  if (held == shootKeys.end() || (hero && !hero->GetShootingBehaviour())) {
    *wasInterrupted = false;
  } else if (!hero || hero->IsControlledByScriptedSequence() || !Pointers::enabled() ||
             !Screen::findWidgets<DialogView>().empty() || Screen::findWidgets<ShootButton>().empty()) {
    *wasInterrupted = true;
  } else if (std::exchange(*wasInterrupted, false) && !hero->GetShootingBehaviour()->IsPressingShoot()) {
    touchAgain(*held);
  }
}

// Not before the frame's keys are known: nobody would lift the touch of one that was let go just now.
const LoopHook eachFrame(LoopPlace::InputActions, [] {
  if (*touchPointOfKey) shootWithHeldKey();
});

}  // namespace

void letKeysTouchTheFight() {
  *touchPointOfKey = &findTouchPoint;
  // What the tutorial calls them: those to run, to shoot, to dash, and to call the first creature.
  *InteractPromptBase::KeyName = "E";
  *FTUEDialogView::KeyNames = {"key_WASD", "key_Space", "key_LeftShift", "key_Digit1"};
}

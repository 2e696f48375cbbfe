/*
 * Keeps the game clocks and runs each frame as a tree of steps built from the hooks that have been
 * registered by place. A frame first advances the clocks, then walks the tree: a step's callbacks
 * run before its parts, and the fixed steps repeat until their own clock has caught up. Work
 * posted from other threads waits behind a mutex until the tree reaches its place. Start-up and
 * shut-down hooks lie outside the tree and are looked up directly.
 */
#include "engine/frame/Loop.h"

#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/LogQueue.h"
#include "engine/core/OnExit.h"

namespace engine {
namespace {

const std::thread::id mainThread = std::this_thread::get_id();

// The list is created on first use, because hooks register from the static initialisers of other
// .cpp files, whose order is not fixed.
std::vector<std::pair<LoopPlace, void (*)()>>& hooks() {
  static std::vector<std::pair<LoopPlace, void (*)()>> all;
  return all;
}

struct Posted {
  std::mutex mutex;
  std::vector<std::function<void()>> functions;

  // Empties the list under the lock but lets the caller run the functions without it, so a
  // function may itself post; that work then waits for the next call.
  std::vector<std::function<void()>> take() {
    const std::lock_guard lock(mutex);
    return std::exchange(functions, {});
  }
};
Posted& posted() {
  static Posted& work = *new Posted;  // threads may still post while the program's statics go
  return work;
}

std::shared_ptr<const LoopStep> presentSteps;
bool inFrame = false;
bool startedUp = false;

void call(const std::function<void()>& function, const char* what) {
  try {
    function();
  } catch (...) { logError(std::current_exception(), what); }
}

void runPosted() {
  LogQueue::flush();
  for (const auto& function : posted().take()) call(function, "posted work failed");
}
const LoopHook postedWork(LoopPlace::PostedWork, &runPosted);

// Copies the hooks known at this moment. One registered later is missing from a tree that is
// already built.
LoopStep stepAt(LoopPlace place) {
  LoopStep step{place, {}, {}};
  for (const auto& [where, callback] : hooks())
    if (where == place) step.callbacks.emplace_back(callback);
  return step;
}

LoopStep group(LoopPlace first, LoopPlace last) {  // a place and those after it, up to the last, as its parts
  LoopStep step = stepAt(first);
  step.parts.emplace();
  for (auto place = static_cast<int>(first) + 1; place <= static_cast<int>(last); ++place)
    step.parts->push_back(stepAt(static_cast<LoopPlace>(place)));
  return step;
}

void runHooks(LoopPlace first, LoopPlace last, const char* what) {
  for (auto place = static_cast<int>(first); place <= static_cast<int>(last); ++place)
    for (const auto& callback : stepAt(static_cast<LoopPlace>(place)).callbacks) call(callback, what);
}

void refuseInFrame(const char* what) {
  if (inFrame) throw StateError(std::string(what) + " inside a frame");
}

}  // namespace

LoopHook::LoopHook(LoopPlace place, void (*callback)()) { hooks().emplace_back(place, callback); }

void Loop::frame(double realSeconds) {
  refuseInFrame("Loop::frame");
  inFrame = true;
  const OnExit done([] { inFrame = false; });
  // With timeScale 0.5 and maximumFrame 1/3, a frame of 2 seconds adds 2 to the real time but only
  // about 0.167 to the game time.
  unscaledDelta_ = std::max(realSeconds, 0.0);
  realTime_ += unscaledDelta_;
  delta_ = std::min(unscaledDelta_, static_cast<double>(maximumFrame)) * timeScale;
  gameTime_ += delta_;
  ++frameNumber_;
  steps();
  // This copy keeps the tree alive when a callback calls setSteps() while it is being walked.
  const auto current = presentSteps;
  run(*current);
}

void Loop::run(const LoopStep& step) {
  for (const auto& callback : step.callbacks) call(callback, "a step of the frame failed");
  if (!step.parts) return;
  for (const LoopStep& part : *step.parts)
    part.type == LoopPlace::FixedSteps ? runFixedSteps(part) : run(part);
}

// Time that doesn't fill a step is carried over: with steps of 0.05, a first frame of 0.12 runs at
// 0.05 and 0.10 and leaves 0.02. Step length and timeScale are read anew each time round, since a
// callback may change them.
void Loop::runFixedSteps(const LoopStep& step) {
  constexpr double rounding = 1e-6;  // Sums of frames and of steps differ in their last digits.
  // In whole microseconds: 0.05f is a little more than 0.05, which would delay a step by a frame after a minute.
  const auto stepSeconds = [] { return std::round(double{fixedStep} * 1e6) / 1e6; };
  const double frameDelta = delta_;
  const double frameTime = gameTime_;
  // The fixed clock moves along while switched off, or switching it on would run all the missed
  // steps at once.
  if (stepSeconds() <= 0) fixedTime_ += frameDelta;
  while (timeScale > 0 && stepSeconds() > 0 && fixedTime_ + stepSeconds() <= frameTime + rounding) {
    fixedTime_ += stepSeconds();
    delta_ = fixedStep;
    gameTime_ = fixedTime_;
    run(step);
  }
  delta_ = frameDelta;
  gameTime_ = frameTime;
}

void Loop::post(std::function<void()> function) {
  Posted& work = posted();
  const std::lock_guard lock(work.mutex);
  work.functions.push_back(std::move(function));
}

bool Loop::onMainThread() noexcept { return std::this_thread::get_id() == mainThread; }

void Loop::startUp() {
  if (std::exchange(startedUp, true)) return;
  runHooks(LoopPlace::StartUpFrame, LoopPlace::StartUpBoot, "a start-up hook failed");
}

void Loop::shutDown() {
  refuseInFrame("Loop::shutDown");
  runHooks(LoopPlace::ShutDownScenes, LoopPlace::ShutDownStorage, "shutting down failed");
  // Drops posted work without running it, including what the hooks above have just posted.
  posted().take();
  LogQueue::flush();
}

void Loop::reset() {
  shutDown();
  delta_ = unscaledDelta_ = gameTime_ = realTime_ = fixedTime_ = 0;
  frameNumber_ = 0;
  timeScale = 1;
  fixedStep = 0.05f;
  maximumFrame = 1.f / 3;
  targetFrameRate = 30;
  verticalSync = 0;
  startedUp = false;
  // The next call of steps() builds the default tree again from the hooks, which stay registered.
  presentSteps = nullptr;
}

LoopStep Loop::defaultSteps() {
  using enum LoopPlace;
  LoopStep frame = stepAt(Frame);
  frame.parts = {group(Arrivals, ServiceAnswers),
                 group(Input, PointerEvents),
                 group(FixedSteps, Contacts),
                 group(Update, ComponentUpdate),
                 stepAt(BehaviourTrees),
                 stepAt(Tweens),
                 group(Coroutines, Tasks),
                 group(Animation, NavigationAgents),
                 group(LateUpdate, TasksAfterLateUpdate),
                 group(Drawing, LayoutNotices),
                 group(EndOfFrame, TasksAtEndOfFrame),
                 group(CleanUp, Storage)};
  return frame;
}

const LoopStep& Loop::steps() {
  if (!presentSteps) setSteps(defaultSteps());
  return *presentSteps;
}

void Loop::setSteps(LoopStep frame) { presentSteps = std::make_shared<const LoopStep>(std::move(frame)); }

}  // namespace engine

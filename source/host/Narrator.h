#pragma once
#include "engine/scene/Component.h"
#include "engine/tasks/Steps.h"

namespace host {

struct NarratorFields {
  engine::List<engine::Text> _lines;
  float _pause = 1;  // seconds of game time between them
};

// Tells a few lines in the log.
class Narrator : public engine::Component, NarratorFields {
 protected:
  void onStart() override { startRoutine(tell()); }

 private:
  engine::Steps tell();
};

}  // namespace host

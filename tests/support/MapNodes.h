#pragma once
#include "Game/WorldMap/Node.h"
#include "GameData/Chapters.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "support/Touches.h"

namespace Tessarin {

// Returns the mission's node on the world map, or null if the map shows another chapter.
inline Node* findNode(std::string_view missionId) {
  for (Node* node : Scenes::findAll<Node>())
    if (node->GetMission() && node->GetMission()->identifier == missionId) return node;
  return nullptr;
}

inline Node& getNode(std::string_view missionId) {
  if (Node* node = findNode(missionId)) return *node;
  throw NotFoundError(std::string(missionId));
}

inline void tapNode(std::string_view missionId) {
  tap(getNode(missionId).object().findBelow<Button>()->object());
}

}  // namespace Tessarin

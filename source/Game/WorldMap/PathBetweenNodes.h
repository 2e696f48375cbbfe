#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
}

namespace Tessarin {

class Growing2DLineRenderer;
class Node;

struct PathBetweenNodesFields {
  Ref<LineRenderer> _lineRenderer;
  Ref<Growing2DLineRenderer> _animatedLineRenderer;
  Ref<PathBetweenNodesConfiguration> _config;
};

// The line from a mission to one that needs it.
class PathBetweenNodes final : public Component, PathBetweenNodesFields {
 public:
  // The style chooses the colour of an open path. One without an entry is invisible.
  void Setup(Node& fromNode, Node& toNode, std::string_view styleKey);
  void SetColor(Color color);
  Task<> DoAnimateUnlock(Curve curve, float durationSeconds);

  const Ref<Node>& GetFromNode() const { return _fromNode; }
  const Ref<Node>& GetToNode() const { return _toNode; }

 protected:
  void onCreated() override;

 private:
  bool _isAnimating = false;
  Color _unlockedColor;
  Ref<Node> _fromNode, _toNode;
};

}  // namespace Tessarin

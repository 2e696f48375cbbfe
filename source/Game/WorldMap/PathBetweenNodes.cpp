/*
 * Draws the line between two mission nodes and lets it open. Setup() lays a plain line from one to
 * the other; DoAnimateUnlock() grows a second one in the open colour between the same nodes, then
 * recolours the first and hides the second. It needs Setup() first, which supplies that colour.
 */
#include "Game/WorldMap/PathBetweenNodes.h"

#include "Game/WorldMap/Node.h"
#include "TechnicalArt/Growing2DLineRenderer.h"
#include "engine/canvas/Rectangle.h"
#include "engine/rendering/LineRenderer.h"

template struct reflect::Class<Tessarin::PathBetweenNodes, engine::Component,
                               Tessarin::PathBetweenNodesFields>;

namespace Tessarin {

void PathBetweenNodes::onCreated() {
  _animatedLineRenderer->OnAnimationCompleted.add(this, [this] { _isAnimating = false; });
}

void PathBetweenNodes::Setup(Node& fromNode, Node& toNode, std::string_view styleKey) {
  _fromNode = &fromNode;
  _toNode = &toNode;
  const Color* color = _config->UnlockedColors.find(styleKey);
  _unlockedColor = color ? *color : Color{0, 0, 0, 0};
  // A path to a node that is still Unlocking looks locked, because DoAnimateUnlock() has yet to
  // open it.
  const bool isLocked =
      toNode.GetNodeState() == Node::State::Locked || toNode.GetNodeState() == Node::State::Unlocking;
  SetColor(isLocked ? _config->LockedColor : _unlockedColor);

  const auto endAt = [](const Node& node) {
    const Vec2 anchored = node.object().find<Rectangle>()->anchoredPosition();
    return Vec3{anchored.x, anchored.y, node.transform().localPosition().z};
  };
  // The points come from the nodes' anchored and local positions, so the renderer mustn't take
  // them as world coordinates.
  _lineRenderer->worldSpace = false;
  _lineRenderer->points = {endAt(fromNode), endAt(toNode)};
  _lineRenderer->widthMultiplier = _config->LineWidthMultiplier;

  _animatedLineRenderer->object().setActive(false);
  _animatedLineRenderer->Setup(*fromNode.object().find<Rectangle>(), *toNode.object().find<Rectangle>(),
                               _unlockedColor, _config->LineWidthMultiplier);
}

void PathBetweenNodes::SetColor(Color color) { _lineRenderer->startColor = _lineRenderer->endColor = color; }

Task<> PathBetweenNodes::DoAnimateUnlock(Curve curve, float durationSeconds) {
  SetColor(_config->LockedColor);
  // Set before the start, so that a completion raised within StartGrowAnimation() still ends the
  // loop below.
  _isAnimating = true;
  _animatedLineRenderer->object().setActive(true);
  _animatedLineRenderer->StartGrowAnimation(std::move(curve), durationSeconds);
  // A path that goes back to its pool in the middle of it doesn't grow any more.
  while (_isAnimating && activeAndEnabled()) co_await nextFrame();
  SetColor(_unlockedColor);
  _animatedLineRenderer->object().setActive(false);
}

}  // namespace Tessarin

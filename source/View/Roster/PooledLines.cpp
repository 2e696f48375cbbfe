/*
 * Resizes the pooled labels to the number of texts first, so that each text has a label at its own
 * index.
 */
#include "View/Roster/PooledLines.h"

#include "Utilities/Pooling/ResizePooled.h"
#include "engine/canvas/Label.h"

namespace Tessarin {

void PooledLines::Show(const std::vector<std::string>& texts, GameObjectPoolerComponent& pool,
                       SceneObject& parent) {
  ResizePooled(_lines, texts.size(), pool, parent);
  for (std::size_t i = 0; i < texts.size(); ++i) _lines[i]->setText(texts[i]);
}

}  // namespace Tessarin

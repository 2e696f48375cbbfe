/*
 * Gives access to the shared RenderQuality, whose holder is constructed on first use.
 */
#include "engine/rendering/RenderQuality.h"

#include "engine/frame/Static.h"
namespace engine {

RenderQuality& RenderQuality::current() {
  static Static<RenderQuality> quality;
  return *quality;
}

}  // namespace engine

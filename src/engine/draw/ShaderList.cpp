/*
 * Hands the record's warm-up to the renderer, which does nothing while there is no painter.
 */
#include "engine/draw/ShaderList.h"
#include "engine/draw/Renderer.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE_RECORD(ShaderList) {}

void ShaderList::WarmUp() const { Renderer::WarmUp(); }

}  // namespace engine

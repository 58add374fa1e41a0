/*
 * Chooses the photograph of a model by its template, part and view, and shows it as the widget's
 * texture from Awake() on and after each SetModel().
 */
#include "engine/ui/ModelPhoto.h"
#include <utility>
#include "engine/draw/pictures/ModelPicture.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(ModelPhoto) { FIELDS(model, focus, yaw, pitch, zoom, pixels); }

void ModelPhoto::Awake() {
    TextureWidget::Awake();
    Show();
}

void ModelPhoto::SetModel(std::string to, std::string part) {
    model = std::move(to);
    focus = std::move(part);
    Show();
}

void ModelPhoto::Show() {
    // Without a model, the present texture stays.
    if (!model.empty()) SetTexture(&ModelPicture::Of(model, focus, yaw, pitch, zoom, pixels));
}

}  // namespace engine

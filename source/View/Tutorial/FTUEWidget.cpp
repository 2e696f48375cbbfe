/*
 * Instantiates the reflection of the widget's fields and a Callable for each handler that
 * animation clips call.
 */
#include "View/Tutorial/FTUEWidget.h"

#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::FTUEWidget, engine::Component, Tessarin::FTUEWidgetFields>;
template struct engine::Callable<&Tessarin::FTUEWidget::HandleOpeningAnimationFinished>;
template struct engine::Callable<&Tessarin::FTUEWidget::HandleClosingAnimationFinished>;

/*
 * Instantiates the reflection of the anchors component, whose methods are in the header.
 */
#include "Game/Presentation/Widgets/WidgetsAnchors.h"

template struct reflect::Class<Tessarin::WidgetsAnchors, engine::Component, Tessarin::WidgetsAnchorsFields>;

/*
 * Instantiates the reflection template that binds the session component to its struct of
 * references, at a place where the headers for those references are included.
 */
#include "Application/TessarinSessionBehaviour.h"

#include "Data/Configurations/ScreenConfigurations.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Loading/FontManager.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "View/Popups/BlurredScreenshotter.h"
#include "engine/camera/Camera.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TessarinSessionBehaviour, engine::Component,
                               Tessarin::TessarinSessionFields>;

/*
 * Instantiates the reflection data for PersistentViewProvider, a Component with its own fields
 * struct.
 */
#include "View/PersistentViewProvider.h"

template struct reflect::Class<Tessarin::PersistentViewProvider, engine::Component,
                               Tessarin::PersistentViewProviderFields>;

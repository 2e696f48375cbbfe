/*
 * Instantiates the reflection data that ties OfferwallView to its base, TessarinView.
 */
#include "View/OfferwallView.h"

template struct reflect::Class<Tessarin::OfferwallView, Tessarin::TessarinView>;

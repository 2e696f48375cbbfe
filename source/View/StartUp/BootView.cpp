/*
 * Registers the boot view for reflection, without behaviour of its own.
 */
#include "View/StartUp/BootView.h"

template struct reflect::Class<Tessarin::BootView, Tessarin::TessarinView>;

#include "View/WaitingView.h"

template struct reflect::Class<Tessarin::WaitingView, Tessarin::TessarinView>;

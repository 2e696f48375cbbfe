/*
 * Registers the optional consent view and its refusal text for reflection.
 */
#include "View/StartUp/OptionalConsentView.h"

template struct reflect::Class<Tessarin::OptionalConsentView, Tessarin::ConsentView,
                               Tessarin::OptionalConsentViewFields>;

/*
 * Instantiates the reflection of the templates' base, with Id as its field.
 */
#include "Data/Templates/Template.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::Template, engine::Asset, Tessarin::TemplateFields>;

/*
 * Gives reflection the class Sequence, as an asset with the fields of SequenceFields.
 */
#include "framework/UserExperience/Sequence.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::UserExperience::Sequence, engine::Asset,
                               Aldoran::UserExperience::SequenceFields>;

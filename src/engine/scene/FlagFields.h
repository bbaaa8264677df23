#pragma once

#include "engine/scene/Fields.h"

// For whoever describes a list of flags: the standard library packs them, so none can be read into its place.
template <>
inline void ReadField(std::vector<bool>& field, const nlohmann::ordered_json& value, FieldContext& context) {
    if (!fields::IsList(value)) return context.Report("a list is wanted");
    field.assign(fields::Count(value), false);
    for (std::size_t i = 0; i < field.size(); ++i) {
        bool flag = false;
        fields::ReadValue(flag, fields::At(value, i), context);
        field[i] = flag;
    }
}

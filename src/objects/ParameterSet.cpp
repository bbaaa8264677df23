/*
 * Reads and writes the level record of one placed object. A subclass names its keys once in
 * ListKeys, which serves both ways, as the RecordKeys it gets either reads or writes. Load ends in
 * UpdateChild, where Configure hands the new values on.
 */
#include "objects/ParameterSet.h"

#include "engine/scene/Fields.h"
#include "objects/AttributeLoader.h"

void ParameterSet::Load(const JsonNode& node) {
    RecordKeys keys = RecordKeys::Reading(node);
    ListKeys(keys);
    if (_helper) _helper->Info.ForceVisible = node["helper"].AsBool();
    AttributeLoader::LoadAttributes(node, _attribute);
    _setAttributes = true;
    UpdateChild();
}

JsonNode ParameterSet::Save() {
    JsonNode record = JsonNode::Object();
    RecordKeys keys = RecordKeys::Writing(record);
    ListKeys(keys);
    if (_helper) record.Set("helper", _helper->Info.ForceVisible);
    if (!_attribute.Attributes.empty()) AttributeLoader::SaveAttributes(record, _attribute);
    return record;
}

void ParameterSet::UpdateChild() {
    // The flag is set by Load and used up here, so later calls just run Configure.
    if (std::exchange(_setAttributes, false)) AttributeLoader::SetAttribute(_attribute);
    Configure();
}

void ParameterSet::Describe(Fields& fields) {
    fields("_attribute", _attribute);
    fields("_helper", _helper);
}

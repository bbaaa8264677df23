#pragma once

#include "core/serialization/RecordKeys.h"
#include "level/ISaveable.h"
#include "objects/AttributeSelector.h"
#include "objects/VisibilityHelper.h"

// What a level file says of one placed object. Most values go straight to the behaviour that acts in the
// race.
class ParameterSet : public Component, public ISaveable {
public:
    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void UpdateChild();  // after a change of the values

    void Describe(Fields& fields) override;

protected:
    virtual void ListKeys(RecordKeys& keys) = 0;
    virtual void Configure() {}  // whatever depends on the new values

    AttributeSelector _attribute;
    Ref<VisibilityHelper> _helper;

private:
    bool _setAttributes = false;  // the parts don't have their looks yet
};

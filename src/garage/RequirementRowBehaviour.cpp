/*
 * Shows one requirement as its status text and one of two images, set afresh on Init and whenever
 * the row is enabled.
 */
#include "garage/RequirementRowBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"

template struct Registered<RequirementRowBehaviour>;

void RequirementRowBehaviour::Describe(Fields& fields) {
    fields("_enabledImage", _enabledImage);
    fields("_disabledImage", _disabledImage);
    fields("_label", _label);
}

void RequirementRowBehaviour::Init(std::shared_ptr<BikeRequirementInfo> req) {
    _requirement = std::move(req);
    Setup();
}

void RequirementRowBehaviour::Setup() {
    // OnEnable may come before Init has handed over a requirement; the row then stays as it is.
    if (!_requirement) return;
    _label->SetText(_requirement->GetStatusInfo());
    bool isDone = _requirement->IsDone();
    EngineUiExtensions::TrySetSceneObjectActive(_enabledImage, isDone);
    EngineUiExtensions::TrySetSceneObjectActive(_disabledImage, !isDone);
}

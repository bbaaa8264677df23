#pragma once

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

// A strip of plants, stones or snow along the road, upright at its front or back edge. It hangs below a
// stretch of road and takes its line from that.
class RoadEdge : public Component {
public:
    void Describe(Fields& fields) override;
    void OnStart() override;

private:
    Ref<::Material> Material;
    bool IsBack = false;
    float Below = 0.6f;  // how far it reaches from the edge of the road, in units
    float Above = 0.7f;
    float Width = 10;  // of one picture
    float Depth = 0;   // in front of the edge
    int SortingOrder = 1;
};

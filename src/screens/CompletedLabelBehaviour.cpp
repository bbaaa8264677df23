#include "engine/scene/Fields.h"
#include "screens/PostGameCoinBehaviour.h"

// Stands in for the counting of coins where there are none.
class CompletedLabelBehaviour : public PostGameCoinBehaviour {
public:
    void OnEnable() override { StartRoutine(GoOn()); }

private:
    Routine GoOn() {
        co_await Seconds(0.3);
        CountingDone();
    }
};

template struct Registered<CompletedLabelBehaviour>;

#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"

namespace {
// A scene may hold a button to connect anew. It stays hidden: the window of the lost line offers the way back.
class ResetConnectView : public Component {
    void OnCreate() override { node->SetActive(false); }

    Ref<Button> btn_resetConnect;
    VIEW(ResetConnectView)
};
PARTS(ResetConnectView, Component, OPTIONAL, btn_resetConnect)
}  // namespace

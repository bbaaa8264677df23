#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

// Adds something to the text beside it whenever that is shown. No template has it yet.
class AppendToTextBehaviour : public Component {
public:
    void Describe(Fields& fields) override {
        fields("Append", Append);
        fields("BeforePunctuation", BeforePunctuation);
    }
    void OnEnable() override {
        Ref<Label> label = Get<Label>();
        std::string text = label->Text();
        bool hasMark = !text.empty() && std::string_view("!.?").find(text.back()) != std::string::npos;
        text.insert(text.size() - (hasMark && BeforePunctuation ? 1 : 0), Append);
        label->SetText(text);
    }

private:
    std::string Append;
    bool BeforePunctuation = true;
};

template struct Registered<AppendToTextBehaviour>;

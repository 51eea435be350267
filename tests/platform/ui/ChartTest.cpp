#include "platform/graphics/Window.h"
#include "platform/ui/HistoryChart.h"
#include "platform/ui/InterfaceFixture.h"
#include "platform/ui/SharesChart.h"
#include "platform/ui/Text.h"
#include "support/Pictures.h"

namespace {

class ChartTest : public InterfaceFixture {
protected:
    ~ChartTest() override { Window::Close(); }

    template <typename Kind>
    Kind& Make(const char* part, const char* size) {
        Pictures::OpenWindow({1000, 800});
        Build(
            R"(<Object name="Camera"><Camera/></Object><Object name="Paper"><RectTransform anchor="fill"/><Sheet color="light"/></Object>
                 <Include file="panels/parts/)" +
            std::string(part) + R"(.xml" name="Chart"><RectTransform size=")" + size + R"("/></Include>)");
        return Get<Kind>("Chart");
    }
    // The visible texts, from the left.
    std::vector<Text*> Shown() const {
        std::vector<Text*> shown;
        for (Text* text : Find("Chart").GetInChildren<Text>())
            if (text->Object().IsActiveInTree() && !text->GetText().empty() &&
                text->Rect().LocalScale().x > 0.0f)
                shown.push_back(text);
        return shown;
    }
    std::string Read() const {
        std::string all;
        for (const Text* text : Shown())
            all += text->GetText() + "|";
        return all;
    }
    void ExpectNothingOverlaps() const {
        const std::vector<Text*> shown = Shown();
        for (std::size_t i = 0; i < shown.size(); ++i)
            for (std::size_t other = 0; other < i; ++other)
                EXPECT_TRUE(shown[i]->Rect().WorldArea().Common(shown[other]->Rect().WorldArea()).IsEmpty())
                    << shown[i]->GetText() << " lies on " << shown[other]->GetText();
    }
    void Shoot(const std::string& name) {
        Step(3);
        Pictures::Save("chart " + name);
    }
};

std::vector<std::string> Before(std::size_t count) {
    std::vector<std::string> names;
    for (std::size_t i = count; i-- > 0;)
        names.push_back(i == 0 ? "t" : "t-" + std::to_string(i));
    return names;
}

} // namespace

TEST_F(ChartTest, SharesStandInRowsWithOneScale) {
    auto& chart = Make<SharesChart>("Shares Chart", "420 0");
    chart.Redraw(); // of nothing
    Shoot("empty");
    chart.categories = {"The middle", "The League of the Free Northern Cities", "Others"};
    chart.series = {{"", {45.04f}}, {"", {54.0f}}, {"", {0.96f}}};
    chart.Redraw();
    Shoot("shares");
    EXPECT_EQ(Read(), "The middle|The League of the Free Northern Cities|Others|45.0 %|54.0 %|1.0 %|");
    ExpectNothingOverlaps();
    EXPECT_GT(Rect("Chart").Height(), 100.0f);
}

TEST_F(ChartTest, AHistoryHasRoundRulesThatEncloseItsLimit) {
    auto& chart = Make<HistoryChart>("History Chart", "620 300");
    const struct {
        const char* name;
        std::vector<float> points;
        std::vector<float> limit;
        const char* begins;
    } cases[] = {
        {"votes", {51, 47, 50, 48, 49}, {51}, "|47|48|49|50|51|"},
        {"one", {7}, {}, "6|7|8|"},
        {"far from its limit", {-3, 12, 9}, {140}, "-50|0|50|100|150|"},
        {"at its limit", {40, 44, 51}, {51}, "40|45|50|55|"},
    };
    for (const auto& drawn : cases) {
        chart.series = {{"", drawn.points}, {"", drawn.limit}};
        chart.categories = Before(drawn.points.size());
        chart.Redraw();
        Shoot(drawn.name);
        EXPECT_TRUE(Read().find(drawn.begins) != std::string::npos) << drawn.name << ": " << Read();
        ExpectNothingOverlaps();
    }

    chart.series = {{"", {}}};
    for (int i = 0; i < 300; ++i)
        chart.series[0].points.push_back(static_cast<float>((i * 37) % 90));
    chart.categories = Before(300);
    chart.Redraw();
    Shoot("long");
    ExpectNothingOverlaps();
    EXPECT_TRUE(Read().find("t-100|t-50|t|") != std::string::npos) << Read();
}

#pragma once

#include "platform/graphics/Color.h"
#include "ui/framework/panels/PopupPanel.h"

#include <glm/vec2.hpp>

#include <deque>
#include <functional>
#include <string>
#include <vector>

class Button;
class CanvasGroup;
class ColumnLayout;
class RectTransform;
class ScrollView;
class Text;

// The one prompt of the game: every question, warning and notice that needs an answer.
//
// The latest comes first; one that it displaces comes back after it. A caller makes a record for each prompt
// and leaves it alone from then on:
//
//   const auto question = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
//   question->subtitleData = "Are you sure?";
//   question->buttonTextData_1 = "No";
//   question->buttonTextData_2 = "Yes";
//   question->buttonAction_2 = [] { FrameLoop::Quit(); };
//   Panels::Instance()->ConfirmationPanel()->Setup(question);
class ConfirmationPanel : public PopupPanel {
public:
    using Action = std::function<void()>;

    enum class PanelStyle { Wide = 0, Narrow = 1 };
    enum class PanelAlignment {
        Center = 0,
        Left = 1,
        Right = 2,
        Top = 3,
        Bottom = 4,
        BottomLeft = 5,
        BottomRight = 6,
        TopLeft = 7,
        TopRight = 8
    };
    enum class TextAlignment { Center = 0, Left = 1, Right = 2 };
    enum class SeverityType { Default = 0, Info = 1, Warning = 2 };

    struct Answer {
        std::string caption;
        Action action;
    };

    struct BaseConfirmationPanelData : Referable {
        std::string titleData;
        std::string subtitleData;
        PanelStyle panelStyle = PanelStyle::Wide;
        // Runs once when the prompt ends without a button: the player cancelled it, or it was put away.
        Action onDismiss;

        virtual std::vector<Answer> Answers() const = 0;
    };

    // Buttons without a caption aren't shown. The last one is the main one.
    struct ConfirmationPanelData : BaseConfirmationPanelData {
        PanelAlignment panelAlignment = PanelAlignment::Center;
        TextAlignment textAlignment = TextAlignment::Center;
        SeverityType severityType = SeverityType::Default;
        std::string buttonTextData_1;
        Action buttonAction_1;
        std::string buttonTextData_2;
        Action buttonAction_2;
        std::string buttonTextData_3;
        Action buttonAction_3;

        std::vector<Answer> Answers() const override;
    };

    // Asks for a rating. It has a close button, and stands where the prompt before it stood.
    struct ReviewPanelData : BaseConfirmationPanelData {
        Action onReviewPositive;
        Action onReviewNegative;
        Action onReviewSkip;

        std::vector<Answer> Answers() const override;
    };

    static void Describe(Description<ConfirmationPanel>& description);

    void Setup(const Ref<BaseConfirmationPanelData>& data);
    // What is on the screen, or none.
    const Ref<BaseConfirmationPanelData>& CurrentPanelData() const { return currentPanelData; }
    // Ends the prompt on the screen, as every button does before its own action.
    void NextConfirmationPanelOrHide();
    // It has settled itself, whether it is on the screen or waits.
    void Withdraw(const Ref<BaseConfirmationPanelData>& data);

    // Drops the waiting prompts too.
    void Hide() override;
    int FocusPriority() const override { return 10; }

    // Cancels the prompt, once it is wholly there.
    void OnCloseButtonClick() override;

protected:
    void OnCreated() override;
    void Move(bool isIn) override;

private:
    void LayOut(const BaseConfirmationPanelData& data);
    void LayOutText(const BaseConfirmationPanelData& data);
    void LayOutAnswers(const std::vector<Answer>& shown, bool isNarrow);
    void OnAnswer(int answer);
    void OnMainAnswer();
    void OnSkip();
    const Color& TitleColorOf(SeverityType severity) const;

    float wideWidth = 0.0f;
    float narrowWidth = 0.0f;
    Ref<Text> titleText;
    Ref<SceneObject> titleContainer; // with the rule under it
    Ref<Text> mainText;
    Ref<ScrollView> page;                  // with it
    std::vector<Ref<Button>> plainButtons; // for all answers but the last
    Ref<Button> mainButton;
    Ref<Button> closeButton;
    Ref<SceneObject> answerRow;
    Ref<SceneObject> answers; // the row, and the main button below it where three are too many for one row
    Color warningTitleColor;
    Color infoTitleColor;
    Color defaultTitleColor;
    Ref<CanvasGroup> blocker;
    Ref<ColumnLayout> room;
    Ref<RectTransform> panelRect;

    Ref<BaseConfirmationPanelData> currentPanelData;
    std::deque<Ref<BaseConfirmationPanelData>> confirmationPanelQueue;
};

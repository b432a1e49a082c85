/*
 * Builds the FAQ dialog from an empty reading panel and a FAQDialogContentBuilder, which fills the
 * panel's list in its own Start.
 */
using Engine.UI.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.Hud.Support.Faq;

internal static class FaqTemplate
{
    public static ReadingPanel Add(SceneObject page)
    {
        var panel = page.AddReadingPanel("Questions and answers");
        // AllowsNone lets the open question be closed again. The scroller goes on the list's own
        // object because it takes that object's height as the visible part of the list.
        page.AddComponent(
            new FAQDialogContentBuilder
            {
                ContentParent = panel.List.Content!.SceneObject,
                Questions = page.AddComponent(new ToggleGroup { AllowsNone = true }),
                QuestionScrollToTop = panel.List.SceneObject.AddComponent(new FAQQuestionScrollToTop { List = panel.List }),
            }
        );
        return panel;
    }
}

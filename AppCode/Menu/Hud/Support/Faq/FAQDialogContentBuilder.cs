/*
 * Turns the shipped FAQ text into the rows of a scrolling list. On Start it parses the document
 * and adds objects under ContentParent in document order: a heading row, a question row with a
 * hidden answer, or a tip row with its body in view. A question is a Toggle in the shared group;
 * its change handler shows or hides the answer, turns the arrow and asks QuestionScrollToTop to
 * bring the row up.
 */
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Hud.Support.Faq;

/// <summary>Fills the FAQ's list when it is first shown. One question at a time shows its answer; tips are always open.</summary>
public sealed class FAQDialogContentBuilder : Component
{
    private const float RowHeight = 48f;
    private const float TipHeight = 32f;
    private const int LongestName = 32;

    private static readonly ControlLook QuestionLook = new() { Hover = new StateLook { Tint = new Color(1.5f, 1.5f, 1.5f) } };

    public required SceneObject ContentParent { get; init; }

    public required ToggleGroup Questions { get; init; }

    public required FAQQuestionScrollToTop QuestionScrollToTop { get; init; }

    /// <summary>The name of an entry's object: the prefix and the beginning of its text.</summary>
    public static string CreateObjectName(string prefix, string? text)
    {
        // Splitting at white space and joining with single spaces brings a text of several lines
        // onto one; null counts as empty.
        var words = string.Join(' ', (text ?? "").Split([' ', '\t', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries));
        // The cut after 32 characters may fall inside a word, and a space left at the cut is
        // trimmed. Empty text gives the prefix alone, without the dash.
        return words.Length == 0 ? prefix : $"{prefix} - {words[..Math.Min(words.Length, LongestName)].TrimEnd()}";
    }

    protected override void Start()
    {
        foreach (var block in FAQDocument.Parse(FAQDocument.ReadShipped()))
        {
            var title = FAQDocument.ToRichText(block.Text);
            switch (block.Type)
            {
                case FAQContentBlockType.Header:
                    AddEntry("FAQ Header", block.Text, RowHeight).Fill().AddText(title, Lettering.Display(22f), Palette.Amber);
                    break;
                case FAQContentBlockType.Question:
                    // Arguments are evaluated from left to right, so the question's row joins the
                    // list before its answer and stands above it.
                    AddQuestion(AddEntry("FAQ Question", block.Text, RowHeight), title, AddBody("FAQ Body", block.Body));
                    break;
                case FAQContentBlockType.Tip:
                    AddEntry("FAQ Tip", block.Text, TipHeight).Fill(left: 16f).AddText(title, Lettering.Display(17f), Palette.GoLine);
                    AddBody("FAQ Tip Body", block.Body);
                    break;
            }
        }
    }

    private void AddQuestion(SceneObject row, string title, SceneObject answer)
    {
        var surface = row.Fill().AddSurface(Surfaces.Row, leans: false);
        row.Fill(left: 16f, right: 40f).AddText(title, Lettering.Value with { Size = 17f, Wraps = false });
        var arrow = row.Inside(Edge.Right, 16f, 16f, 14f).Fill().AddIcon("next", Palette.Amber);
        row.AddComponent<ButtonClickSound>();
        // The answer starts hidden; from here on OnToggled ties it to the state of the toggle.
        answer.IsActive = false;
        row.AddComponent(
                new Toggle
                {
                    Group = Questions,
                    TargetGraphic = surface,
                    Look = QuestionLook,
                }
            )
            .Changed.Add(OnToggled);

        void OnToggled(bool isOpen)
        {
            answer.IsActive = isOpen;
            arrow.Rect.LocalEulerAngles = new Vector3(0f, 0f, isOpen ? -90f : 0f);
            // Closing does not scroll. The answer has to be active by now, because ScrollTo
            // rebuilds the layout and measures the list with the answer in it.
            if (isOpen)
                QuestionScrollToTop.ScrollTo(row.Rect);
        }
    }

    private SceneObject AddEntry(string kind, string text, float height)
    {
        var entry = ContentParent.Cell(height: height);
        entry.Name = CreateObjectName(kind, text);
        return entry;
    }

    private SceneObject AddBody(string kind, string? markdown)
    {
        var body = ContentParent.Cell();
        body.Name = CreateObjectName(kind, markdown);
        body.AddComponent(new VerticalGroup { Padding = new Padding(16, 16, 4, 10), ExpandsWidth = true });
        body.Cell().AddText(FAQDocument.ToRichText(markdown), Lettering.Body, Palette.Steel);
        return body;
    }
}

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

    private static readonly ControlLook QuestionLook = new() { Hover = new StateLook { Tint = new Color(1.5f, 1.5f, 1.5f) } };

    public required SceneObject ContentParent { get; init; }

    public required ToggleGroup Questions { get; init; }

    public required FAQQuestionScrollToTop QuestionScrollToTop { get; init; }

    protected override void Start()
    {
        foreach (var block in FAQDocument.Parse(FAQDocument.ReadShipped()))
        {
            var title = FAQDocument.ToRichText(block.Text);
            switch (block.Type)
            {
                case FAQContentBlockType.Header:
                    ContentParent.Cell(height: RowHeight).AddText(title, Lettering.Display(22f), Palette.Amber);
                    break;
                case FAQContentBlockType.Question:
                    AddQuestion(title, block.Body);
                    break;
                case FAQContentBlockType.Tip:
                    ContentParent.Cell(height: 32f).Fill(left: 16f).AddText(title, Lettering.Display(17f), Palette.GoLine);
                    AddBody(block.Body);
                    break;
            }
        }
    }

    private void AddQuestion(string title, string? answer)
    {
        var row = ContentParent.Cell(height: RowHeight);
        var surface = row.AddSurface(Surfaces.Row, leans: false);
        row.Fill(left: 16f, right: 40f).AddText(title, Lettering.Value with { Size = 17f, Wraps = false });
        var arrow = row.Inside(Edge.Right, 16f, 16f, 14f).Fill().AddIcon("next", Palette.Amber);
        row.AddComponent<ButtonClickSound>();
        var body = AddBody(answer);
        body.IsActive = false;
        row.AddComponent(
                new Toggle
                {
                    Group = Questions,
                    TargetGraphic = surface,
                    Look = QuestionLook,
                }
            )
            .Changed.Add(isOpen =>
            {
                body.IsActive = isOpen;
                arrow.Rect.LocalEulerAngles = new Vector3(0f, 0f, isOpen ? -90f : 0f);
                if (isOpen)
                    QuestionScrollToTop.ScrollTo(row.Rect);
            });
    }

    private SceneObject AddBody(string? markdown)
    {
        var body = ContentParent.Cell();
        body.AddComponent(new VerticalGroup { Padding = new Padding(16, 16, 4, 10), ExpandsWidth = true });
        body.Cell().AddText(FAQDocument.ToRichText(markdown), Lettering.Body, Palette.Steel);
        return body;
    }
}

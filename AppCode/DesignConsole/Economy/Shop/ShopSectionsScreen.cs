/*
 * Lists the shop's sections with their offers and lets a tester add or drop sections at the end.
 * It works on the very list and set it is given, so edits reach the caller's configuration, and
 * the open sections are remembered by whoever owns the set. Toggles and groups ask that set
 * through callbacks, so folding needs no rebuild, whereas a change to the list does.
 */
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using PDLX.Menu.Shop;

namespace PDLX.DesignConsole.Economy.Shop;

/// <summary>Lists the sections of the shop, each folded behind a toggle "position:number to choose:number of offers".</summary>
internal sealed class ShopSectionsScreen(List<ShopConfiguration.ShopItemList> sections, HashSet<ShopConfiguration.ShopItemList> expanded)
    : CheatScreen
{
    protected override void Build()
    {
        foreach (var (index, section) in sections.Index())
        {
            // The caption is fixed at build time. "2:3:7" is the third section, which chooses 3
            // from 7 offers, for example 5 ordinary ones and 2 for the final slot.
            AddToggle(
                $"{index}:{section.NumberToChoose}:{section.Offers.Count + section.FinalSlotOffers.Count}",
                () => expanded.Contains(section),
                isOpen => _ = isOpen ? expanded.Add(section) : expanded.Remove(section)
            );
            // The spread runs the iterator to its end here, so the details of folded sections are
            // created as well.
            AddGroup(() => expanded.Contains(section), [.. CreateDetails(section)]);
            AddSpace();
        }

        AddRow(new DesignConsoleButtonControl("Add", AppendSection), new DesignConsoleButtonControl("Remove", RemoveLastSection));
    }

    private static IEnumerable<DesignConsoleControl> CreateDetails(ShopConfiguration.ShopItemList section)
    {
        yield return new DesignConsoleTextFieldControl(
            "Number To Choose",
            $"{section.NumberToChoose}",
            text => section.NumberToChoose = int.TryParse(text, out var number) ? number : 0
        );
        if (section.Header is { } header)
            yield return CreateViewRow(header.ID, () => CreateSectionHeaderScreen(header));
        // OfType passes over nulls and entries of other types, so there can be fewer rows than the
        // caption counts.
        foreach (var offer in section.Offers.OfType<ShopOffer>())
            yield return CreateViewRow($"offer: {offer.ID}", () => new ShopOfferScreen(offer));
        foreach (var offer in section.FinalSlotOffers.OfType<ShopOffer>())
            yield return CreateViewRow($"final: {offer.ID}", () => new ShopOfferScreen(offer));
    }

    /// <summary>
    /// The target screen is made by a callback, so building this list creates no detail screens.
    /// </summary>
    private static DesignConsoleControlRow CreateViewRow(string text, Func<DesignConsoleScreen> createScreen) =>
        new(new DesignConsoleTextControl(text), new DesignConsoleScreenButtonControl("view", createScreen));

    private static DesignConsoleScreen CreateSectionHeaderScreen(ShopSectionHeaderConfigItem header)
    {
        var screen = new DesignConsoleScreen();
        screen.AddText(header.ID);
        screen.AddText("display type:", ShopSectionHeaderConfigItem.Type);
        screen.AddTextField("title", () => header.Title, title => header.Title = title);
        return screen;
    }

    private void AppendSection()
    {
        sections.Add(new ShopConfiguration.ShopItemList());
        Rebuild();
    }

    private void RemoveLastSection()
    {
        // With no sections left, the click only rebuilds.
        if (sections.Count > 0)
            sections.RemoveAt(sections.Count - 1);
        Rebuild();
    }
}

using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Shop;
using PDLX.Menu.Shop.Page;

namespace Tests.Play.Shopping;

/// <summary>The presses of a visit to the shop.</summary>
public static class ShopPlay
{
    extension(HeadlessGame game)
    {
        public ShopItem FindOffer(Func<ShopItem, bool> isWanted) => game.Resolve<ShopPageModel>().GetShopItems().First(isWanted);

        /// <summary>Opens the shop and brings the item's card into view.</summary>
        public ShopOfferView ScrollTo(ShopItem item)
        {
            game.Player.Press("Shop");
            game.Test.Advance(1);
            var card = game.FindCard(item);
            card.SceneObject.GetComponentInParent<ShopScroller>()!.ScrollToTarget(card.SceneObject.Rect, speed: 10f);
            game.Test.Advance(0.2);
            return card;
        }

        public ShopOfferView FindCard(ShopItem item) =>
            game.Test.World.Scenes.FindAll<ShopOfferView>().First(view => view.SceneObject.Name == item.StoreItem!.ID);

        public void AnswerWith(string text) => game.Player.Press(game.WaitForDialogButton(text));

        /// <param name="text">Part of the title of a button in the dialog that is open or about to open.</param>
        public GameButton WaitForDialogButton(string text)
        {
            game.Player.WaitUntil(() => FindButton() is not null, $"a dialog with '{text}'");
            game.Test.Advance(0.4);
            return FindButton()!;

            GameButton? FindButton() =>
                game
                    .Test.World.Scenes.FindAll<PDLXDialog>()
                    .SelectMany(static dialog => dialog.SceneObject.GetComponentsInChildren<GameButton>())
                    .FirstOrDefault(button => button.Title?.Text.Contains(text) == true);
        }
    }
}

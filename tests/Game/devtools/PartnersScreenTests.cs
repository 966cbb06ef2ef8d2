/*
 * Picks a friend on the partners screen and checks, back at home, that the cached player data
 * names that character as the favourite.
 */
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class PartnersScreenTests
{
    [Test]
    public void The_friend_who_is_picked_is_the_partner_at_home()
    {
        using var game = TestGame.Start("Partners");
        var cache = ApiCaller.Instance.cache;
        var friend = cache.TryGetCharacterPacks()![2].db_character.id;

        // The id must match the index of the pack read above.
        game.Press("BT_Friend", id: 2);
        game.Press("BT_Return");
        game.WaitForScene("S100_Home");

        Assert.That(cache.TryGetPlayerPack()!.db_player.fav_character, Is.EqualTo(friend));
    }
}

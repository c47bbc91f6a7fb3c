/*
 * Checks how LoadMapgame turns tile numbers, stored map records and path data into collision
 * types, scenery, background and water. Build makes a map from its width and its tiles, row by
 * row, while Store and Load give bytes to the loaders. The results are static fields of
 * LoadMapgame, so a test sets mapID, typeBg or the graphics setting before the call that depends
 * on them. A tile is 24 pixels wide and high.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class TileTests : MapTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, LoadMapgame.T_TOP)]
    [InlineData(13, 0)]
    [InlineData(19, 14)]
    [InlineData(62, 6)]
    [InlineData(65, 10)]
    [InlineData(68, LoadMapgame.T_WATERFLOW)]
    [InlineData(93, LoadMapgame.T_TOP)]
    [InlineData(105, 14)]
    [InlineData(155, LoadMapgame.T_TOP)]
    [InlineData(200, 0)]
    public void A_tile_is_floor_wall_or_water(byte tile, int type)
    {
        // The tile lies in the upper of two rows, because the bottom row has a rule of its own for
        // pits.
        Build(1, tile, 0);
        Assert.Equal(type, LoadMapgame.types[0]);
    }

    [Fact]
    public void Pits_end_in_the_bottom_row_and_the_server_adds_ground()
    {
        LoadMapgame.locationStand.UnionWith([1, 2]);
        // In rows: 14 and 0, then 65 and 14. The upper 14 stays open and the lower one becomes
        // ground (2). Of the places 1 and 2 in locationStand, the empty one becomes ground, while
        // tile 65 keeps its 10.
        Build(2, 14, 0, 65, 14);
        Assert.Equal([0, 2, 10, 2], LoadMapgame.types);
    }

    /// <summary>
    /// The map is 2 by 2 with the types 14, 0, 2 and 6-bit water in that order being irrelevant
    /// except at the edges: -5 and -1 still fall into column or row 0, while y = -30 gives row -1
    /// and y = 48 row 2, for which 1000 is returned.
    /// </summary>
    [Theory]
    [InlineData(-5, 30, 2)]
    [InlineData(0, -1, 14)]
    [InlineData(0, -30, 1000)]
    [InlineData(50, 0, 2)] // right of the last column the next row begins
    [InlineData(0, 48, 1000)]
    public void Places_beyond_the_map_are_neither_floor_nor_wall(int x, int y, int type)
    {
        Build(2, 19, 0, 1, 68);
        Assert.Equal(type, LoadMapgame.tileTypeAtPixel(x, y));
    }

    [Fact]
    public void A_tile_has_all_bits_or_none()
    {
        Build(2, 1, 19);
        // The mask 6 needs both bits 2 and 4. Tile 1 has type 2 and gives 0, tile 19 has type 14 =
        // 2 + 4 + 8 and gives 1, and a place below the map gives 0.
        Assert.Equal((0, 1, 0), (LoadMapgame.tileTypeAt(0, 0, 6), LoadMapgame.tileTypeAt(30, 0, 6), LoadMapgame.tileTypeAt(0, 99, 6)));
    }

    [Fact]
    public void A_record_gives_tiles_top_layer_and_placements()
    {
        // 0xC8 must be read without a sign, as 200. The block with the length 6 has to be passed
        // over to reach the placement: template 7 in column 2 and row 5 comes to x = 2 * 24 + 12 =
        // 60 and y = 5 * 24 + 24 = 144.
        Store(2, [1, 0xC8], [0x01, 0, 7], [0, 0, 0, 6, 0, 0, 0, 0, 0, 0], [1, 0, 7, 0, 2, 0, 5]);
        LoadMapgame.loadMapFromResource(5);
        Assert.Equal((2, 1, 200, 7), (LoadMapgame.wMap, LoadMapgame.hMap, LoadMapgame.maps[1], LoadMapgame.dataTop[1]));
        ItemInMapInfo placed = Assert.Single(LoadMapgame.listItemInMap);
        Assert.Equal((7, 60, 144), (placed.IDTemplate, placed.x, placed.y));

        // The second record has neither a top layer nor placements, so loading it must also clear
        // those of the first.
        Store(2, [1, 1], [0x80], [0, 0, 0, 0], [0]);
        LoadMapgame.loadMapFromResource(5);
        Assert.Null(LoadMapgame.dataTop);
        Assert.Empty(LoadMapgame.listItemInMap);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(7, false)] // a dark one, without a sky
    [InlineData(5, true)]
    public void Placements_are_drawn_without_a_background_too(short map, bool isLow)
    {
        (LoadMapgame.mapID, GameCanvas.lowGraphic) = (map, isLow);
        Store(1, [1], [0], [0, 0, 0, 0], [1, 0, 7, 0, 0, 0, 0]);
        LoadMapgame.loadMapFromResource(map);
        LoadMapgame.loadBG(0);
        LoadMapgame.loadMap();
        ItemInMapInfo house = LoadMapgame.listItemInMap[0];
        // One frame with one image, so updateBGGameScr must make exactly one render for the house.
        house.template = new() { MAX_IMG_FRAME = 1, spr = LoadData.sprTile, listFrame = [new() { listImg = [new()] }] };
        LoadMapgame.updateBGGameScr();
        Assert.NotNull(Assert.Single(house.imgRender));
    }

    [Theory]
    [InlineData("0201", "0101")] // tiles missing
    [InlineData("0101", "01007FFFFFFF")] // a length that is not there
    [InlineData("01FF", "")]
    public void A_damaged_record_fails_and_leaves_the_old_map(string size, string rest)
    {
        Build(1, 1, 0);
        RmsQor.saveRMS("saveDataMap5", Util.cast(Convert.FromHexString(size + rest)));
        Assert.ThrowsAny<Exception>(() => LoadMapgame.loadMapFromResource(5));
        // The size must not be taken over before the whole record has been read: the first record
        // would otherwise leave a width of 2, the second a height of 1.
        Assert.Equal((1, 2), (LoadMapgame.wMap, LoadMapgame.hMap));
    }

    // Ground from (0, 9) to (20, 9), and a platform two rows up.
    const string Paths = "00000000" + "0002"
        + "0000000E0009" + "0000000900" + "001400090100010000"
        + "000100180007" + "001600070100000001" + "001B000700";

    [Fact]
    public void Paths_join_stretches_of_ground()
    {
        Load(Paths);
        Assert.Equal(2, LoadMapgame.listTileSetPath.Length);
        TileSetMapInfo ground = LoadMapgame.getTilePathByID(0);
        Assert.Empty(ground.link[0]);
        // The right end of the ground, point 1, leads to point 0 of path 1; the left end leads
        // nowhere.
        Assert.Equal((1, 0), (Assert.Single(ground.link[1]).idLink, ground.link[1][0].indexLink));
        Assert.Equal((20, 9), (ground.xLink[1], ground.yLink[1]));
        Assert.Same(ground, LoadMapgame.getTilePath(3, 9));
        // The row must match: one row above the ground there is no path, although the column fits.
        Assert.Null(LoadMapgame.getTilePath(3, 8));
    }

    [Fact]
    public void Of_two_equally_near_stretches_the_earlier_one_counts()
    {
        // Column 5 is four away from both 1 and 9, so the order in the list decides.
        LoadMapgame.listTileSetPath = [new() { ID = 1, indexX = 1, indexY = 3 }, new() { ID = 2, indexX = 9, indexY = 3 }];
        Assert.Equal(1, LoadMapgame.getTilePath(5, 3).ID);
    }

    [Fact]
    public void Incomplete_paths_are_ignored()
    {
        // Two hex digits make a byte, so steps of two cut the block after each whole byte.
        for (int length = 0; length < Paths.Length; length += 2)
        {
            // The complete paths come first, so that an empty list afterwards shows that the old
            // ones were dropped as well.
            Load(Paths);
            Load(Paths[..length]);
            Assert.Empty(LoadMapgame.listTileSetPath);
        }
    }

    static void Load(string block)
    {
        LoadMapgame.dataPathLink = Util.cast(Convert.FromHexString(block));
        LoadMapgame.loadTilePath(5);
    }

    [Theory]
    [InlineData(5, 0, 100, 3, -30)]
    [InlineData(23, 3, 100, 8, -30)]
    [InlineData(1, 1, 100, 26, -30)]
    [InlineData(69, 2, 100, 6, 12)]
    [InlineData(43, 2, 93, 12, 12)]
    [InlineData(33, 0, 97, 25, 10)]
    public void Some_tiles_put_scenery_on_the_map(short map, int background, byte tile, int kind, int x)
    {
        (LoadMapgame.mapID, LoadMapgame.typeBg) = (map, background);
        // The tile is the fifth of a map three wide, in column 1 and row 1, so its corner is (24,
        // 24). Map and background must be set before, as they decide the kind: tile 100 gives 3,
        // 8, 26 or 6 here.
        Build(3, 0, 0, 0, 0, tile, 0);
        LoadMapgame.SpriteObj o = Assert.Single(LoadMapgame.listObject);
        Assert.Equal((kind, 24 + x, 24 + 25), (o.id, o.x, o.y));
        Assert.Equal("obj " + kind, o.obj.obj.Name);
    }

    [Fact]
    public void Low_graphics_leave_out_layers_weather_and_large_scenery()
    {
        (GameCanvas.lowGraphic, LoadMapgame.mapID) = (true, 27);
        LoadMapgame.loadBG(0);
        // Of these three tiles a single one still gives scenery, of kind 24.
        Build(3, 100, 156, 93);
        LoadMapgame.updateBGGameScr();
        Assert.Equal(24, Assert.Single(LoadMapgame.listObject).id);
        Assert.Null(LoadMapgame.imgBg);
        Assert.True(LoadMapgame.objEffMap == null);
    }

    [Fact]
    public void Background_layers_keep_their_height_and_move_slower()
    {
        LoadMapgame.loadBG(0);
        // Done after loadBG and before the update, so that the copies are made from a layer of
        // known width.
        Array.Fill(LoadMapgame.sprBG, new Sprite(new Texture(256 * 4, 4), "layer"));
        Build(40, new byte[40 * 25]);
        LoadMapgame.cm = new(320, 100);
        LoadMapgame.updateBGGameScr();

        // With the camera at 320 the layers are shifted by 320 / 2, / 4, / 8 and / 16.
        Assert.Equal([-160f, -80, -40, -20], LoadMapgame.imgBg.Select(copies => Left(copies[0])));
        // The copies follow each other at 256, a quarter of the texture's width, and so cover the
        // view from -80 on.
        Assert.Equal([-80f, 176, 432, 688], LoadMapgame.imgBg[1].Select(Left));
        Assert.Equal(LoadMapgame.yBg_2, LoadMapgame.imgBg[2][0].y - 100, 0.25f);

        static float Left(mSpriteRender copy) => MathF.Round(copy.x - 320);
    }

    [Fact]
    public void A_mill_turns()
    {
        (LoadMapgame.mapID, LoadMapgame.typeBg) = (23, 3);
        Build(1, 0, 156);
        // One tile gives two objects: the first stands still, and the second has turned to -10
        // after two updates.
        Assert.Equal([20, 21], LoadMapgame.listObject.Select(o => (int)o.id));
        LoadMapgame.updateObjectMap();
        LoadMapgame.updateObjectMap();
        Assert.Equal((0, -10), (LoadMapgame.listObject[0].obj.obj.Rotation, LoadMapgame.listObject[1].obj.obj.Rotation));
    }

    [Fact]
    public void Water_moves_at_its_surface_and_covers_its_banks()
    {
        Build(5, 0, 68, 68, 68, 0, 0, 68, 68, 68, 0);
        WorldSprite[] water = [.. LoadMapgame.objMap.Children.OfType<WorldSprite>().Where(o => o.Order == 22)];
        WorldSprite[] surface = [.. water.Where(o => o.Get<waterFrameObj>() != null)];
        // Each row has three water tiles but five sprites, one more at either side for the banks.
        // The five of the upper row are animated, and those below keep the sprite "3".
        Assert.Equal((10, 5), (water.Length, surface.Length));
        Assert.All(water.Except(surface), o => Assert.Equal("3", o.Sprite.Name));

        frames(10);
        // The surface sprites are not all at the same picture: after ten frames, three different
        // ones are seen at once.
        Assert.Equal(3, surface.Select(o => o.Sprite.Name).Distinct().Count());
    }
}

/*
 * Draw turns a DrawList into one indexed draw call per batch. It first brings the textures of the
 * batches' pages up to date, then uploads the vertices of all quads together and sets the state
 * that the batches share. The buffers are kept between frames and only grow. Each batch then
 * brings its own texture, sampling and clip.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Engine.Desktop;

/// <summary>Sends the quads of a frame to the graphics device.</summary>
sealed class Renderer
{
    /// <summary>
    /// 24 bytes a vertex: position at 0, colour at 12, texture place at 16. The elements of
    /// DrawList.VertexArray must lie the same way.
    /// </summary>
    static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
        new(12, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new(16, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    readonly GraphicsDevice device;
    readonly SpriteEffect effect;
    DynamicVertexBuffer? vertices;
    IndexBuffer? indices;

    public Renderer(GraphicsDevice device)
    {
        this.device = device;
        effect = new SpriteEffect(device);
    }

    public void Draw(DrawList list)
    {
        // Without quads the buffers may not exist yet.
        if (list.Quads == 0) return;
        ReadOnlySpan<Batch> batches = list.Batches;
        // Texture, called for each batch below, needs the device page that this creates.
        foreach (Batch batch in batches) Refresh(batch.Page);

        Reserve(list.Quads);
        // Discard spares waiting for the graphics card, which may still be reading the last
        // frame's vertices.
        vertices!.SetData(0, list.VertexArray, 0, list.Quads * 4, layout.VertexStride, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipped;
        effect.CurrentTechnique.Passes[0].Apply();
        // The library does not send an unchanged clip again, though a change of the window's size has made it wrong.
        device.ScissorRectangle = default;
        foreach (Batch batch in batches)
        {
            device.Textures[0] = Texture(batch.Page);
            device.SamplerStates[0] = batch.Sampling == Sampling.Linear ? SamplerState.LinearClamp : SamplerState.PointClamp;
            device.ScissorRectangle = new(batch.Clip.X, batch.Clip.Y, batch.Clip.Width, batch.Clip.Height);
            // A batch with FirstQuad 10 and 3 quads starts at index 60 and draws 6 triangles.
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstQuad * 6, batch.Quads * 2);
        }
    }

    internal static Texture2D Texture(TexturePage page) => ((DevicePage)page.Device!).Texture;

    // Copies to the device's texture what was written since.
    void Refresh(TexturePage page)
    {
        page.Device ??= new DevicePage(new Texture2D(device, page.Width, page.Height));
        page.Flush();
    }

    void Reserve(int quads)
    {
        // Both buffers are made for the same number of quads, so this check covers the indices
        // too.
        if (vertices is not null && vertices.VertexCount >= quads * 4) return;
        // 300 quads get room for 512: 2048 vertices and 3072 indices.
        int room = Math.Max(256, (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)quads));
        vertices?.Dispose();
        indices?.Dispose();
        vertices = new DynamicVertexBuffer(device, layout, room * 4, BufferUsage.WriteOnly);
        // Indices of 16 bits would reach only 16384 quads.
        indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, room * 6, BufferUsage.WriteOnly);
        int[] corners = new int[room * 6];
        // Quad 1 gets 4, 5, 6 and 4, 6, 7: two triangles that share a diagonal. The pattern
        // depends on no frame, so it is written only when the buffers grow.
        for (int quad = 0, i = 0, corner = 0; quad < room; quad++, corner += 4)
        {
            corners[i++] = corner;
            corners[i++] = corner + 1;
            corners[i++] = corner + 2;
            corners[i++] = corner;
            corners[i++] = corner + 2;
            corners[i++] = corner + 3;
        }
        indices.SetData(corners);
    }

    sealed class DevicePage(Texture2D texture) : IDevicePage
    {
        public Texture2D Texture => texture;

        public void Write(Clip area, uint[] pixels) =>
            texture.SetData(0, new Rectangle(area.X, area.Y, area.Width, area.Height), pixels, 0, area.Width * area.Height);

        public void Dispose() => texture.Dispose();
    }
}

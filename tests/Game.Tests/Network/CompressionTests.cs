namespace PexloGames.Tests;

public class CompressionTests
{
    [Fact]
    public void Places_and_rotations_have_their_bytes()
    {
        Assert.Equal([0x05], CompressionExtentions.CreateByteArray(CompressionExtentions.Encode(5u, 4)));
        Assert.Equal([0x40, 0x80, 0x80, 0x80, 0x40, 0x7f], CompressionExtentions.CreateByteArray(CompressionExtentions.Encode(new Vector3(1, 2, -3))));
        Assert.Equal([0x03, 0x04, 0x08, 0x10], CompressionExtentions.CreateByteArray(CompressionExtentions.Encode(Quaternion.Identity)));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(512, 511.984375f)]
    [InlineData(9000, 511.984375f)]
    [InlineData(-600, -512)]
    public void Coordinates_stay_within_the_land(float sent, float received) =>
        Assert.Equal(new Vector3(received), CompressionExtentions.DecodeVector3(CompressionExtentions.Encode(new Vector3(sent))));

    [Theory]
    [InlineData(0, 0, 0, -1)]
    [InlineData(0.7f, 0.1f, 0, 0.7f)]
    [InlineData(-0.5f, 0.5f, -0.5f, 0.5f)]
    [InlineData(0.2f, -0.9f, 0.3f, 0.1f)]
    public void Rotations_come_back(float x, float y, float z, float w)
    {
        var sent = Quaternion.Normalize(new Quaternion(x, y, z, w));
        var received = CompressionExtentions.DecodeQuaternion(CompressionExtentions.Encode(sent));
        Assert.InRange(Math.Abs(Quaternion.Dot(sent, received)), 0.9999f, 1.0001f);
    }

    [Fact]
    public void No_code_makes_a_rotation_that_is_none()
    {
        var farthest = CompressionExtentions.ToBoolList([0xff, 0xff, 0xff, 0xff]);
        Assert.Equal(0, CompressionExtentions.DecodeQuaternion(farthest).W);
    }

    [Fact]
    public void Numbers_are_read_in_the_order_in_which_they_were_written()
    {
        List<bool> bits = [.. CompressionExtentions.Encode(-1, -2, 4), true, .. CompressionExtentions.Encode(int.MaxValue, 0, 31)];
        var read = CompressionExtentions.ToBoolList(CompressionExtentions.CreateByteArray(bits));

        int at = 0;
        Assert.Equal(-1, CompressionExtentions.DecodeInt(read, ref at, 4, -2));
        Assert.True(CompressionExtentions.DecodeBool(read, ref at));
        Assert.Equal(int.MaxValue, CompressionExtentions.DecodeInt(read, ref at, 31, 0));
        Assert.True(read.EndsAt(at));
        Assert.False(read.EndsAt(at - 8));
    }
}

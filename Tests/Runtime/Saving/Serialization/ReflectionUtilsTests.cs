/*
 * Checks the reflection helpers that tell collection types apart and reach private members. The
 * second test builds an object through its private constructor, then reads and sets its property
 * through delegates, with the nested class as its subject.
 */
using System.Collections;
using Lattix.Saving.Serialization;

namespace Tests.Runtime.Saving.Serialization;

public class ReflectionUtilsTests
{
    /// <summary>
    /// For a generic dictionary the element type is that of the key, here string; a Hashtable has
    /// no type arguments and gives null.
    /// </summary>
    [Theory]
    [InlineData(typeof(int[]), false, false, typeof(int))]
    [InlineData(typeof(List<string>), false, false, typeof(string))]
    [InlineData(typeof(IEnumerable<long>), false, true, typeof(long))]
    [InlineData(typeof(IDictionary<string, int>), true, false, typeof(string))]
    [InlineData(typeof(Hashtable), true, false, null)]
    public void Collection_types_are_told_apart(Type type, bool isDictionary, bool isCollectionInterface, Type? listElement)
    {
        Assert.Equal(isDictionary, ReflectionUtils.IsTypeDictionary(type));
        Assert.Equal(isCollectionInterface, ReflectionUtils.IsTypeGenericeCollectionInterface(type));
        Assert.Equal(listElement, ReflectionUtils.GetGenericListElementType(type));
    }

    [Fact]
    public void Private_constructors_and_accessors_are_reached()
    {
        var lap = ReflectionUtils.GetConstructor(typeof(Lap), typeof(int))!([3]);
        var number = Assert.Single(ReflectionUtils.GetProperties(typeof(Lap)));
        Assert.Equal(3, ReflectionUtils.GetGetMethod(number)(lap));

        // The boxed long has to become an int first, because unboxing to int? does not convert.
        ReflectionUtils.GetSetMethod(number)(lap, ReflectionUtils.ToNullableType(4L, typeof(int?)));

        // Reading the backing field shows that the setter reached the storage.
        Assert.Equal(4, ReflectionUtils.GetGetMethod(ReflectionUtils.GetBackingField(number)!)(lap));
        // Parameter types must match exactly; that a short widens to int does not help.
        Assert.Null(ReflectionUtils.GetConstructor(typeof(Lap), typeof(short)));
    }

    private sealed class Lap
    {
        private Lap(int number) => Number = number;

        public int? Number { get; private set; }
    }
}

namespace Lattix.Saving;

public enum ErrorCode
{
    NoError = 0,
    NoData = 1,

    /// <summary>The text is not a record, or could not be read at all.</summary>
    IncomprehensibleData = 2,

    BadChecksum = 3,
    DeserializationError = 4,
    ValidationError = 5,

    /// <summary>The record requires a newer version of the game.</summary>
    IncompatibleData = 6,

    ForbiddenData = 7,

    /// <summary>The record belongs to an account other than the signed-in one.</summary>
    InvalidUser = 8,
}

public static class ErrorCodeExtensions
{
    public static string ToUserFriendlyString(this ErrorCode code) =>
        code switch
        {
            ErrorCode.NoError => "no error",
            ErrorCode.NoData => "no data",
            ErrorCode.IncomprehensibleData => "incomprehensible data",
            ErrorCode.BadChecksum => "corrupt data",
            ErrorCode.DeserializationError => "deserialization error",
            ErrorCode.ValidationError => "validation error",
            ErrorCode.IncompatibleData => "data incompatible with this version",
            ErrorCode.ForbiddenData => "bad data",
            ErrorCode.InvalidUser => "wrong user signed in",
            _ => "unknown error",
        };
}

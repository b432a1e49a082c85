/*
 * Checks a stored text in steps: its outline, the split into dataset texts, the minimum app
 * version, then full parsing. A step that fails returns an error code, and exceptions from the
 * split onward are logged and become a deserialization error. The record is handed out only after
 * the last step.
 */
using Engine.Json;
using Lattix.Util.Text;

namespace Lattix.Saving.DataStorage;

/// <summary>Decides whether a text is a main record that this version can load. Failures are results, never exceptions.</summary>
public static class MainRecordReader
{
    private const int ShortestRecord = 7;
    private const int LoggedCharacters = 5;

    /// <param name="record">Fully parsed; null on any failure.</param>
    public static Error LoadMainRecord<TMainData, TGameData>(
        string? text,
        int currentAppVersion,
        out TMainData? record,
        bool allowInconsistentData = false
    )
        where TMainData : MainDataBase<TGameData>, IMainData<TMainData>
        where TGameData : GameDataBase
    {
        SaveLog.Write("Loading main record");
        record = null;
        if (CheckOutline(text) is { } code)
            return new Error(code);

        try
        {
            var texts = RecordTexts.Parse(text!);
            if (texts.IsBlank)
                return new Error(ErrorCode.NoData);

            var loaded = TMainData.FromTexts(texts);
            // Reading Metadata parses that dataset alone, so a record that needs a newer app is
            // refused before the other datasets are parsed. An equal version passes.
            if (loaded.Metadata.MinAppVersion is var required && required > currentAppVersion)
                return new Error(ErrorCode.IncompatibleData, new JsonMap { [Error.AppVersionKey] = VersionUtil.ConvertToString(required) });

            loaded.DeserializeAll(allowInconsistentData);
            SaveLog.Write($"Loaded main record saved by device '{loaded.Metadata.SavingDeviceID}' at {loaded.Metadata.SaveDate}");
            record = loaded;
            return default;
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return new Error(ErrorCode.DeserializationError, failure);
        }
    }

    private static ErrorCode? CheckOutline(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return ErrorCode.NoData;

        // Length is tested first because the slices in the next branch need five characters; a
        // bare {} already ends here. The braces must be the very first and last characters, so
        // white space around them is refused too.
        if (text.Length < ShortestRecord)
            Log.E($"Data format unrecognized; too short to be a valid record. value: {text}");
        else if (text is not ['{', .., '}'])
            Log.E($"Data format unrecognized. Starts with {text[..LoggedCharacters]} and ends with {text[^LoggedCharacters..]}");
        else
            return null;

        return ErrorCode.IncomprehensibleData;
    }
}

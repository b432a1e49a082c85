/*
 * Chooses the ITextToSpeech service once, at installation: a silent one if the platform offers no
 * speech engine factory.
 */
using Engine.Injection;

namespace PDLX.Services;

internal static class TextToSpeechInstaller
{
    public static void Install(Container container)
    {
        if (World.Current.Platform.SpeechEngine is null)
            container.AddShared<ITextToSpeech, TextToSpeechStub>();
        else
            container.AddShared<ITextToSpeech, TextToSpeechAndroid>();
    }
}

using System.Runtime.InteropServices;
using Lattix.Util.Device;

namespace Tests.Runtime.Util.Device;

public class NativeUtilTests
{
    [Fact]
    public void Texts_travel_to_native_code_and_back()
    {
        var ours = NativeUtil.StringArrayToIntPtr(["Straße", "", "🏁"]);
        Assert.Equal(3, NativeUtil.CountArrayElements(ours));

        // What a plugin would hand back has its texts in task memory.
        var theirs = Marshal.AllocCoTaskMem(4 * nint.Size);
        for (var i = 0; i < 3; i++)
            Marshal.WriteIntPtr(
                theirs,
                i * nint.Size,
                Marshal.StringToCoTaskMemUni(Marshal.PtrToStringUni(Marshal.ReadIntPtr(ours, i * nint.Size)))
            );
        Marshal.WriteIntPtr(theirs, 3 * nint.Size, 0);
        NativeUtil.FreeStringArray(ours);

        Assert.Equal(["Straße", "", "🏁"], NativeUtil.ToStringArray(theirs)!);
        Assert.Null(NativeUtil.ToStringArray(0));
        Assert.Equal("strings[2]", Assert.Throws<ArgumentNullException>(() => NativeUtil.StringArrayToIntPtr(["a", "b", null!])).ParamName);
    }

    [Fact]
    public void A_profile_is_found_between_other_data()
    {
        const string Profile = """
            0?<?xml version="1.0"?><!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://localhost/none.dtd"><plist version="1.0"><dict>
            <key>AppIDName</key><string>Raceway</string>
            <key>CreationDate</key><date>2024-05-06T07:08:09Z</date>
            <key>DeveloperCertificates</key><array><data>AQID</data></array>
            <key>Entitlements</key><dict>
              <key>application-identifier</key><string>X.raceway</string>
              <key>com.apple.developer.team-identifier</key><string>X</string>
              <key>get-task-allow</key><true/>
            </dict>
            <key>TeamIdentifier</key><array><string>X</string></array>
            <key>TimeToLive</key><integer>365</integer>
            <key>Unknown</key><real>1.5</real>
            </dict></plist>0?
            """;

        var profile = EmbeddedMobileProvision.Read(Profile)!;

        Assert.Equal(("Raceway", 365, "X"), (profile.AppIDName, profile.TimeToLive, profile.TeamIdentifier.Single()));
        Assert.Equal(new DateTime(2024, 5, 6, 7, 8, 9, DateTimeKind.Utc), profile.CreationDate.ToUniversalTime());
        Assert.Equal([1, 2, 3], profile.DeveloperCertificates.Single());
        Assert.Equal(
            ("X.raceway", "X", true),
            (
                profile.Entitlements.application_identifier,
                profile.Entitlements.com_apple_developer_team_identifier,
                profile.Entitlements.get_task_allow
            )
        );
        Assert.Null(EmbeddedMobileProvision.Read("</plist> <plist>"));
    }
}

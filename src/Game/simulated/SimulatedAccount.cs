namespace Game;

/// <summary>A local profile, signed in unless told otherwise.</summary>
public sealed class SimulatedAccount() : StandIn("account"), IGameAccount
{
    public bool IsSignedIn => Told.IsOn("account.signedIn", true);

    public string DisplayName => Told.Text("account.name") ?? "Simulated Delver";
}

/// <summary>The measures of the player's character controller in the world, taken anew every frame.</summary>
public sealed class PlayerCharControllerModel
{
    public float CharControllerScale { get; set; }

    public float CharControllerScaledRadius { get; set; }

    public float CharControllerSkinWidth { get; set; }

    public Vector3 CharControllerCenterOffset { get; set; }

    public Vector3 CharControllerCenter { get; set; }
}

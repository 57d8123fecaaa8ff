/// <summary>Gives its object an identifier by which <see cref="GUIDReferenceSystem"/> finds it.</summary>
public sealed class GUIDReferenceTag : Component
{
    /// <summary>The identifier as a scene states it.</summary>
    public string serializedGUID = "";

    private Guid _GUID;

    public Guid GUID
    {
        get
        {
            if (_GUID == Guid.Empty && serializedGUID.Length > 0) { _GUID = Guid.Parse(serializedGUID); }
            return _GUID;
        }
        set
        {
            _GUID = value;
            serializedGUID = value.ToString();
        }
    }

    /// <summary>Gives a tag that has no identifier yet a new one.</summary>
    public void Reset()
    {
        if (GUID == Guid.Empty) { GUID = GUIDReferenceSystem.Instance.GenerateGUID(); }
        GUIDReferenceSystem.Instance.RegisterReferenceTag(this);
    }

    protected override void OnCreate() => GUIDReferenceSystem.Instance.RegisterReferenceTag(this);
}

/// <summary>Puts the skin on a creature, before its other parts look for it.</summary>
public interface INpcSkinView : IInitializable;

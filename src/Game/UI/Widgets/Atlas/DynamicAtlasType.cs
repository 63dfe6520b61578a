namespace DIvaru;

/// <summary>Groups of icons that are seen together, and the size of their pages.</summary>
public enum DynamicAtlasType { MainMerge1024, Cinderella512, Alice512, Diggers512 }

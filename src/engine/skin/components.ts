/** Component classes by their names in skins. Each class adds itself, so that skins are type-checked. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the classes
export interface Components {}

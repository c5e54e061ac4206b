/**
 * Component classes by their names in skins. Each class adds itself where it is defined, so that skins and their parts
 * are type-checked.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the classes
export interface Components {}

/** Component classes by their names in skins. The resource build adds every exported class that a skin uses. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the resource build
export interface Components {}

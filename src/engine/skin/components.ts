/** Every component class adds itself here where it is defined; skins and their parts are typed from it. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the classes
export interface Components {}

/**
 * Words in the free text of a package's quantity that tell a liquid from a solid, as parts of lower-case text. The bare
 * "l" and "g" would be found in almost everything.
 */
export const liquidUnits = [
  'ml',
  'cl',
  'dl',
  'fl oz',
  'fluid',
  'pint',
  'qt',
  'quart',
  'gallon',
  'cup',
  'liter',
] as const;
export const solidUnits = ['kg', 'lb', 'pound', 'gram', 'slice', 'piece', 'tranche'] as const;

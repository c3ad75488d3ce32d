/**
 * Search for these in the lower-case text of a package's quantity. "l" and "g" are left out because almost every text contains
 * them.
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

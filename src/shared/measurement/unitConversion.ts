/**
 * Converts a value between units of the same measure: `toBase` brings it to the base unit of its
 * own system, a ratio carries it to the other system if needed, and dividing by the target's
 * `toBase` gives the result. The bases are the units with a `toBase` of 1, such as m and ft for
 * length. `MeasureUnit` comes from the keys of `units`, so a new unit needs an entry there, plus a
 * ratio if its measure then spans both systems for the first time.
 */
type UnitTable = Record<string, {measure: Measure; system: 'metric' | 'imperial'; toBase: number}>;
type Measure = 'length' | 'mass' | 'volume' | 'speed' | 'time';

const metric = <M extends Measure>(measure: M, toBase: number) => ({measure, system: 'metric', toBase}) as const;
const imperial = <M extends Measure>(measure: M, toBase: number) => ({measure, system: 'imperial', toBase}) as const;

const lengthUnits = {
  cm: metric('length', 0.01),
  m: metric('length', 1),
  km: metric('length', 1000),
  in: imperial('length', 1 / 12),
  ft: imperial('length', 1),
  mi: imperial('length', 5280),
};

/**
 * `satisfies` checks the entries but keeps their keys, which a `UnitTable` annotation would widen
 * to string.
 */
const units = {
  ...lengthUnits,
  g: metric('mass', 1),
  kg: metric('mass', 1000),
  oz: imperial('mass', 0.0625),
  lb: imperial('mass', 1),
  tsp: imperial('volume', 1 / 6),
  Tbs: imperial('volume', 0.5),
  'fl-oz': imperial('volume', 1),
  'm/s': metric('speed', 3.6),
  'km/h': metric('speed', 1),
  mph: imperial('speed', 1),
  s: metric('time', 1),
  min: metric('time', 60),
  h: metric('time', 3600),
} satisfies UnitTable;

export type LengthUnit = keyof typeof lengthUnits;
export type MeasureUnit = keyof typeof units;

/**
 * Conversion factors between the systems' base units. Not exact on purpose: stored values were converted with these
 * factors and must convert back to what the user entered.
 */
const baseRatios: Partial<Record<Measure, {metric: number; imperial: number}>> = {
  length: {metric: 3.28084, imperial: 0.3047999902464003},
  mass: {metric: 0.0022046244201837776, imperial: 453.592},
  speed: {metric: 0.621371192237334, imperial: 1.609344},
};

/** Doesn't round. Throws if the units measure different things. */
export function measureConverter(value: number, from: MeasureUnit, to: MeasureUnit) {
  const source = units[from];
  const target = units[to];
  // Volume has only imperial units and time only metric ones, so neither needs a ratio.
  const ratio = source.system === target.system ? 1 : baseRatios[source.measure]?.[source.system];
  // The measures are compared too, since kg and km share a system and would get a ratio of 1.
  if (source.measure !== target.measure || !ratio) throw new RangeError(`Cannot convert ${from} to ${to}`);
  // 180 cm to in: 180 × 0.01 × 3.28084 / (1 / 12) = 70.866.
  return (value * source.toBase * ratio) / target.toBase;
}

measureConverter.describe = (unit: MeasureUnit) => ({measure: units[unit].measure});

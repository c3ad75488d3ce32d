import {KCAL_PR_MACRO_GRAM_MAP, Macro} from '@/shared/nutrition';

export type MacroGrams = Partial<Record<Macro, number>>;

const GAP = 15;

/** The macronutrient's share of the energy in percent. The three shares may not add up to 100. */
export const getPercent = (macro: Macro, grams: number, calories: number) =>
  calories ? Math.round(((grams * KCAL_PR_MACRO_GRAM_MAP[macro]) / calories) * 100) : 0;

/**
 * In degrees, clockwise from the top. Arcs are proportional to the macronutrients' energy, with a gap after each one that isn't
 * empty.
 */
export function getArcs(macros: MacroGrams, calories: number) {
  const order = [Macro.Protein, Macro.Carbohydrate, Macro.Fat];
  const getGrams = (macro: Macro) => macros[macro] ?? 0;
  const availableDegrees = 360 - GAP * order.filter(macro => getGrams(macro) > 0).length;
  let start = 0;
  return order.map(macro => {
    const energy = getGrams(macro) * KCAL_PR_MACRO_GRAM_MAP[macro];
    const arc = {macro, start: Math.trunc(start), sweep: calories ? (availableDegrees * energy) / calories : 0};
    start += arc.sweep + (getGrams(macro) > 0 ? GAP : 0);
    return arc;
  });
}

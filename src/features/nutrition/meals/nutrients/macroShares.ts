import {KCAL_PR_MACRO_GRAM_MAP, Macro} from '@/shared/nutrition';

/** Grams by macronutrient. */
export type MacroGrams = Partial<Record<Macro, number>>;

const GAP = 15;

/** The part of the energy that a macronutrient brings, in percent. The three need not add up to 100. */
export const getPercent = (macro: Macro, grams: number, calories: number) =>
  calories ? Math.round(((grams * KCAL_PR_MACRO_GRAM_MAP[macro]) / calories) * 100) : 0;

/**
 * The arcs of the ring in degrees, clockwise from the top: each as long as the macronutrient's part of the energy, with a gap
 * after each that there is any of.
 */
export function getArcs(macros: MacroGrams, calories: number) {
  const order = [Macro.Protein, Macro.Carbohydrate, Macro.Fat];
  const gramsOf = (macro: Macro) => macros[macro] ?? 0;
  const drawable = 360 - GAP * order.filter(macro => gramsOf(macro) > 0).length;
  let start = 0;
  return order.map(macro => {
    const energy = gramsOf(macro) * KCAL_PR_MACRO_GRAM_MAP[macro];
    const arc = {macro, start: Math.trunc(start), sweep: calories ? (drawable * energy) / calories : 0};
    start += arc.sweep + (gramsOf(macro) > 0 ? GAP : 0);
    return arc;
  });
}

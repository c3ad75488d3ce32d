/** The largest number that the buttons count up to: it fills the digits that a field takes. */
export const MAX_VALUE = 9999;

/** Four digits and two decimals, with a point or a comma. */
export const isTypedNumber = (text: string) => /^\d{0,4}(?:[.,]\d{0,2})?$/.test(text);

interface Steps {
  value: number | undefined;
  recommendedMin?: number | null;
  recommendedMax?: number | null;
}

/** Adding to a decimal would show where computers are inexact. */
const round = (value: number) => Math.round(value * 100) / 100;

/** What the minus button makes of a value. An empty field starts from the proposal's end. */
export const stepDown = ({value, recommendedMin}: Steps) => Math.max(0, round((value ?? recommendedMin ?? 1) - 1));

export const stepUp = ({value, recommendedMin, recommendedMax}: Steps) =>
  round((value ?? recommendedMax ?? recommendedMin ?? 0) + 1);

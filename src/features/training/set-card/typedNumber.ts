/** The largest whole number that fits into a field. */
export const MAX_VALUE = 9999;

/** Up to four digits and two decimals, with a point or a comma. */
export const isTypedNumber = (text: string) => /^\d{0,4}(?:[.,]\d{0,2})?$/.test(text);

interface Steps {
  value: number | undefined;
  recommendedMin?: number | null;
  recommendedMax?: number | null;
}

/** Avoids results such as 0.30000000000000004. */
const round = (value: number) => Math.round(value * 100) / 100;

/** An empty field starts from the recommended value. */
export const stepDown = ({value, recommendedMin}: Steps) => Math.max(0, round((value ?? recommendedMin ?? 1) - 1));

export const stepUp = ({value, recommendedMin, recommendedMax}: Steps) =>
  round((value ?? recommendedMax ?? recommendedMin ?? 0) + 1);

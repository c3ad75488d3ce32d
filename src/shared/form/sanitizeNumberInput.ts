/** Followed by exactly three digits. */
const THOUSANDS_SEPARATOR = /(\d)[.,'’\s](?=\d{3}(?!\d))/g;

interface NumberTextOptions {
  removeDecimal?: boolean;
}

/** Uses a point as decimal separator, or removes the decimals. */
function normalizeNumberString(text = '', {removeDecimal = false}: NumberTextOptions = {}) {
  if (!removeDecimal) return text.replaceAll(',', '.');
  const whole = parseInt(text.replace(THOUSANDS_SEPARATOR, '$1'), 10);
  return Number.isNaN(whole) ? '' : String(whole);
}

interface NumberLimits {
  allowDecimal?: boolean;
  maxValue?: number;
}

/** Returns the field's new value, or null if the change exceeds `maxValue`. */
export function sanitizeNumberInput(text: string, {allowDecimal = false, maxValue = Infinity}: NumberLimits) {
  const normalized = normalizeNumberString(text, {removeDecimal: !allowDecimal});
  return parseFloat(normalized) > maxValue ? null : normalized;
}

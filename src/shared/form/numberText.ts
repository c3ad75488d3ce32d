/** A sign between thousands: three digits follow it, and no fourth. */
const BEFORE_THOUSANDS = /(\d)[.,'’\s](?=\d{3}(?!\d))/g;

interface NumberTextOptions {
  removeDecimal?: boolean;
}

/** A number as it was typed, with a point for its decimals whatever the language, or cut to its whole part. */
function normalizeNumberString(text = '', {removeDecimal = false}: NumberTextOptions = {}) {
  if (!removeDecimal) return text.replaceAll(',', '.');
  const whole = parseInt(text.replace(BEFORE_THOUSANDS, '$1'), 10);
  return Number.isNaN(whole) ? '' : String(whole);
}

interface NumberLimits {
  allowDecimal?: boolean;
  maxValue?: number;
}

/** What a number field holds after a change, or nothing for a change that it refuses. */
export function acceptNumberText(text: string, {allowDecimal = false, maxValue = Infinity}: NumberLimits) {
  const normalized = normalizeNumberString(text, {removeDecimal: !allowDecimal});
  return parseFloat(normalized) > maxValue ? null : normalized;
}

interface NumberTextOptions {
  removeDecimal?: boolean;
}

/** A number as it was typed, with a point for its decimals whatever the language, or cut to its whole part. */
function normalizeNumberString(text = '', {removeDecimal = false}: NumberTextOptions = {}) {
  const withPoints = text.replaceAll(',', '.');
  if (!removeDecimal) return withPoints;
  const whole = parseInt(withPoints, 10);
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

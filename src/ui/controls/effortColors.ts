/** Colours of the five effort levels that a user rates, from the lightest to the hardest. */
export const effortColorMap = {
  effortless: '#4186E2',
  easy: '#68A7F0',
  moderate: '#F3B03C',
  hard: '#EB8C00',
  strenuous: '#E55B43',
} as const;

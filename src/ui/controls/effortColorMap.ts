/** The five effort levels, from lightest to hardest. */
export const effortColorMap = {
  effortless: '#4186E2',
  easy: '#68A7F0',
  moderate: '#F3B03C',
  hard: '#EB8C00',
  strenuous: '#E55B43',
} as const;

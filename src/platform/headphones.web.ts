// Browsers keep to themselves where their sound goes.
export const headphones = {
  onRemoved: (_listener: () => void): void => undefined,
};

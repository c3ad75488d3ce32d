// Browsers don't report this.
export const headphones = {
  onRemoved: (_listener: () => void): void => undefined,
};

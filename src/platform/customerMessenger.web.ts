/**
 * Rejects the chat calls in the browser, except `logout`, which resolves so that code awaiting it
 * can continue.
 */
const unavailable = async (): Promise<void> => {
  throw new Error('The support chat is not available in the browser');
};

export const customerMessenger = {
  login: (_userId: string, _identityHash: string | null) => unavailable(),
  updateUser: (_user: {name?: string; email?: string; customAttributes?: Record<string, string>}) => unavailable(),
  logout: async (): Promise<void> => undefined,
  open: unavailable,
};

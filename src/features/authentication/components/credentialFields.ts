/** For autofill and password managers. */
export const emailField = {
  inputMode: 'email',
  autoComplete: 'email',
  textContentType: 'emailAddress',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
} as const;

/**
 * For an existing password: `current-password` lets password managers fill in a saved one instead
 * of suggesting a new one.
 */
export const passwordField = {
  id: 'password',
  autoComplete: 'current-password',
  textContentType: 'password',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
} as const;

/** What phones, browsers and password managers need to know of the address that the user signs in with. */
export const emailField = {
  inputMode: 'email',
  autoComplete: 'email',
  textContentType: 'emailAddress',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
} as const;

export const passwordField = {
  id: 'password',
  autoComplete: 'current-password',
  textContentType: 'password',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
} as const;

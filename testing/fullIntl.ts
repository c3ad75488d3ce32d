/** All of `Intl`, to compare our own rules with: the app's tests run with the little that the phone's engine has. */
export const {fullIntl} = globalThis as unknown as {fullIntl: typeof Intl};

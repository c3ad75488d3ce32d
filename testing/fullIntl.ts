/** The complete `Intl` of Node.js. Tests otherwise only have the parts that Hermes supports. */
export const {fullIntl} = globalThis as unknown as {fullIntl: typeof Intl};

/** Hears which entries of the key-value store others have changed. An app on a phone has its store to itself. */
export const onOtherTabsChange = (_listener: (key: string) => void) => () => {};

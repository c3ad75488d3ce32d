// Not available in the browser.
export const addDevMenuItem = (_title: string, _onChoose: () => void): void => undefined;

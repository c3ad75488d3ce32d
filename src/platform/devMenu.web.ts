// A browser has tools of its own.
export const addDevMenuItem = (_title: string, _onChoose: () => void): void => undefined;

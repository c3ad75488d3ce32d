/** Browsers don't reveal the brand or model, and report outdated system versions. */
export const brand: string | null = null;
export const modelName: string | null = null;
export const osVersion: string | null = null;
export const isDevice: boolean = true;

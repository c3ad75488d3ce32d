/** A browser tells neither maker nor model, and what it says of its system is no longer true. */
export const brand: string | null = null;
export const modelName: string | null = null;
export const osVersion: string | null = null;
export const isDevice: boolean = true;

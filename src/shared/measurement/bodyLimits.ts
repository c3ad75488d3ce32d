/**
 * Holds the limits for body measurements, in metric units or percent.
 */
export const MIN_MEASUREMENT_VALUE = 0;
export const MIN_BODY_WEIGHT_IN_KG = 30;
export const MAX_BODY_WEIGHT_IN_KG = 600;
export const MAX_BODY_FAT_IN_PERCENT = 80;
export const MIN_BODY_HEIGHT_IN_CM = 50;
export const MAX_BODY_HEIGHT_IN_CM = 300;

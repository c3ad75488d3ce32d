/*
 * Defines the units an ingredient can be measured in, and the factors for converting between them.
 */
import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {measureConverter} from '@/shared/measurement';

/** The diary's "serving" is called "portion" here. */
export type IngredientUnit = Exclude<FoodDiaryAmountUnit, 'serving'>;

export const WEIGHT_UNITS = [FoodDiaryAmountUnit.Gram, FoodDiaryAmountUnit.Ounce] as const;
export const GRAMS_PER_OUNCE = measureConverter(1, 'oz', 'g');

/**
 * The type, the guard and the keys of the millilitre table all follow from this list, so a unit
 * added here doesn't compile until it has a volume.
 */
export const VOLUMETRIC_UNITS = [
  FoodDiaryAmountUnit.Cup,
  FoodDiaryAmountUnit.Milliliter,
  FoodDiaryAmountUnit.Tablespoon,
  FoodDiaryAmountUnit.Teaspoon,
] as const;
export type VolumetricUnit = (typeof VOLUMETRIC_UNITS)[number];

/** Rounded as usual in kitchens. Only the ratios matter. */
export const millilitersPerUnit: Record<VolumetricUnit, number> = {
  cup: 237,
  milliliter: 1,
  tablespoon: 15,
  teaspoon: 5,
};

/**
 * Also narrows the type, so that a unit which passes can index `millilitersPerUnit`. Null and
 * undefined give false.
 */
export const isVolumetricUnit = (unit: string | null | undefined): unit is VolumetricUnit =>
  VOLUMETRIC_UNITS.some(volumetric => volumetric === unit);

/*
 * Turns the numeric rating of a meal into a face with a translated label, and offers the same
 * faces as options to choose from. Both read one list, so a selected option and the face shown for
 * it later agree.
 */
import {type Translate, useMobileTranslation} from '@/i18n';
import type {RatingOption} from '@/shared/rating';
import {Stack} from '@/ui';
import {AmazingEmojiIcon} from '@/ui/illustrations/AmazingEmojiIcon';
import {BadEmojiIcon} from '@/ui/illustrations/BadEmojiIcon';
import {GoodEmojiIcon} from '@/ui/illustrations/GoodEmojiIcon';
import {OkayEmojiIcon} from '@/ui/illustrations/OkayEmojiIcon';
import {TerribleEmojiIcon} from '@/ui/illustrations/TerribleEmojiIcon';

/**
 * The position is the rating's value, so reordering the list would change the meaning of existing
 * ratings.
 */
const levels = [
  {Face: TerribleEmojiIcon, text: 'terrible'},
  {Face: BadEmojiIcon, text: 'bad'},
  {Face: OkayEmojiIcon, text: 'meh'},
  {Face: GoodEmojiIcon, text: 'good'},
  {Face: AmazingEmojiIcon, text: 'delightful'},
] as const;

/** Ratings range from 0 (terrible) to 4 (amazing). Renders nothing for other values. */
export function RatingFace({rating, size}: {rating?: number | null; size: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.rate_recipe.meal_ratings'});
  // A missing rating becomes -1, which like 5 or 2.5 has no entry. A rating of 0 is kept and gives
  // the first face.
  const level = levels[rating ?? -1];
  if (!level) return null;
  return (
    <Stack role="img" aria-label={t(level.text)}>
      <level.Face size={size} />
    </Stack>
  );
}

/** Each option's index equals its value. `t` has the key prefix "dynamic_meal_plans.rate_recipe". */
export const getRatings = (t: Translate, width?: number): RatingOption[] =>
  levels.map(({Face, text}, value) => ({Icon: <Face size={width} />, text: t(`meal_ratings.${text}`), value}));

import type {ComponentType, ReactElement} from 'react';

import type {Translate} from '@/i18n';
import {AmazingEmojiIcon} from '@/ui/illustrations/AmazingEmojiIcon';
import {BadEmojiIcon} from '@/ui/illustrations/BadEmojiIcon';
import {GoodEmojiIcon} from '@/ui/illustrations/GoodEmojiIcon';
import {OkayEmojiIcon} from '@/ui/illustrations/OkayEmojiIcon';
import {TerribleEmojiIcon} from '@/ui/illustrations/TerribleEmojiIcon';

import {ExerciseExhaustionIcon} from './ExerciseExhaustionIcon';

export interface RatingOption {
  /** Options without an icon aren't displayed. */
  Icon?: ReactElement;
  text: string;
  value: number;
}

/** Saved ratings use 0 for "not rated". */
const notRated: RatingOption = {text: '', value: 0};

/** Indexed by rating. `t` has the key prefix "workouts". `iconSize` uses the legacy scale. */
export const ChallengeRatings = ({t, iconSize = 10}: {t: Translate; iconSize?: number}): RatingOption[] => [
  notRated,
  ...['effortless', 'easy', 'moderate', 'hard', 'maximum'].map((step, index) => ({
    Icon: <ExerciseExhaustionIcon color={`exhaustion.${step}`} size={iconSize} />,
    text: t(`ratings.${step}`),
    value: index + 1,
  })),
];

const FACE_SIZE = 32;
const faces: [string, ComponentType<{size?: number}>][] = [
  ['terrible', TerribleEmojiIcon],
  ['poor', BadEmojiIcon],
  ['okay', OkayEmojiIcon],
  ['good', GoodEmojiIcon],
  ['great', AmazingEmojiIcon],
];

/** Indexed by rating. `t` has the key prefix "workouts". */
export const EnjoymentRatings = (t: Translate, width = FACE_SIZE): RatingOption[] => [
  notRated,
  ...faces.map(([step, Face], index) => ({
    Icon: <Face size={width} />,
    text: t(`ratings.${step}`),
    value: index + 1,
  })),
];

/*
 * Shows a row of numbered buttons for rating with stars, faces or flames. The root shares the
 * value and `onChange` through a context, and the row for the given type wraps each icon in a
 * button that knows its number. Pressing a button reports that number to the parent, which owns
 * the value. Stars light up cumulatively, while of the faces and flames only the chosen one does.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {AmazingEmojiIcon} from '../illustrations/AmazingEmojiIcon';
import {BadEmojiIcon} from '../illustrations/BadEmojiIcon';
import {FlameEmojiIcon} from '../illustrations/FlameEmojiIcon';
import {GoodEmojiIcon} from '../illustrations/GoodEmojiIcon';
import {OkayEmojiIcon} from '../illustrations/OkayEmojiIcon';
import {StarEmojiIcon} from '../illustrations/StarEmojiIcon';
import {TerribleEmojiIcon} from '../illustrations/TerribleEmojiIcon';
import {Stack, XStack} from '../layout/Stack';
import {effortColorMap} from './effortColorMap';
import {activateOnSpace, useArrowKeys} from './keyboard';

interface RatingContextValue {
  value?: number;
  onChange?: (value: number) => void;
}

/**
 * The exported rows need this context above them; the null default makes `useRatingContext` throw
 * without it.
 */
export const RatingContext = createContext<RatingContextValue | null>(null);

export function useRatingContext() {
  const rating = useContext(RatingContext);
  if (!rating) throw new Error('Rating compound components cannot be rendered outside the Rating component');
  return rating;
}

interface RatingProps extends RatingContextValue {
  type?: 'star' | 'emoji' | 'flame';
  accessibilityLabel?: string;
}

/** A rating from 1 to 5; 0 means not rated yet. */
export function Rating({type = 'star', value, onChange, accessibilityLabel}: RatingProps) {
  // Only helps if the parent keeps `onChange` stable: a function created on each render makes a
  // new context value each time.
  const rating = useMemo(() => ({value, onChange}), [value, onChange]);
  const arrowKeys = useArrowKeys('radio');
  return (
    <RatingContext value={rating}>
      <XStack
        {...arrowKeys}
        role="radiogroup"
        aria-label={accessibilityLabel}
        width="100%"
        gap="$4"
        justifyContent="space-between"
      >
        {type === 'star' && <StarRating />}
        {type === 'emoji' && <EnjoymentRating />}
        {type === 'flame' && <EffortRating />}
      </XStack>
    </RatingContext>
  );
}

/** Highlights all stars up to the value. */
export function StarRating() {
  // With a value of 3, stars 1 to 3 are lit and 4 and 5 are disabled. A missing value counts as 0,
  // so none is lit.
  const {value = 0} = useRatingContext();
  return [1, 2, 3, 4, 5].map(star => (
    <ValueButton key={star} value={star}>
      <StarEmojiIcon disabled={star > value} />
    </ValueButton>
  ));
}

/**
 * The position is the score: the first face reports 1 and the last 5. Reordering the list changes
 * what a press means.
 */
const faces = [TerribleEmojiIcon, BadEmojiIcon, OkayEmojiIcon, GoodEmojiIcon, AmazingEmojiIcon];

export function EnjoymentRating() {
  const {value} = useRatingContext();
  return faces.map((Face, index) => (
    <ValueButton key={index} value={index + 1}>
      <Face disabled={value !== index + 1} />
    </ValueButton>
  ));
}

export function EffortRating() {
  const {value} = useRatingContext();
  // The score follows the order of the map's entries, starting at 1. The colours serve as keys, so
  // they have to be distinct.
  return Object.values(effortColorMap).map((color, index) => (
    <ValueButton key={color} value={index + 1}>
      <FlameEmojiIcon color={color} disabled={value !== index + 1} />
    </ValueButton>
  ));
}

function ValueButton({value, children}: {value: number; children: ReactNode}) {
  const rating = useRatingContext();
  return (
    <RatingButton
      active={rating.value === value}
      onPress={() => rating.onChange?.(value)}
      accessibilityLabel={String(value)}
    >
      {children}
    </RatingButton>
  );
}

interface RatingButtonProps {
  active: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
  children: ReactNode;
}

/** Shrinks on small phones, so that all five fit. */
export function RatingButton({active, onPress, accessibilityLabel, children}: RatingButtonProps) {
  // Five buttons take 5 × 58 = 290 plus the gaps. A narrower row shrinks them equally, and a wider
  // one puts the spare space between them.
  return (
    <Stack
      {...activateOnSpace}
      role="radio"
      aria-checked={active}
      aria-label={accessibilityLabel}
      onPress={onPress}
      width={58}
      flexShrink={1}
      py="$12"
      alignItems="center"
      borderRadius="$12"
      borderWidth={1}
      backgroundColor={active ? '$formPrimaryActive' : '$formPrimary'}
      borderColor={active ? '$borderPrimaryActive' : '$controlsUnselected'}
    >
      {children}
    </Stack>
  );
}

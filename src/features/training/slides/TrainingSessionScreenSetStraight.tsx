/*
 * Supplies the plain "set x of y" text for the pages of `RoundPages`. It is also the body for
 * exercise types without their own.
 */
import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import type {Slot} from '../model/slides';
import {SCREEN_EXERCISE_CARD_PADDING} from '../set-card/cardWidth';
import {RoundPages} from './RoundPages';

export const TrainingSessionScreenSetStraight = () => <RoundPages SetProgressText={SetProgressText} />;

function SetProgressText({slot: {roundIndex, rounds}}: {slot: Slot}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // `roundIndex` starts at 0: index 0 of 3 rounds reads as set 1 of 3.
  return (
    <Text variant="subtitle1Bold" color="$textInvertPrimary" px={SCREEN_EXERCISE_CARD_PADDING / 2} pb="$12">
      {t('set_count_of', {count: roundIndex + 1, total: rounds})}
    </Text>
  );
}

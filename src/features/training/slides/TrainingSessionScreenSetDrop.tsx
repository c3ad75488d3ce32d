/*
 * Supplies the progress text for dropsets and leaves the paging through the rounds to
 * `RoundPages`. The text names the round and marks which part of it is active.
 */
import {DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Text, XStack, YStack} from '@/ui';

import type {Slot} from '../model/slides';
import {TrainingSetCharIndicator} from '../set-card/TrainingSetCharIndicator';
import {RoundPages} from './RoundPages';

export const TrainingSessionScreenSetDrop = () => <RoundPages SetProgressText={SetProgressText} />;

function SetProgressText({slot: {roundIndex, dropIndex, rounds, exercises}}: {slot: Slot}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  // Drops follow either each round or just the last one, depending on the profile. With 3 rounds
  // and the latter setting, only `roundIndex` 2 has them.
  const hasDrops = defaultDropsetBehaviour === DefaultDropsetBehaviour.DropsetAfterEachSet || roundIndex === rounds - 1;
  // The first exercise is the set itself, the others are its drops: three exercises give S, 1, 2,
  // and `dropIndex` 1 highlights "1".
  const chars = ['S', ...(hasDrops ? exercises.slice(1).map((_, index) => String(index + 1)) : [])];
  return (
    <YStack gap="$8" pt="$16" px="$16" pb="$12">
      <Text variant="subtitle1Bold" color="$textInvertPrimary">
        {t(hasDrops ? 'dropset_count_of' : 'set_count_of', {count: roundIndex + 1, total: rounds})}
      </Text>
      <XStack gap="$4">
        {chars.map((char, index) => (
          <TrainingSetCharIndicator key={char} char={char} active={index === dropIndex} />
        ))}
      </XStack>
    </YStack>
  );
}

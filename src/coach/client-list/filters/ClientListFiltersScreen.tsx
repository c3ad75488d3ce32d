/*
 * Lets the coach filter the client list by status, follow-up type and tags. Status and tags are
 * copied from shared atoms into local state on mount and written back only by Apply, so leaving in
 * another way discards them. Follow-up types go to their atom with each tap. Resetting works on
 * the atoms directly and closes the screen, without updating the local copies.
 */
import {useNavigation} from '@react-navigation/native';
import {useAtom, useSetAtom} from 'jotai';
import {useState} from 'react';

import type {TagSelect_CoachFragment} from '@/api/operations/clients/ClientList.generated';
import {ClientListFilter, FollowUpTypes} from '@/api/schemaTypes.generated';
import {useMessengerTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Button, ScrollView, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';
import {Subtitle1} from '@/ui/messenger';
import {getScaledFlexWrap, getTextScale} from '@/ui/text/textScale';

import {excludeTagsAtom, filterAtom, followUpFiltersAtom, includeTagsAtom, resetFiltersAtom} from '../listState';
import {FollowUpFilters} from './FollowUpFilters';
import {StatusChip} from './StatusChip';
import {type Tag, TagSelect} from './TagSelect';
import {useClientStatusFilters} from './useClientStatusFilters';

/** Follow-up filters take effect immediately, status and tags only with "Apply". */
export function ClientListFiltersScreen() {
  const {coach} = useParams('ClientListFiltersScreen');
  const navigation = useNavigation();
  return <ClientListFilters coach={coach} onClose={() => navigation.goBack()} />;
}

interface ClientListFiltersProps {
  coach: TagSelect_CoachFragment;
  onClose: () => void;
}

function ClientListFilters({coach, onClose}: ClientListFiltersProps) {
  const {t} = useMessengerTranslation();
  const bottom = useFooterButtonInset();
  // Equal widths. With enlarged text, each button is as wide as its label.
  const buttonWidth = getTextScale() > 1 ? {fg: 1} : {fill: true};
  const [appliedStatus, applyStatus] = useAtom(filterAtom);
  // The atom gives only the initial value; later changes to it don't reach this copy.
  const [status, setStatus] = useState(appliedStatus);
  const [followUps, setFollowUps] = useAtom(followUpFiltersAtom);
  const tags = useTags(coach);
  const reset = useSetAtom(resetFiltersAtom);

  const pressFollowUp = (type: FollowUpTypes) => {
    // Every type other than the meal plan review switches workouts. If both are true, such a tap
    // leaves meals true and makes workouts false.
    const field = type === FollowUpTypes.MealPlanReview ? 'meals' : 'workouts';
    setFollowUps({...followUps, [field]: !followUps[field]});
  };
  // The follow-up section depends on the local status, so it appears as soon as that chip is
  // tapped, before Apply. The hook called within the JSX must stay unconditional, as hooks have to
  // run in the same order on each render.
  return (
    <YStack f={1} bg="$white">
      <ScrollView contentContainerStyle={{padding: 16, gap: 24}}>
        <YStack gap="$8">
          <Subtitle1 text={t('status.client_status')} accessibilityRole="header" />
          <XStack flexWrap="wrap" gap="$8">
            {useClientStatusFilters().map(filter => (
              <StatusChip
                key={filter.value}
                filter={filter}
                isSelected={status === filter.value}
                onPress={() => setStatus(status === filter.value ? null : filter.value)}
              />
            ))}
          </XStack>
        </YStack>
        {status === ClientListFilter.NewFollowUp && (
          <FollowUpFilters selectedFollowUps={followUps} onPressFollowUp={pressFollowUp} />
        )}
        <TagSelect coach={coach} selectedTags={tags.included} onPressTag={tags.toggleIncluded} />
        <TagSelect coach={coach} selectedTags={tags.excluded} onPressTag={tags.toggleExcluded} exclude />
      </ScrollView>
      <XStack gap="$8" px="$16" pt="$8" pb={bottom} flexWrap={getScaledFlexWrap()}>
        <Button
          {...buttonWidth}
          colorVariant="secondary"
          text={t('client_list.Reset filters')}
          onPress={() => {
            // The local copies still hold the old choice after this, so the screen closes instead
            // of offering them for Apply.
            reset();
            onClose();
          }}
        />
        <Button
          {...buttonWidth}
          text={t('client_list.Apply')}
          onPress={() => {
            // Only here do the local choices reach the atoms.
            tags.apply();
            applyStatus(status);
            onClose();
          }}
        />
      </XStack>
    </YStack>
  );
}

/**
 * Tags are compared by id, so two objects for the same tag count as one. Tapping b with a selected
 * gives a and b, and tapping it again leaves a.
 */
const toggle = (tags: Tag[], tag: Tag) => (tags.some(({id}) => id === tag.id) ? without(tags, tag) : [...tags, tag]);
const without = (tags: Tag[], {id}: Tag) => tags.filter(tag => tag.id !== id);
const getIds = (tags: Tag[]) => tags.map(({id}) => id);

/** A tag is never both included and excluded: the last tap wins. */
function useTags({tags}: TagSelect_CoachFragment) {
  const [includedIds, setIncludedIds] = useAtom(includeTagsAtom);
  const [excludedIds, setExcludedIds] = useAtom(excludeTagsAtom);
  // Ids without a matching tag are skipped. Since Apply writes back only the tags found here, it
  // also removes those ids from the atoms.
  const find = (ids: string[]) => ids.flatMap(id => tags?.find(tag => tag.id === id) ?? []);
  const [included, setIncluded] = useState(() => find(includedIds));
  const [excluded, setExcluded] = useState(() => find(excludedIds));
  return {
    included,
    excluded,
    // With a included and b excluded, including b gives a and b on this side and nothing on the
    // other. Removing a tag that isn't in the other list changes nothing there.
    toggleIncluded: (tag: Tag) => {
      setIncluded(toggle(included, tag));
      setExcluded(without(excluded, tag));
    },
    toggleExcluded: (tag: Tag) => {
      setExcluded(toggle(excluded, tag));
      setIncluded(without(included, tag));
    },
    apply: () => {
      setIncludedIds(getIds(included));
      setExcludedIds(getIds(excluded));
    },
  };
}

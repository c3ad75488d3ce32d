/*
 * Lists a coach's tags as chips for including or excluding clients, sorted by name and cut to a
 * first batch until expanded. Only the expanded state lives here; the selected tags come from the
 * parent, which is told about each press.
 */
import {useState} from 'react';

import type {TagSelect_CoachFragment} from '@/api/operations/clients/ClientList.generated';
import {useMessengerTranslation} from '@/i18n';
import {Button, XStack, YStack} from '@/ui';
import {Meta, Subtitle1} from '@/ui/messenger';

import {ClientTag} from './ClientTag';

export type Tag = NonNullable<TagSelect_CoachFragment['tags']>[number];

interface TagSelectProps {
  coach: TagSelect_CoachFragment;
  selectedTags: Tag[];
  onPressTag: (tag: Tag) => void;
  /** Whether clients with the selected tags are excluded. */
  exclude?: boolean;
}

/**
 * With exactly 10 tags all are shown and there is no button; with 11, the last one waits behind
 * "see more".
 */
const MAX_COLLAPSED_TAGS = 10;

/**
 * Gives 1, -1 or 0: for "B" and "A" it is 1 - 0, so "B" goes last. Strings are compared by code
 * unit, which puts "Z" before "a".
 */
const byName = (a: Tag, b: Tag) => Number((a.name ?? '') > (b.name ?? '')) - Number((a.name ?? '') < (b.name ?? ''));

export function TagSelect({coach, selectedTags, onPressTag, exclude = false}: TagSelectProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  const [isExpanded, setIsExpanded] = useState(false);
  // Copied first because sort works in place and would reorder the array that belongs to the
  // `coach` prop.
  const tags = [...(coach.tags ?? [])].sort(byName);
  // Selection is matched by ID, so selectedTags may hold other objects than coach.tags. An
  // undefined end makes slice return the whole array when expanded.
  return (
    <YStack gap="$8">
      <Subtitle1 text={exclude ? t('exclude_tags') : t('filter_tags')} accessibilityRole="header" />
      {tags.length === 0 && <Meta text={t('tags_placeholder')} />}
      <XStack flexWrap="wrap" gap="$8">
        {tags.slice(0, isExpanded ? undefined : MAX_COLLAPSED_TAGS).map(tag => (
          <ClientTag
            key={tag.id}
            tag={tag}
            isSelected={selectedTags.some(({id}) => id === tag.id)}
            exclude={exclude}
            onPress={() => onPressTag(tag)}
          />
        ))}
      </XStack>
      {tags.length > MAX_COLLAPSED_TAGS && (
        <Button
          colorVariant="ghost"
          alignSelf="flex-end"
          mr={-16}
          text={isExpanded ? t('see_less_tags') : t('see_more_tags')}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      )}
    </YStack>
  );
}

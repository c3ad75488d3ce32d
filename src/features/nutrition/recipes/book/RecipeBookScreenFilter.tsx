/*
 * Lets the user pick tags in a bottom sheet and previews how many recipes the choice would leave.
 * Tag presses change a local draft through toggleTag, and the parent receives that draft when
 * "Apply" is pressed. The draft is copied from the applied filter whenever the sheet opens. A
 * changed draft also drives a second query, whose result supplies the count on the button.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {
  RecipeBookScreenFilter_RecipeBookDocument,
  RecipeBookScreenFilter_TagsDocument,
} from '@/api/operations/nutrition/RecipeBook.generated';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {BottomSheet, Tag, Text, XStack, YStack} from '@/ui';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {EMPTY_FILTER, type RecipeFilter, toggleTag} from './recipeBook';

interface RecipeBookScreenFilterProps {
  isFilterOpen: boolean;
  appliedFilters: RecipeFilter;
  onApplyFilter: (filter: RecipeFilter) => void;
  onCloseActionSheet: () => void;
}

/**
 * Each tagType is both a field of RecipeFilter and a field of the loaded tags. `as const` keeps
 * the literal types that make both lookups type-check.
 */
const sections = [
  {tagType: 'mealGroupTags', title: 'recipe_book.meal_timing'},
  {tagType: 'preferenceTags', title: 'recipe_book.preferences'},
  {tagType: 'allergyTags', title: 'recipe_book.exclude_allergies_intolerances'},
] as const;

/** Undefined until loaded. */
function useRecipeCount(filter: RecipeFilter, skip: boolean) {
  // While skipped, the query sends no request and has no data, so the count is undefined.
  const {data} = useQuery(RecipeBookScreenFilter_RecipeBookDocument, {variables: {filter}, skip});
  // Adds up the meals per category, as the "all" page does. Categories with 3 and 2 meals give 5,
  // even if one recipe is in both, and a category without meals adds 0.
  return data?.me?.clientPeriod?.product?.details?.recipeBook?.categories?.reduce(
    (sum, {meals}) => sum + (meals?.length ?? 0),
    0,
  );
}

/** Changes only take effect with "Apply". Closing the sheet discards them. */
export function RecipeBookScreenFilter({
  isFilterOpen,
  appliedFilters,
  onApplyFilter,
  onCloseActionSheet,
}: RecipeBookScreenFilterProps) {
  const {t} = useMobileTranslation();
  // The draft. The initial value counts only for the first render; later openings copy the applied
  // filter again below.
  const [pending, setPending] = useState(appliedFilters);
  const [wasOpen, setWasOpen] = useState(isFilterOpen);
  // Setting state during rendering makes React render again at once, before the sheet could show
  // an old draft. Updating `wasOpen` first makes the condition false in that second pass, which
  // prevents an endless loop.
  if (isFilterOpen !== wasOpen) {
    setWasOpen(isFilterOpen);
    if (isFilterOpen) setPending(appliedFilters);
  }

  // Not tied to `isFilterOpen`, so the tags start loading with the screen and not with the first
  // opening.
  const {data, error, refetch} = useQuery(RecipeBookScreenFilter_TagsDocument);
  // Compares contents, because selecting a tag and removing it again produces new arrays that hold
  // the same IDs as before.
  const isUnchanged = isDeepEqual(pending, appliedFilters);
  const count = useRecipeCount(pending, !isFilterOpen || isUnchanged);
  // Checks for undefined and not for a falsy count, so a selection that matches nothing still
  // shows its 0.
  const countText = count === undefined || isUnchanged ? '' : ` (${t('recipe_book.n_recipes', {count})})`;

  return (
    <BottomSheet
      open={isFilterOpen}
      onClose={onCloseActionSheet}
      title={<BottomSheet.Title title={t('common.filter')} />}
      button={
        <>
          <BottomSheet.Button text={`${t('recipe_book.apply')}${countText}`} onPress={() => onApplyFilter(pending)} />
          <BottomSheet.Button
            colorVariant="secondary"
            text={t('common.clear_filters')}
            onPress={() => setPending(EMPTY_FILTER)}
          />
        </>
      }
    >
      <YStack gap="$24">
        {!data && error && <RetryAlert onRetry={refetch} />}
        {sections.map(({tagType, title}) => (
          <RecipeBookScreenFilterSection
            key={tagType}
            title={t(title)}
            tagType={tagType}
            tags={data?.recipeBookFilterTags?.[tagType]}
            selectedFilters={pending[tagType]}
            onFilterChange={(group, tagId) => setPending(current => toggleTag(current, group, tagId))}
          />
        ))}
      </YStack>
    </BottomSheet>
  );
}

interface RecipeBookScreenFilterSectionProps {
  title: string;
  /**
   * Nullish while loading or after a failure. The section then shows its title without tags.
   */
  tags: readonly {id: string; name: string | null}[] | null | undefined;
  tagType: keyof RecipeFilter;
  /** The selected tags of this group. */
  selectedFilters: readonly string[];
  /**
   * Receives the group along with the tag, because the parent keeps the three groups in one draft.
   */
  onFilterChange: (group: keyof RecipeFilter, tagId: string) => void;
}

function RecipeBookScreenFilterSection({
  title,
  tags,
  tagType,
  selectedFilters,
  onFilterChange,
}: RecipeBookScreenFilterSectionProps) {
  return (
    <YStack gap="$12">
      <Text variant="headline" accessibilityRole="header">
        {title}
      </Text>
      <XStack gap="$8" flexWrap="wrap">
        {tags?.map(({id, name}) => (
          <Tag
            key={id}
            text={name ?? ''}
            selected={selectedFilters.includes(id)}
            onPress={() => onFilterChange(tagType, id)}
          />
        ))}
      </XStack>
    </YStack>
  );
}

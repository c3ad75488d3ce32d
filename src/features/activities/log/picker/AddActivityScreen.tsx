/*
 * Lets the user pick an activity type from popular, custom and all activities, or by a search that
 * tolerates typos. The useRows hook turns the search text and the recent history into one flat
 * list of rows, and renderRow draws each by its kind. A choice either goes back to the caller
 * through handleChooseActivity or opens the log form.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {subWeeks} from 'date-fns';
import Fuse from 'fuse.js';
import {useMemo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {AddActivityScreen_PopularActivitiesDocument} from '@/api/operations/activities/LogActivity.generated';
import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useToday} from '@/core/react/today';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {SearchInput, Stack, Text, YStack} from '@/ui';
import {List} from '@/ui/layout/List';
import {Skeleton} from '@/ui/rows/Skeleton';

import {type ActivityChoice, getAllActivities, getCaloriesHint, getPopularActivities} from './activityChoices';
import {AddActivityScreenActivityItem} from './AddActivityScreenActivityItem';
import {CreateCustomActivityButton} from './CreateCustomActivityButton';

/**
 * The kinds are told apart by which property exists, so a new kind needs its own check in
 * renderRow.
 */
type Row = {key: string} & ({title: string} | {choice: ActivityChoice} | {isCustomButton: true});

/**
 * Defined once, so that the list gets the same object on each render.
 */
const POSITION = {disabled: true};

export function AddActivityScreen() {
  const {handleChooseActivity, onComplete} = useParams('AddActivityScreen') ?? {};
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  // Added to a fixed 100 below the last row: an inset of 34 gives a padding of 134.
  const {bottom} = useSafeAreaInsets();
  const {clientWeight, settings} = useProfile();
  const [searchText, setSearchText] = useState('');
  const {rows, isLoading} = useRows(searchText.trim());

  // The caller's handler comes first and gets only the type, not a custom name. Without it,
  // onComplete travels on as the form's onSave.
  const choose = useLatestCallback((activityType: TrackingActivityType, customActivityName?: string) => {
    if (handleChooseActivity) return handleChooseActivity({activityType});
    navigation.navigate('LogActivityScreen', {type: activityType, customActivityName, onSave: onComplete});
  });
  // Search results don't depend on the recent activities.
  const isLoaded = !isLoading || searchText !== '';
  // Used both as a row and below the message for an empty result, so a custom activity can be
  // created in either case.
  const customButton = (
    <CreateCustomActivityButton
      isLoaded={isLoaded}
      handleChooseActivity={handleChooseActivity}
      onComplete={onComplete}
    />
  );
  const renderRow = ({item}: {item: Row}) => {
    if ('title' in item) return <SectionHeader title={item.title} loading={!isLoaded} />;
    if (!('choice' in item)) return customButton;
    const {type, name} = item.choice;
    return (
      <AddActivityScreenActivityItem
        type={type}
        name={name}
        calories={settings.hideKcalIntakeAndMacros ? undefined : getCaloriesHint(type, clientWeight)}
        isLoaded={isLoaded}
        onChoose={choose}
      />
    );
  };

  return (
    <YStack f={1} bg="$surfacePrimary">
      <Stack px="$20" py="$16" borderBottomWidth={1} borderColor="$borderSecondary">
        <SearchInput value={searchText} onChangeText={setSearchText} placeholder={t('activities.search_by_name')} />
      </Stack>
      <List
        data={rows}
        keyExtractor={({key}) => key}
        renderItem={renderRow}
        maintainVisibleContentPosition={POSITION}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        ListEmptyComponent={
          <YStack>
            <Text py="$32" textAlign="center">
              {t('activities.no_activities_found')}
            </Text>
            {customButton}
          </YStack>
        }
        contentContainerStyle={{paddingHorizontal: 20, paddingTop: 8, paddingBottom: 100 + bottom}}
      />
    </YStack>
  );
}

function useRows(searchText: string) {
  const {t} = useMobileTranslation();
  // Constant for a day, so that reopening the screen hits the cache.
  const since = subWeeks(useToday(), 3).toISOString();
  // The date is part of the variables, so a value that changed on each render would start a new
  // request each time.
  const {data, loading} = useQuery(AddActivityScreen_PopularActivitiesDocument, {variables: {since}});
  const history = data?.me?.profile?.trackingActivityHistory;

  const all = useMemo(() => getAllActivities(type => t(`activities.${type}`)), [t]);
  // A threshold of 0 would need an exact match and 1 would accept anything. With ignoreLocation a
  // match may be anywhere in the name, so "tenis" also finds "Table tennis".
  const index = useMemo(() => new Fuse(all, {keys: ['name'], threshold: 0.3, ignoreLocation: true}), [all]);
  const rows = useMemo(() => {
    // An activity can be both popular and in the full list, so the title is part of the key. The
    // name keeps custom activities apart, as they share one type.
    const section = (title: string, choices: ActivityChoice[]): Row[] => [
      {key: title, title},
      ...choices.map(choice => ({key: `${title} ${choice.type} ${choice.name}`, choice})),
    ];
    const customButton: Row = {key: 'custom', isCustomButton: true};
    if (searchText) {
      // Without results there are no rows at all, not even a title, because only an empty list
      // shows ListEmptyComponent.
      const results = index.search(searchText).map(({item}) => item);
      return results.length > 0 ? [...section(t('common.results'), results), customButton] : [];
    }
    const popular = getPopularActivities(history ?? [], type => t(`activities.${type}`));
    return [...section(t('activities.popular_activities'), popular), customButton, ...section(t('common.all'), all)];
  }, [searchText, history, all, index, t]);
  // Data that is already there stays visible while it is being updated, so placeholders appear
  // only on the first load.
  return {rows, isLoading: loading && !data};
}

interface SectionHeaderProps {
  title: string;
  loading: boolean;
}

/**
 * The placeholder replaces only the text, and the padding around it stays the same.
 */
const SectionHeader = ({title, loading}: SectionHeaderProps) => (
  <Stack pt="$16" pb="$4">
    {loading ? <Skeleton width={80} height={10} br="$12" mb="$4" /> : <Text accessibilityRole="header">{title}</Text>}
  </Stack>
);

/*
 * Shows the calories logged today and leads to the food diary. The entries of the day are queried
 * and summed here, with a skeleton in place of the total until there is data. If they can't be
 * loaded in full, a failed widget with the query appears instead.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {FoodDiaryWidget_CaloriesLoggedQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {useDateInterval} from '@/shared/periods';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {CardListItem, Circle, Icon, ListItem, Skeleton} from '@/ui';

import {sumEntries} from '../foods/addedFoods';

export function FoodDiaryWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  // The day is converted to UTC as on the pages of the diary, so both ask for it in the same form.
  const {dayInterval} = useDateInterval();
  const query = useQuery(FoodDiaryWidget_CaloriesLoggedQueryDocument, {
    variables: {date: getStartOfDateInUTC(new Date(dayInterval.from))},
  });
  const entries = query.data?.me?.profile?.foodDiary;
  // Without all values, the total would be wrong.
  const isComplete = entries?.every(({kcal}) => kcal !== null);
  // An incomplete list is passed as null, as if there were no diary. An empty day is complete,
  // since `every` is true for an empty list, and shows 0.
  if (hasLoadFailed(query, isComplete ? entries : null)) return <FailedWidget header={t('food_diary')} query={query} />;
  return (
    <CardListItem
      fullWidth={false}
      size="fit"
      mx="$16"
      startComponent={
        <Circle size={42} bg="$surfaceTertiary">
          <Icon name="FoodDiaryIcon" color="$textPrimary" />
        </Circle>
      }
      title={t('food_diary')}
      subtitle={
        query.data ? (
          <ListItem.Subtitle numberOfLines={0}>
            {t('kcal_logged_today', {count: Math.round(sumEntries(entries ?? []).kcal)})}
          </ListItem.Subtitle>
        ) : (
          <Skeleton.Text variant="caption1" width="70%" />
        )
      }
      endComponent={<CardListItem.Icon name="ChevronRightIcon" />}
      onPress={() => navigation.navigate('FoodDiaryScreen')}
    />
  );
}

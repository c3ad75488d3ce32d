import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {FoodDiaryWidget_CaloriesLoggedQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {useDateInterval} from '@/shared/periods';
import {CardListItem, Circle, Icon, ListItem} from '@/ui';

import {sumEntries} from '../foods/addedFoods';

/** What was eaten today, and the way to the diary. */
export function FoodDiaryWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {dayInterval} = useDateInterval();
  const {data} = useQuery(FoodDiaryWidget_CaloriesLoggedQueryDocument, {
    variables: {date: getStartOfDateInUTC(new Date(dayInterval.from))},
  });
  const {kcal} = sumEntries(data?.me?.profile?.foodDiary ?? []);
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
        // Until the day is known the figure is no more than a place for it.
        <ListItem.Subtitle numberOfLines={undefined} opacity={data ? 1 : 0.5}>
          {t('kcal_logged_today', {count: Math.round(kcal)})}
        </ListItem.Subtitle>
      }
      endComponent={<CardListItem.Icon name="ChevronRightIcon" />}
      onPress={() => navigation.navigate('FoodDiaryScreen')}
    />
  );
}

import {isEqual} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {getStartOfDateFromUTC, getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Toast} from '@/ui';

/**
 * Confirms that food was logged to `date` (midnight UTC). Offers to open the diary, which shows today; for any other day the
 * message names the day instead.
 */
export function useLoggedToast() {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {formatDate} = useFormatDate({format: 'date'});
  return (title: string, date: Date) => {
    if (!isEqual(date, getStartOfDateInUTC(new Date()))) {
      Toast.show({status: 'success', title: `${title}: ${formatDate(getStartOfDateFromUTC(date))}`});
      return;
    }
    Toast.show({
      status: 'success',
      title,
      actionButton: {
        label: t('open_food_diary'),
        onPress: ({hide}) => {
          hide();
          // The screen that logged may have closed by now.
          navigationRef.navigate('FoodDiaryScreen', undefined, {pop: true});
        },
      },
    });
  };
}

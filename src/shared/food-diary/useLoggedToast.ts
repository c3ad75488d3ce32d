import {isEqual} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {getStartOfDateFromUTC, getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Toast} from '@/ui';

/**
 * Confirms that food was logged to `date` (midnight UTC). For today, it offers to open the diary. For other days, it names the
 * date, because the diary opens on today.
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
          // The screen that logged the food may have closed.
          navigationRef.navigate('FoodDiaryScreen', undefined, {pop: true});
        },
      },
    });
  };
}

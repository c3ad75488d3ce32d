import {navigationRef} from '@/core/navigation';
import {Toast} from '@/ui';

/** Says that food was logged, and leads to the diary. The screen that logged may have closed by then. */
export const showLoggedToast = (title: string, label: string) =>
  Toast.show({
    status: 'success',
    title,
    actionButton: {
      label,
      onPress: ({hide}) => {
        hide();
        navigationRef.navigate('FoodDiaryScreen', undefined, {pop: true});
      },
    },
  });

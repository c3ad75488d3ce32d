/*
 * Sets the screen's title to the activity's name and, if skipping is offered, puts a skip button
 * on the left of the header. The button opens a dialog first, and `onSkip` runs only once that is
 * confirmed.
 */
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {Button, Dialog} from '@/ui';

interface ActivityHeaderOptions {
  type: TrackingActivityType;
  /** Offers to log nothing. */
  onSkip?: () => void;
}

/** Names the activity, and holds the button to skip it. */
export function useActivityHeader({type, onSkip}: ActivityHeaderOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  // The effect depends on this flag instead of `onSkip`, so a new callback alone doesn't set the
  // header again.
  const canSkip = Boolean(onSkip);
  const askToSkip = useLatestCallback(() =>
    Dialog.show({
      title: t('planner.skip_logging'),
      description: t('planner.skip_info'),
      submitLabel: t('planner.skip'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => onSkip?.(),
    }),
  );
  useLayoutEffect(() => {
    navigation.setOptions({
      title: t(`activities.${type}`),
      ...(canSkip && {
        headerLeft: () => (
          <Button size="sm" colorVariant="secondary" ml="$8" text={t('planner.skip')} onPress={() => askToSkip()} />
        ),
      }),
    });
  }, [navigation, t, type, canSkip, askToSkip]);
}

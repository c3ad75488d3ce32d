/*
 * Puts a button on the left of the navigation header, which asks for confirmation before it runs
 * the callback. Without a callback, the header is left alone.
 */
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {getTitleAlign} from '@/shared/navigation';
import {Button, Dialog} from '@/ui';

/** Adds a "Skip" button to the header, for planner tasks that can be completed without logging. */
export function useSkipButton(onSkip: (() => void) | undefined) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  // The effect depends on whether there is a callback, not on which one. A new function on each
  // render therefore doesn't set the header again, while confirmSkip still calls the latest one.
  const canSkip = Boolean(onSkip);
  const confirmSkip = useLatestCallback(() =>
    Dialog.show({
      title: t('planner.skip_logging'),
      description: t('planner.skip_info'),
      submitLabel: t('planner.skip'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => onSkip?.(),
    }),
  );
  useLayoutEffect(() => {
    if (!canSkip) return;
    const draw = () => (
      <Button size="sm" colorVariant="secondary" mx="$8" text={t('planner.skip')} onPress={() => confirmSkip()} />
    );
    navigation.setOptions({headerLeft: draw, headerTitleAlign: getTitleAlign()});
  }, [navigation, t, canSkip, confirmSkip]);
}

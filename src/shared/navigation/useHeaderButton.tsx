/*
 * Puts an icon button into one side of the navigation header through `setOptions`, and sets it
 * again when its look or side changes. Without a button, the render function returns undefined and
 * that side stays empty.
 */
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';
import {Keyboard} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {IconButton, type IconName} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

interface HeaderButton {
  icon: IconName;
  label: string;
  disabled?: boolean;
  loading?: boolean;
  onPress: () => void;
}

/** Adds a button to the screen's header, or removes it. */
export function useHeaderButton(side: 'left' | 'right', button: HeaderButton | false | undefined) {
  const navigation = useNavigation();
  const {icon, label, disabled, loading, onPress} = button || {};
  // Stands in for `onPress` in the effect below, whose dependencies therefore don't list `onPress`
  // itself.
  const press = useLatestCallback(onPress);
  useLayoutEffect(() => {
    const render = () =>
      icon && (
        <IconButton
          icon={icon}
          ml={side === 'left' ? '$8' : undefined}
          mr={side === 'right' ? '$8' : undefined}
          disabled={disabled}
          loading={loading}
          onPressIn={() => Keyboard.dismiss()}
          onPress={() => press()}
          {...getAccessibilityProps('button', label)}
        />
      );
    // Only the chosen side is passed. `setOptions` merges, so a second call of the hook can fill
    // the other side.
    navigation.setOptions(side === 'left' ? {headerLeft: render} : {headerRight: render});
  }, [navigation, side, icon, label, disabled, loading, press]);
}

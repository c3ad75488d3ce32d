import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';
import {Keyboard} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {IconButton, type IconName} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

interface HeaderButton {
  icon: IconName;
  /** For screen readers. */
  label: string;
  disabled?: boolean;
  /** What it has begun is under way. */
  loading?: boolean;
  onPress: () => void;
}

/** Puts a button into the screen's header, or leaves its place empty. */
export function useHeaderButton(side: 'left' | 'right', button: HeaderButton | false | undefined) {
  const navigation = useNavigation();
  const {icon, label, disabled, loading, onPress} = button || {};
  const press = useLatestCallback(onPress);
  useLayoutEffect(() => {
    const draw = () =>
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
    navigation.setOptions(side === 'left' ? {headerLeft: draw} : {headerRight: draw});
  }, [navigation, side, icon, label, disabled, loading, press]);
}

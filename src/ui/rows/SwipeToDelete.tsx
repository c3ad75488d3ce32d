import {type ReactNode, useRef} from 'react';
import {type AccessibilityProps, StyleSheet, type ViewStyle} from 'react-native';
import ReanimatedSwipeable, {type SwipeableMethods} from 'react-native-gesture-handler/ReanimatedSwipeable';

import {useMobileTranslation} from '@/i18n';

import {Icon} from '../icons/Icon';
import {Stack} from '../layout/Stack';
import {radius} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

const DELETE_WIDTH = 71;
const ACTIVATION_DISTANCE = 5;

interface SwipeToDeleteProps {
  onDelete: () => void;
  /** The row's, so that its rounded corners stay round while it is open. */
  corners: ViewStyle;
  /** Draws the row, with what lets a screen reader delete it without a swipe. */
  children: (deleteAction: AccessibilityProps) => ReactNode;
}

/** A row that a swipe to the left moves aside from its delete button. */
export function SwipeToDelete({onDelete, corners, children}: SwipeToDeleteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const colors = useColors();
  const row = useRef<SwipeableMethods>(null);
  const remove = () => {
    onDelete();
    row.current?.close();
  };
  return (
    <ReanimatedSwipeable
      ref={row}
      dragOffsetFromRightEdge={ACTIVATION_DISTANCE}
      dragOffsetFromLeftEdge={ACTIVATION_DISTANCE}
      overshootRight={false}
      containerStyle={corners}
      renderRightActions={() => (
        <Stack width={DELETE_WIDTH}>
          <Stack style={[styles.underlay, {backgroundColor: colors.textError}]} />
          <Stack
            role="button"
            aria-label={t('delete')}
            onPress={remove}
            // The keyboard reaches the button behind a closed row: uncover it.
            onFocus={() => row.current?.openRight()}
            onBlur={() => row.current?.close()}
            flex={1}
            alignItems="center"
            justifyContent="center"
            backgroundColor="$textError"
            pressStyle={{backgroundColor: '$buttonNegativePressed'}}
          >
            <Icon name="TrashIcon" color="white" />
          </Stack>
        </Stack>
      )}
    >
      {children({
        accessible: true,
        accessibilityActions: [{name: 'delete', label: t('delete')}],
        onAccessibilityAction: event => {
          if (event.nativeEvent.actionName === 'delete') onDelete();
        },
      })}
    </ReanimatedSwipeable>
  );
}

const styles = StyleSheet.create({
  // Reaches under the row's rounded corners.
  underlay: {...StyleSheet.absoluteFill, left: -radius[16]},
});

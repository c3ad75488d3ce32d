import {Keyboard, StyleSheet, View} from 'react-native';

import {useFocusRing} from '../controls/keyboard';
import {Stack} from '../layout/Stack';
import {Input, type InputProps} from './Input';

interface PickerFieldProps extends InputProps {
  onOpen: () => void;
}

/** An `Input` that opens a picker in place of taking text. To a screen reader it is a button with a value. */
export function PickerField({onOpen, ...props}: PickerFieldProps) {
  const {label, value, placeholder, isDisabled, focused, flexGrow = 1, width, maxWidth, errorMessage} = props;
  const {isRinged, ringHandlers} = useFocusRing();
  const open = () => {
    Keyboard.dismiss();
    onOpen();
  };
  return (
    <Stack
      {...ringHandlers}
      style={styles.button}
      accessibilityRole="button"
      accessibilityLabel={[label, value || placeholder, errorMessage].filter(Boolean).join(', ')}
      disabled={isDisabled}
      onPress={open}
      flexGrow={flexGrow}
      width={width}
      maxWidth={maxWidth}
    >
      <View pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
        <Input
          {...props}
          focused={focused || isRinged}
          width={undefined}
          maxWidth={undefined}
          editable={false}
          caretHidden
          showSoftInputOnFocus={false}
          tabIndex={-1}
        />
      </View>
    </Stack>
  );
}

// The field inside shows the focus, as every field does.
const styles = StyleSheet.create({button: {outlineWidth: 0, outlineStyle: 'solid'}});

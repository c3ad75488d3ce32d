import {Keyboard, View} from 'react-native';

import {Stack} from '../layout/Stack';
import {Input, type InputProps} from './Input';

interface PickerFieldProps extends InputProps {
  onOpen: () => void;
}

/** An `Input` that opens a picker in place of taking text. To a screen reader it is a button with a value. */
export function PickerField({onOpen, ...props}: PickerFieldProps) {
  const {label, value, placeholder, isDisabled, flexGrow = 1, width, maxWidth, errorMessage} = props;
  const open = () => {
    Keyboard.dismiss();
    onOpen();
  };
  return (
    <Stack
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

/*
 * Wraps `Input` as a controlled search field: the text lives with the caller, arrives as `value`
 * and goes back through `onChangeText`. While there is text, a clear button takes the place of the
 * caller's end adornment. The cancel button beside the field only calls `onCancel` and changes
 * nothing itself.
 */
import {useMobileTranslation} from '@/i18n';
import {IS_WEB} from '@/platform/target';

import {IconButton} from '../buttons/IconButton';
import {Icon} from '../icons/Icon';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {Input, type InputProps} from './Input';
import {useCombinedRefs} from './useCombinedRefs';

interface SearchInputProps extends InputProps {
  showCancel?: boolean;
  /** The caller clears the text and the focus. */
  onCancel?: () => void;
}

/**
 * `props` is spread after the search defaults, so a caller can replace the icon, the keyboard
 * settings or the label, but not the end adornment, which is set after the spread.
 */
export function SearchInput({ref, showCancel = false, onCancel, ...props}: SearchInputProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {value, onChangeText, endAdornment} = props;
  const field = useCombinedRefs(ref);
  const clear = () => {
    onChangeText?.('');
    // The clear button had the focus and disappears now.
    if (IS_WEB) field.current?.focus();
  };
  return (
    <XStack flexGrow={1} flexShrink={1} alignItems="center" gap="$8">
      <Input
        ref={field}
        flexShrink={1}
        startAdornment={<Icon name="SearchIcon" color="$textTertiary" size="$20" />}
        inputMode="search"
        returnKeyType="search"
        accessibilityLabel={props.placeholder}
        {...props}
        endAdornment={
          value ? <IconButton icon="CloseIcon" size="sm" aria-label={t('clear')} onPress={clear} /> : endAdornment
        }
      />
      {showCancel && (
        <Stack
          accessibilityRole="button"
          p="$8"
          borderRadius="$4"
          hitSlop={20}
          pressStyle={{backgroundColor: '$buttonSecondaryPressed'}}
          onPress={() => onCancel?.()}
        >
          <Text variant="button2">{t('cancel')}</Text>
        </Stack>
      )}
    </XStack>
  );
}

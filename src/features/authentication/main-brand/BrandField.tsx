import {type ComponentProps, useContext, useState} from 'react';

import {type TextContent, YStack} from '@/ui';
import {FormContext} from '@/ui/inputs/Form';
import {useBoundField} from '@/ui/inputs/useBoundField';
import {LegacyInput, LegacyText, themeColors} from '@/ui/legacy';

/** Line height of the error message. */
const LINE_HEIGHT = 20;
const box = {backgroundColor: themeColors.white, borderColor: themeColors.gray[300]};

export interface BrandFieldProps extends Omit<ComponentProps<typeof LegacyInput>, 'ref' | 'value' | 'isInvalid'> {
  /** Field name in the surrounding `Form`. */
  name: string;
  label: string;
  /** Replaces the form's error message. */
  error?: TextContent;
  /** Reserves a line for the error, so that the button below doesn't move. */
  isLast?: boolean;
}

/**
 * A labelled field with its error below. Once an error has appeared, its space stays reserved, so that the button
 * doesn't move under the user's finger.
 */
export function BrandField({name, label, error, isLast = false, ...input}: BrandFieldProps) {
  const {control} = useContext(FormContext).methods;
  const {field, errorMessage} = useBoundField({name, control});
  const [errorHeight, setErrorHeight] = useState(isLast ? LINE_HEIGHT : 0);
  return (
    <YStack gap="$8" mb={isLast ? -8 : undefined}>
      <LegacyText variant="subtitle2" color="vexiaCvi.textPrimary">
        {label}
      </LegacyText>
      <LegacyInput
        ref={field.ref}
        value={field.value}
        onChangeText={field.onChange}
        onBlur={field.onBlur}
        isInvalid={Boolean(errorMessage)}
        aria-label={label}
        placeholder={label}
        _box={box}
        {...input}
      />
      {(Boolean(errorMessage) || errorHeight > 0) && (
        <YStack
          minHeight={errorHeight}
          onLayout={({nativeEvent}) => setErrorHeight(Math.max(errorHeight, nativeEvent.layout.height))}
        >
          {Boolean(errorMessage) && (
            <LegacyText variant="body2" color="error.700" accessibilityLiveRegion="polite">
              {error ?? errorMessage}
            </LegacyText>
          )}
        </YStack>
      )}
    </YStack>
  );
}

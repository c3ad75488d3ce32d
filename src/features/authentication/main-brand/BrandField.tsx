import {type ComponentProps, useContext, useState} from 'react';

import {type TextContent, YStack} from '@/ui';
import {FormContext} from '@/ui/inputs/Form';
import {useBoundField} from '@/ui/inputs/useBoundField';
import {LegacyInput, LegacyText, themeColors} from '@/ui/legacy';

/** Of an error's text */
const LINE_HEIGHT = 20;
const box = {backgroundColor: themeColors.white, borderColor: themeColors.gray[300]};

export interface BrandFieldProps extends Omit<ComponentProps<typeof LegacyInput>, 'ref' | 'value' | 'isInvalid'> {
  /** In the `Form` around it. */
  name: string;
  label: string;
  /** What is wrong with it, where the form's own message needs more words. */
  error?: TextContent;
  /** A button follows. It keeps its place for an error of one line, which has its room there before it comes. */
  isLast?: boolean;
}

/**
 * A field of the main brand's signed-out screens: its label above, what is wrong below. A second press must find the button
 * where the first one did, so an error that has made room for itself leaves it when it goes.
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

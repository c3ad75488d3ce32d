import {type ComponentProps, createContext, useContext, useId, useMemo} from 'react';
import {ActivityIndicator} from 'react-native';

import {type TextContent, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import {LegacyText} from '@/ui/legacy';

interface FormElement {
  label?: string;
  isRequired: boolean;
  isInvalid: boolean;
  errorMessage?: string;
  /** The `nativeID` of the text that shows the error message. */
  errorId?: string;
}

type LabelProps = Partial<ComponentProps<typeof LegacyText>>;

const FormElementContext = createContext<FormElement>({isRequired: false, isInvalid: false});

/** What an input takes over from the frame around it: its name, whether it must be filled in, and what is wrong. */
export const useFormElement = () => useContext(FormElementContext);

export interface FormElementControlProps extends StackProps {
  label?: TextContent;
  /** A spinner beside the label. */
  isLoading?: boolean;
  /** Gives way to the error message. */
  helperText?: TextContent;
  errorMessage?: string;
  isRequired?: boolean;
  _formControlLabel?: LabelProps;
  _formControlHelperText?: LabelProps;
  _formControlErrorMessage?: LabelProps;
}

/** As the labels of the kit's fields, which stand in the same forms. */
const labelType = {fontSize: 13, lineHeight: 16} as const;

/** The frame of a form's field: its label above, help or what is wrong below. */
export function FormElementControl({
  label,
  isLoading = false,
  helperText,
  errorMessage,
  isRequired = false,
  _formControlLabel,
  _formControlHelperText,
  _formControlErrorMessage,
  children,
  ...props
}: FormElementControlProps) {
  const isInvalid = Boolean(errorMessage);
  const name = typeof label === 'string' ? label : undefined;
  const errorId = useId();
  const element = useMemo(
    () => ({label: name, isRequired, isInvalid, errorMessage, errorId}),
    [name, isRequired, isInvalid, errorMessage, errorId],
  );
  return (
    <YStack gap="$8" {...props}>
      {Boolean(label) && (
        <XStack ai="center" gap="$4">
          <LegacyText {...labelType} color="text.secondaryText" fs={1} {..._formControlLabel}>
            {label}
            {isRequired && (
              <LegacyText {...labelType} color="error.600">
                *
              </LegacyText>
            )}
          </LegacyText>
          {isLoading && <ActivityIndicator size="small" style={{transform: [{scale: 0.6}]}} />}
        </XStack>
      )}
      <FormElementContext value={element}>{children}</FormElementContext>
      {isInvalid ? (
        <LegacyText
          nativeID={errorId}
          variant="caption"
          color="error.600"
          accessibilityLiveRegion="polite"
          {..._formControlErrorMessage}
        >
          {errorMessage}
        </LegacyText>
      ) : (
        Boolean(helperText) && (
          <LegacyText variant="caption" color="text.secondaryText" {..._formControlHelperText}>
            {helperText}
          </LegacyText>
        )
      )}
    </YStack>
  );
}

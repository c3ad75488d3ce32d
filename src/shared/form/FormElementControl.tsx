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
  /** The `nativeID` of the error message's text. */
  errorId?: string;
}

type LabelProps = Partial<ComponentProps<typeof LegacyText>>;

const FormElementContext = createContext<FormElement>({isRequired: false, isInvalid: false});

/** The label and error of the surrounding `FormElementControl`, for the input's accessibility. */
export const useFormElement = () => useContext(FormElementContext);

export interface FormElementControlProps extends StackProps {
  label?: TextContent;
  /** Shows a spinner next to the label. */
  isLoading?: boolean;
  /** Replaced by the error message, if there is one. */
  helperText?: TextContent;
  errorMessage?: string;
  isRequired?: boolean;
  _formControlLabel?: LabelProps;
  _formControlHelperText?: LabelProps;
  _formControlErrorMessage?: LabelProps;
}

/** Matches the labels of `Form.Input`, which appear in the same forms. */
const labelType = {fontSize: 13, lineHeight: 16} as const;

/** A label above an input, and a help text or error message below. */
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

/*
 * Implements a controlled switch of two or three segments, exposed to screen readers as a tab
 * list. The root shares the value and `onChange` through a context; each segment compares its own
 * value with the shared one for its colours and reports it when pressed. The highlight moves only
 * when the parent passes the new value.
 */
import {Children, createContext, type ReactNode, useContext, useMemo} from 'react';

import {AppEnv} from '@/core/env';

import {Stack, type StackProps, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {activateOnSpace, useArrowKeys} from './keyboard';

interface SegmentedControlsContextValue {
  value: unknown;
  onChange?: (value: unknown) => void;
}

const SegmentedControlsContext = createContext<SegmentedControlsContextValue | null>(null);

interface SegmentedControlsProps<Value> extends Omit<StackProps, 'children'> {
  value: Value;
  /** Also called when the selected segment is pressed again. */
  onChange?: (value: Value) => void;
  children: ReactNode;
}

function SegmentedControlsRoot<Value>({value, onChange, children, ...row}: SegmentedControlsProps<Value>) {
  // Empty children such as null or false are counted too, and a fragment counts as one child
  // whatever it holds. The limit is enforced in development only.
  const count = Children.count(children);
  if (AppEnv.isDevelopment && count !== 2 && count !== 3) throw new Error('SegmentedPicker only supports 2-3 options.');
  // The context can't carry the generic type, so `onChange` is cast. Segment values aren't checked
  // against `Value` by the compiler.
  const control = useMemo(
    () => ({value, onChange: onChange as SegmentedControlsContextValue['onChange']}),
    [value, onChange],
  );
  const arrowKeys = useArrowKeys('tab');
  return (
    <SegmentedControlsContext value={control}>
      <XStack
        {...arrowKeys}
        role="tablist"
        alignSelf="stretch"
        borderRadius="$24"
        padding="$4"
        backgroundColor="$buttonSecondary"
        {...row}
      >
        {children}
      </XStack>
    </SegmentedControlsContext>
  );
}

interface SegmentedControlsButtonProps {
  text: string;
  value: unknown;
}

function SegmentedControlsButton({text, value}: SegmentedControlsButtonProps) {
  const control = useContext(SegmentedControlsContext);
  if (!control) throw new Error('Segmented control options cannot be rendered outside the SegmentedControls component');
  const isSelected = control.value === value;
  // The text 'Last week' contains a space, so its segment may shrink and wrap; 'Today' keeps its
  // full width. The hit slop is vertical only, because extending it sideways would overlap the
  // neighbouring segment.
  return (
    <Stack
      {...activateOnSpace}
      role="tab"
      aria-selected={isSelected}
      hitSlop={{top: 8, bottom: 8}}
      onPress={() => control.onChange?.(value)}
      // Segments share the free space equally. If there is too little, only texts with several words wrap.
      flexGrow={1}
      flexShrink={/[\s-]/.test(text) ? 1 : 0}
      justifyContent="center"
      borderRadius={20}
      outlineOffset={2}
      px="$4"
      py="$8"
      backgroundColor={isSelected ? '$buttonPrimary' : '$buttonSecondary'}
    >
      <Text
        variant="subtitle2Bold"
        color={isSelected ? '$textInvertPrimary' : '$textPrimary'}
        textAlign="center"
        numberOfLines={2}
      >
        {text}
      </Text>
    </Stack>
  );
}

export const SegmentedControls = Object.assign(SegmentedControlsRoot, {Button: SegmentedControlsButton});

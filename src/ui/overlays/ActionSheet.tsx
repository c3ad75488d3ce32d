/*
 * Shows a menu of rows with a separate close button in a bottom sheet, either rendered directly
 * with `open` or requested through `ActionSheet.show`. A request travels as an event to the
 * mounted `Container`, which keeps the options in state and turns the visible actions into items.
 * Pressing an item runs its handler and then the close function from context, which in the
 * container calls the options' `onClose` and clears the state. The options object itself
 * identifies a request, so hiding or closing an old one can't remove a newer one.
 */
import {Children, createContext, Fragment, type ReactNode, useContext, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {createEvents, useEvents} from '@/core/events';

import {Separator, Stack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {useColors, useVuiConfig} from '../theme/VexiaThemeProvider';
import {ModalSheet} from './ModalSheet';

interface ActionSheetItemProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  destructive?: boolean;
}

export interface ActionSheetAction extends ActionSheetItemProps {
  /**
   * Hidden actions are filtered out before rendering, so they leave no empty row or extra
   * separator.
   */
  hidden?: boolean;
}

export interface ActionSheetOptions {
  actions: ActionSheetAction[];
  description?: string;
  /**
   * Falls back to the configured label when omitted or empty.
   */
  closeButtonLabel?: string;
  /** Called whenever the sheet closes, after the pressed action's own handler. */
  onClose?: () => void;
}

interface ActionSheetProps {
  open: boolean;
  onClose: () => void;
  description?: string;
  closeButtonLabel?: string;
  /**
   * `Children.toArray` drops null and false, so conditional items leave no stray line: `[A, false,
   * B]` gives two rows with one separator between them.
   */
  children?: ReactNode;
}

/**
 * Null means that no sheet surrounds the component. `Item` then throws at render, instead of
 * offering a press that can't close anything.
 */
const CloseContext = createContext<(() => void) | null>(null);
const events = createEvents<Record<'show' | 'hide', (options: ActionSheetOptions) => void>>();

/** A menu of actions at the bottom of the screen. Open it from anywhere with `ActionSheet.show`. */
export function ActionSheet({open, onClose, description, closeButtonLabel, children}: ActionSheetProps) {
  const colors = useColors();
  const {labels} = useVuiConfig().actionSheet;
  // The footer pads by the larger of this and 32: an inset of 20 gives 32, one of 48 gives 48.
  const bottomInset = useSafeAreaInsets().bottom;
  return (
    <CloseContext value={onClose}>
      <ModalSheet
        open={open}
        onDismiss={onClose}
        dimColor={colors.surfaceOverlay}
        canDragToClose={false}
        accessibilityLabel={description}
        // Keeps the close button visible while a long menu scrolls.
        footer={
          <YStack px="$16" pt="$12" pb={Math.max(bottomInset, 32)}>
            <YStack backgroundColor="$surfacePrimary" borderRadius="$16" overflow="hidden">
              <Row onPress={onClose}>
                <Text variant="button1Bold" textAlign="center">
                  {closeButtonLabel || labels.closeButton}
                </Text>
              </Row>
            </YStack>
          </YStack>
        }
      >
        <YStack px="$16">
          <YStack backgroundColor="$surfacePrimary" borderRadius="$16" overflow="hidden">
            {Boolean(description) && (
              <>
                <Row>
                  <Text variant="caption1" color="$textTertiary" textAlign="center">
                    {description}
                  </Text>
                </Row>
                <Separator />
              </>
            )}
            {Children.toArray(children).map((child, index) => (
              <Fragment key={index}>
                {index > 0 && <Separator />}
                {child}
              </Fragment>
            ))}
          </YStack>
        </YStack>
      </ModalSheet>
    </CloseContext>
  );
}

interface RowProps {
  onPress?: () => void;
  disabled?: boolean;
  children: ReactNode;
}

/**
 * Also used without `onPress` for the description, which then gets no button role.
 */
function Row({onPress, disabled, children}: RowProps) {
  return (
    <Stack
      minHeight={48}
      px="$16"
      py="$8"
      justifyContent="center"
      // The focus ring is inside because the card clips its content.
      borderRadius="$16"
      outlineOffset={-4}
      accessibilityRole={onPress && 'button'}
      onPress={onPress}
      disabled={disabled}
      pressStyle={{opacity: 0.5}}
    >
      {children}
    </Stack>
  );
}

/**
 * `destructive` wins over `disabled` for the colour, so a disabled destructive item keeps the
 * error colour.
 */
function Item({label, onPress, disabled, destructive}: ActionSheetItemProps) {
  const close = useContext(CloseContext);
  if (!close) throw new Error('ActionSheet Item components cannot be rendered outside the ActionSheetItem component');
  const press = () => {
    // Runs before `close`, so if it throws, the sheet stays open.
    onPress();
    close();
  };
  return (
    <Row onPress={press} disabled={disabled}>
      <Text
        variant="button1"
        textAlign="center"
        color={destructive ? '$textError' : disabled ? '$textTertiary' : '$textPrimary'}
      >
        {label}
      </Text>
    </Row>
  );
}

function Container() {
  const [shown, setShown] = useState<ActionSheetOptions | null>(null);
  useEvents(events, {
    show: setShown,
    hide: options => setShown(current => (current === options ? null : current)),
  });
  // Works with the `shown` of the render that created it. If an action of sheet A shows sheet B,
  // A's `onClose` still runs, but the state then holds B, which differs from A, so B stays open.
  const close = () => {
    shown?.onClose?.();
    // The action may have opened another sheet.
    setShown(current => (current === shown ? null : current));
  };
  // When `shown` becomes null, the description and actions disappear from these props at once.
  // `ModalSheet` freezes its last content while closing, so the menu doesn't go blank.
  return (
    <ActionSheet
      open={shown !== null}
      onClose={close}
      description={shown?.description}
      closeButtonLabel={shown?.closeButtonLabel}
    >
      {shown?.actions
        .filter(action => !action.hidden)
        .map(({label, onPress, disabled, destructive}, index) => (
          <Item key={index} label={label} onPress={onPress} disabled={disabled} destructive={destructive} />
        ))}
    </ActionSheet>
  );
}

ActionSheet.Item = Item;
ActionSheet.Container = Container;
ActionSheet.show = (options: ActionSheetOptions) => events.emit('show', options);
/** Closes a menu that is no longer relevant, without calling `onClose`. Pass the same `options` object as to `show`. */
ActionSheet.hide = (options: ActionSheetOptions) => events.emit('hide', options);

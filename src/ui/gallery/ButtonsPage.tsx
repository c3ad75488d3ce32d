/*
 * Renders the three button components in their colours, sizes and states, to be compared by eye.
 * The two constant lists drive the loops, so a new entry there adds its own samples without
 * further markup. Presses run noop, except on the Load buttons: each of those holds a loading flag
 * in its own WithState, which a press sets and a timer clears.
 */
import {ActionButton} from '../buttons/ActionButton';
import {Button} from '../buttons/Button';
import {IconButton} from '../buttons/IconButton';
import {XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {noop, WithState} from './samples';

/**
 * Without `as const` the names would widen to string, which a prop typed as a union of names does
 * not accept. Each name also serves as React key and as caption, so none may occur twice.
 */
const COLOR_VARIANTS = ['primary', 'secondary', 'positive', 'negative', 'ghost'] as const;
const SIZES = ['sm', 'md', 'lg'] as const;

export default function ButtonsPage() {
  return (
    <>
      <Text variant="title2">Button</Text>
      {COLOR_VARIANTS.map(colorVariant => (
        <YStack key={colorVariant} gap="$8">
          <Button text={colorVariant} colorVariant={colorVariant} onPress={noop} />
          <XStack gap="$8">
            <Button fill text="Disabled" colorVariant={colorVariant} disabled />
            <Button fill text="Loading" colorVariant={colorVariant} loading />
          </XStack>
        </YStack>
      ))}
      <XStack gap="$8" alignItems="center">
        {SIZES.map(size => (
          <WithState key={size} start={false}>
            {(loading, setLoading) => (
              <Button
                size={size}
                text={`Load ${size}`}
                startComponent={<Button.Icon name="PlusIcon" />}
                loading={loading}
                onPress={() => {
                  // Must come before the timer is started, so that the button shows its loading
                  // state for the whole wait. The flag belongs to one size: pressing `Load sm`
                  // leaves the other two as they are.
                  setLoading(true);
                  // The third argument of setTimeout is handed to the callback, so this calls
                  // setLoading(false) after 2000 ms without a closure of its own.
                  setTimeout(setLoading, 2000, false);
                }}
              />
            )}
          </WithState>
        ))}
      </XStack>
      <Button
        colorVariant="secondary"
        text="A label that says so much that it takes more than a single line"
        endComponent={<Button.Icon name="ChevronRightIcon" />}
        onPress={noop}
      />
      <Button
        text={<Button.Text color="$coachTextOnPrimary">Brand</Button.Text>}
        backgroundColor="$coachPrimary"
        onPress={noop}
        sharp
      />

      <Text variant="title2">IconButton</Text>
      {SIZES.map(size => (
        <XStack key={size} gap="$12" alignItems="center">
          <IconButton aria-label="Close" icon="CloseIcon" size={size} onPress={noop} />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" onPress={noop} />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" disabled />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" loading />
          <YStack backgroundColor="$surfaceInvert" borderRadius="$12">
            <IconButton aria-label="Close" icon="CloseIcon" size={size} variant="primaryLight" onPress={noop} />
          </YStack>
        </XStack>
      ))}

      <Text variant="title2">ActionButton</Text>
      <XStack gap="$8">
        <ActionButton label="Chat" iconName="ChatIcon" onPress={noop} />
        <ActionButton label="Call" iconName="PhoneIcon" colorVariant="ghost" onPress={noop} />
        <ActionButton label="A long caption" iconName="MailIcon" disabled />
      </XStack>
    </>
  );
}

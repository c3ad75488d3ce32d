import {useState} from 'react';

import {ActionButton} from '../buttons/ActionButton';
import {Button} from '../buttons/Button';
import {IconButton} from '../buttons/IconButton';
import {Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';

const COLOR_VARIANTS = ['primary', 'secondary', 'positive', 'negative', 'ghost'] as const;
const SIZES = ['sm', 'md', 'lg'] as const;

export default function ButtonsPage() {
  const [presses, setPresses] = useState(0);
  const onPress = () => setPresses(count => count + 1);
  return (
    <>
      <Text variant="title2">Button</Text>
      <Text variant="body2">{`Pressed ${presses} times`}</Text>
      {COLOR_VARIANTS.map(colorVariant => (
        <YStack key={colorVariant} gap="$8">
          <Button text={colorVariant} colorVariant={colorVariant} onPress={onPress} />
          <XStack gap="$8">
            <Button fill text="Disabled" colorVariant={colorVariant} disabled onPress={onPress} />
            <Button fill text="Loading" colorVariant={colorVariant} loading onPress={onPress} />
          </XStack>
        </YStack>
      ))}
      <XStack gap="$8" alignItems="center" flexWrap="wrap">
        {SIZES.map(size => (
          <Button
            key={size}
            size={size}
            text={size}
            startComponent={<Button.Icon name="PlusIcon" />}
            onPress={onPress}
          />
        ))}
      </XStack>
      <Button
        colorVariant="secondary"
        text="A label that says so much that it takes more than a single line"
        endComponent={<Button.Icon name="ChevronRightIcon" />}
        onPress={onPress}
      />
      <LoadingOnPress />
      <Button
        text={<Button.Text color="$coachTextOnPrimary">Brand</Button.Text>}
        backgroundColor="$coachPrimary"
        onPress={onPress}
        sharp
      />

      <Text variant="title2">IconButton</Text>
      {SIZES.map(size => (
        <XStack key={size} gap="$12" alignItems="center">
          <IconButton aria-label="Close" icon="CloseIcon" size={size} onPress={onPress} />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" onPress={onPress} />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" disabled onPress={onPress} />
          <IconButton aria-label="Add" icon="PlusIcon" size={size} variant="contained" loading onPress={onPress} />
          <Stack backgroundColor="$surfaceInvert" borderRadius="$12">
            <IconButton aria-label="Close" icon="CloseIcon" size={size} variant="primaryLight" onPress={onPress} />
          </Stack>
        </XStack>
      ))}

      <Text variant="title2">ActionButton</Text>
      <XStack gap="$8">
        <ActionButton label="Chat" iconName="ChatIcon" onPress={onPress} />
        <ActionButton label="Call" iconName="PhoneIcon" colorVariant="ghost" onPress={onPress} />
        <ActionButton label="A long caption" iconName="MailIcon" disabled onPress={onPress} />
      </XStack>
    </>
  );
}

function LoadingOnPress() {
  const [loading, setLoading] = useState(false);
  const save = () => {
    setLoading(true);
    setTimeout(() => setLoading(false), 2000);
  };
  return (
    <Button
      alignSelf="flex-start"
      text="Save and keep my width"
      startComponent={<Button.Icon name="DoneIcon" />}
      loading={loading}
      onPress={save}
    />
  );
}

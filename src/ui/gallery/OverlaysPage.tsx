import {useState} from 'react';

import {Button} from '../buttons/Button';
import {Input} from '../inputs/Input';
import {Stack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {ActionSheet} from '../overlays/ActionSheet';
import {Alert} from '../overlays/Alert';
import {AnimatedBackdrop} from '../overlays/AnimatedBackdrop';
import {BottomSheet} from '../overlays/BottomSheet';
import {Dialog} from '../overlays/Dialog';
import {Toast} from '../overlays/Toast';

const statuses = ['info', 'success', 'warning', 'error'] as const;
const LONG_TEXT =
  'Your workout could not be sent, since the connection was lost. It stays on this phone until you are online again.';

const askToDelete = () =>
  Dialog.show({
    title: 'Delete this workout?',
    description: 'Its sets and notes are deleted too. This cannot be undone.',
    variant: 'destructive',
    submitLabel: 'Delete',
    onSubmit: () => Toast.show({title: 'Workout deleted', status: 'success'}),
    cancelLabel: 'Cancel',
  });

const openActions = () =>
  ActionSheet.show({
    description: 'Tuesday, Upper body',
    actions: [
      {label: 'Edit', onPress: () => Toast.show({title: 'Edit'})},
      {label: 'Share with coach', onPress: () => undefined, disabled: true},
      {label: 'Delete', onPress: askToDelete, destructive: true},
      {label: 'Hidden', onPress: () => undefined, hidden: true},
    ],
  });

const askThenOpenActions = () =>
  Dialog.show({title: 'This workout is over', submitLabel: 'What next?', onSubmit: openActions});

/** Words as long as German ones. */
const askInLongWords = () =>
  Dialog.show({
    title: 'Trainingsplan löschen?',
    submitLabel: 'Trainingsplan löschen',
    onSubmit: () =>
      Toast.show({
        title: 'Der Trainingsplan wurde gelöscht.',
        actionButton: {label: 'Wiederherstellen', onPress: ({hide}) => hide()},
      }),
    cancelLabel: 'Abbrechen',
  });

const showBackdrop = () => AnimatedBackdrop.show({content: <Text color="$white">Saved</Text>, autoHideAfter: 2000});

const showToast = (index: number) =>
  Toast.show({
    title: index === 3 ? LONG_TEXT : `A toast with status ${statuses[index]}`,
    status: statuses[index],
    actionButton: index === 0 ? {label: 'Got it', onPress: ({hide}) => hide()} : undefined,
  });

export default function OverlaysPage() {
  return (
    <YStack gap="$16">
      {statuses.map(status => (
        <Alert key={status} variant={status} text={`An alert with status ${status}`} />
      ))}
      <Alert text={LONG_TEXT} maxLines={2} action={{label: 'Retry', onPress: () => undefined}} />
      {statuses.map((status, index) => (
        <Button key={status} text={`Toast: ${status}`} colorVariant="secondary" onPress={() => showToast(index)} />
      ))}
      <Button text="Dialog" onPress={askToDelete} />
      <Button text="Dialog in long words" onPress={askInLongWords} />
      <Button text="Action sheet" onPress={openActions} />
      <Button text="Dialog, then action sheet" onPress={askThenOpenActions} />
      <Button text="Backdrop" onPress={showBackdrop} />
      <Sheet name="responsive" />
      <Sheet name="fullscreen" />
      <Sheet name="long" />
      <Screen />
    </YStack>
  );
}

/** A snippet stands in a screen, here a small one. */
function Screen() {
  const [presses, setPresses] = useState(0);
  return (
    <Stack height={420} overflow="hidden" borderRadius="$16" borderWidth={1} borderColor="$borderPrimary">
      <YStack p="$16" gap="$8">
        <Text>{`Behind the sheet, pressed ${presses} times`}</Text>
        <Button text="Press behind" colorVariant="secondary" onPress={() => setPresses(presses + 1)} />
      </YStack>
      <Sheet name="snippet" />
    </Stack>
  );
}

function Sheet({name}: {name: 'responsive' | 'fullscreen' | 'snippet' | 'long'}) {
  const [open, setOpen] = useState(false);
  const [note, setNote] = useState('');
  const close = () => setOpen(false);
  return (
    <>
      <Button text={`Sheet: ${name}`} mx={name === 'snippet' ? '$16' : 0} onPress={() => setOpen(true)} />
      <BottomSheet
        open={open}
        onClose={close}
        variant={name === 'long' ? 'responsive' : name}
        title={<BottomSheet.Title title="How did it go?" />}
        button={name === 'responsive' ? undefined : <BottomSheet.Button text="Done" onPress={close} />}
      >
        <YStack gap="$16">
          <Input label="Note" value={note} onChangeText={setNote} />
          <Button text="Ask in a dialog" colorVariant="secondary" onPress={askToDelete} />
          {name === 'long' && Array.from({length: 30}, (_, index) => <Text key={index}>{`Line ${index + 1}`}</Text>)}
        </YStack>
      </BottomSheet>
    </>
  );
}

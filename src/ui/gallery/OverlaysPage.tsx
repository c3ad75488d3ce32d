/*
 * Opens each kind of overlay from a button, alone and in sequence. Dialogs, action sheets, toasts
 * and the backdrop are opened by calling `show`, so plain functions outside the component can
 * start them and chain one from another's callback. Bottom sheets work differently: they are
 * rendered in place and follow an `open` flag that their opener and their close handlers set.
 */
import {Button} from '../buttons/Button';
import {Input} from '../inputs/Input';
import {Stack, YStack} from '../layout/Stack';
import {ActionSheet} from '../overlays/ActionSheet';
import {Alert} from '../overlays/Alert';
import {AnimatedBackdrop} from '../overlays/AnimatedBackdrop';
import {BottomSheet} from '../overlays/BottomSheet';
import {Dialog} from '../overlays/Dialog';
import {Toast} from '../overlays/Toast';
import {Text} from '../text/Text';
import {noop, WithState} from './samples';

const statuses = ['info', 'success', 'warning', 'error'] as const;
/**
 * Long enough to run past the two lines that the alerts allow, so that the cut-off can be seen.
 */
const LONG_TEXT =
  'Your workout could not be sent, since the connection was lost. It stays on this phone until you are online again.';

/**
 * Used in three places: from the list of openers, from the action sheet and from within a bottom
 * sheet, which also tests a dialog opened over another overlay.
 */
const confirmDelete = () =>
  Dialog.show({
    title: 'Delete this workout?',
    description: 'Its sets and notes are deleted too. This cannot be undone.',
    variant: 'destructive',
    submitLabel: 'Delete',
    onSubmit: () => Toast.show({title: 'Workout deleted', status: 'success'}),
    cancelLabel: 'Cancel',
  });

/** Tests the layout with long German words. */
const showLongDialog = () =>
  Dialog.show({
    title: 'Trainingsplan löschen?',
    submitLabel: 'Trainingsplan löschen',
    // The action receives `hide` from the toast and merely closes it; nothing is restored.
    onSubmit: () =>
      Toast.show({
        title: 'Der Trainingsplan wurde gelöscht.',
        actionButton: {label: 'Wiederherstellen', onPress: ({hide}) => hide()},
      }),
    cancelLabel: 'Abbrechen',
  });

/**
 * Deleting leads on to confirmDelete, so this path runs through three overlays: action sheet,
 * dialog, toast.
 */
const openActions = () =>
  ActionSheet.show({
    description: 'Tuesday, Upper body',
    actions: [
      {label: 'Edit', onPress: noop},
      {label: 'Share with coach', onPress: noop, disabled: true},
      {label: 'Delete', onPress: confirmDelete, destructive: true},
    ],
  });

/**
 * The keys become the button captions, in this order. The functions named directly must be defined
 * above, since this object is built when the module loads.
 */
const openers = {
  Dialog: confirmDelete,
  'Dialog with long words': showLongDialog,
  'Action sheet': openActions,
  'Dialog, then action sheet': () =>
    Dialog.show({title: 'This workout is over', submitLabel: 'What next?', onSubmit: openActions}),
  Backdrop: () => AnimatedBackdrop.show({content: <Text color="$white">Saved</Text>, autoHideAfter: 2000}),
};

export default function OverlaysPage() {
  // The snippet sheet is placed inside a box of fixed height that clips its overflow, so it stays
  // within that box. The counter behind it tells whether presses still get through while the sheet
  // is open: each one that does raises the number by one.
  return (
    <>
      {statuses.map(status => (
        <Alert
          key={status}
          variant={status}
          text={LONG_TEXT}
          maxLines={2}
          action={{label: 'Toast', onPress: () => Toast.show({title: `A toast with status ${status}`, status})}}
        />
      ))}
      {Object.entries(openers).map(([name, open]) => (
        <Button key={name} text={name} onPress={open} />
      ))}
      <Sheet name="responsive" />
      <Sheet name="fullscreen" />
      {/* A snippet belongs to a screen, so here is a small one. */}
      <Stack height={420} overflow="hidden" borderRadius="$16" borderWidth={1} borderColor="$borderPrimary">
        <WithState start={0}>
          {(presses, setPresses) => (
            <YStack p="$16" gap="$8">
              <Text>{`Behind the sheet, pressed ${presses} times`}</Text>
              <Button text="Press behind" colorVariant="secondary" onPress={() => setPresses(presses + 1)} />
            </YStack>
          )}
        </WithState>
        <Sheet name="snippet" />
      </Stack>
    </>
  );
}

/**
 * Every instance has its own `open` state, so the three sheets open independently. Closing goes
 * through the same setter, whether it comes from the sheet's onClose or from the Done button. For
 * 'responsive' the `button` expression is false, which shows the sheet without a footer button.
 * The note has a nested WithState, so typing does not touch the open flag.
 */
const Sheet = ({name}: {name: 'responsive' | 'fullscreen' | 'snippet'}) => (
  <WithState start={false}>
    {(open, setOpen) => (
      <>
        <Button text={`Sheet: ${name}`} onPress={() => setOpen(true)} />
        <BottomSheet
          open={open}
          onClose={() => setOpen(false)}
          variant={name}
          title={<BottomSheet.Title title="How did it go?" />}
          button={name !== 'responsive' && <BottomSheet.Button text="Done" onPress={() => setOpen(false)} />}
        >
          <YStack gap="$16">
            <WithState start="">
              {(note, setNote) => <Input label="Note" value={note} onChangeText={setNote} />}
            </WithState>
            <Button text="Ask in a dialog" colorVariant="secondary" onPress={confirmDelete} />
          </YStack>
        </BottomSheet>
      </>
    )}
  </WithState>
);

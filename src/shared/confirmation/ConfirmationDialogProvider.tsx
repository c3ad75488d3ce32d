import {createContext, type ReactNode, useContext, useMemo, useState} from 'react';

import {AppEnv} from '@/core/env';
import {keyValueStore} from '@/platform/keyValueStore';

import {ConfirmationDialog, type ConfirmationDialogOptions} from './ConfirmationDialog';

interface ShownOptions extends ConfirmationDialogOptions {
  /** If false, the user can only confirm. */
  canDismiss?: boolean;
}

const ConfirmationDialogContext = createContext({
  showConfirmationDialog: (_options: ShownOptions): void => undefined,
});

/**
 * `showConfirmationDialog(options)` asks the user to confirm an action that can't be undone, and replaces any open
 * confirmation. Use it if pressing outside should close the dialog or the choice can be remembered. Otherwise, use
 * `Dialog` from `ui`.
 */
export const useConfirmationDialog = () => useContext(ConfirmationDialogContext);

export function ConfirmationDialogProvider({children}: {children: ReactNode}) {
  const [shown, setShown] = useState<{id: number; options: ShownOptions} | null>(null);

  const context = useMemo(
    () => ({
      showConfirmationDialog: (options: ShownOptions) => {
        const {rememberSelectionStorageKey: key, onConfirm} = options;
        if (key && keyValueStore.get(key) === 'true') {
          if (AppEnv.isDevelopment) console.log('Skipping confirmation');
          onConfirm();
          return;
        }
        // A new key resets the checkbox.
        setShown(previous => ({id: (previous?.id ?? 0) + 1, options}));
      },
    }),
    [],
  );

  return (
    <ConfirmationDialogContext value={context}>
      {children}
      {shown && <ShownDialog key={shown.id} options={shown.options} onClose={() => setShown(null)} />}
    </ConfirmationDialogContext>
  );
}

interface ShownDialogProps {
  options: ShownOptions;
  onClose: () => void;
}

function ShownDialog({options: {canDismiss = true, ...options}, onClose}: ShownDialogProps) {
  const thenClose = (action: (() => void) | undefined) => () => {
    onClose();
    action?.();
  };
  return (
    <ConfirmationDialog
      {...options}
      visible
      showCloseButton={false}
      onConfirm={thenClose(options.onConfirm)}
      onCancel={canDismiss ? thenClose(options.onCancel) : undefined}
      onDismiss={canDismiss ? thenClose(options.onDismiss) : undefined}
    />
  );
}

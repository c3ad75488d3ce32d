import {createContext, useContext} from 'react';

import {Stack, type StackProps} from '../layout/Stack';

const FieldLockContext = createContext(false);

export const useIsFieldLocked = () => useContext(FieldLockContext);

interface FieldLockProps extends StackProps {
  isLocked: boolean;
}

/** Locks the fields of a form that is being saved, because later input would be lost. Doesn't change how they look. */
export const FieldLock = ({isLocked, ...props}: FieldLockProps) => (
  <FieldLockContext value={isLocked}>
    <Stack {...props} pointerEvents={isLocked ? 'none' : 'auto'} />
  </FieldLockContext>
);

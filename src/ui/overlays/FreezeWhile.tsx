import {memo, type ReactNode} from 'react';

interface FreezeWhileProps {
  condition: boolean;
  children: ReactNode;
}

/** Keeps the last children while `condition` is true, so an overlay doesn't change while it fades out. */
export const FreezeWhile = memo(
  function FreezeWhile({children}: FreezeWhileProps) {
    return children;
  },
  (_, next) => next.condition,
);

import {memo, type ReactNode} from 'react';

interface KeepWhileProps {
  condition: boolean;
  children: ReactNode;
}

/** Goes on showing the children that it had before the condition held: an overlay keeps its content while it fades out. */
export const FreezeWhile = memo(
  function KeepWhile({children}: KeepWhileProps) {
    return children;
  },
  (_, next) => next.condition,
);

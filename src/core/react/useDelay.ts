import {useEffect, useState} from 'react';

/** Returns true `ms` after mounting. Restarts when `trigger` changes to another truthy value. */
export function useDelay(ms: number, trigger: unknown) {
  const [isOver, setIsOver] = useState(false);
  const [lastTrigger, setLastTrigger] = useState(trigger);
  if (trigger !== lastTrigger) {
    setLastTrigger(trigger);
    if (trigger) setIsOver(false);
  }
  useEffect(() => {
    if (!trigger) return undefined;
    const timer = setTimeout(() => setIsOver(true), ms);
    return () => clearTimeout(timer);
  }, [ms, trigger]);
  return isOver;
}

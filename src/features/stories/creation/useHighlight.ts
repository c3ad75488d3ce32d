import {useState} from 'react';

/** Whether the story stays as part of a highlight, and of which: a new one, or one that is there. */
export function useHighlight(existing: readonly string[]) {
  const [isOn, setIsOn] = useState(false);
  const [mode, setMode] = useState<'new' | 'existing'>(existing.length > 0 ? 'existing' : 'new');
  const [name, setName] = useState(existing[0] ?? '');
  return {
    isOn,
    mode,
    name,
    setName,
    toggle: () => setIsOn(!isOn),
    choose: (chosen: typeof mode) => {
      setMode(chosen);
      setName(chosen === 'new' ? '' : (existing[0] ?? ''));
    },
    isNameMissing: isOn && !name.trim(),
    /** As the server takes it. */
    input: {category: isOn && name ? name : null, isPermanent: isOn},
  };
}

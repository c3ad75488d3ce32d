import {useState} from 'react';

/** State of the form that adds a story to a new or existing highlight. */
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
    /** Part of the mutation's input. */
    input: {category: isOn && name ? name : null, isPermanent: isOn},
  };
}

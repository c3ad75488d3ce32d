import {type ReactNode, useState} from 'react';

/** A data URL, so that no server is needed. */
export const SAMPLE_IMAGE = `data:image/svg+xml;utf8,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 36" preserveAspectRatio="xMidYMid slice"><path fill="#9bcbfa" d="M0 0h64v36H0z"/><circle cx="50" cy="9" r="4" fill="#fef1cb"/><path fill="#459551" d="m0 36 20-22 14 14 8-7 22 15z"/></svg>',
)}`;

export const noop = () => undefined;

interface WithStateProps<Value> {
  start: Value;
  children: (value: Value, setValue: (value: Value) => void) => ReactNode;
}

/** Stores the value of a controlled component. */
export function WithState<Value>({start, children}: WithStateProps<Value>) {
  const [value, setValue] = useState(start);
  return children(value, setValue);
}

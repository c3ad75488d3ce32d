import {useState} from 'react';

/** Creates a value on the first render and never again, which `useMemo` doesn't guarantee. */
export const useConst = <Value>(create: () => Value): Value => useState(() => ({value: create()}))[0].value;

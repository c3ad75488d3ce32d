import {useState} from 'react';

/** What `create` gave on the first render, for the component's whole life. */
export const useConst = <Value>(create: () => Value): Value => useState(() => ({value: create()}))[0].value;

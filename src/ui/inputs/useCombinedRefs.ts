import {type Ref, useEffect, useRef} from 'react';

function assignRef<Element>(ref: Ref<Element> | undefined, element: Element | null) {
  if (typeof ref === 'function') ref(element);
  else if (ref) ref.current = element;
}

/** Returns a ref and copies its element to all given refs after every render. */
export function useCombinedRefs<Element>(...refs: (Ref<Element> | undefined)[]) {
  const element = useRef<Element>(null);
  useEffect(() => refs.forEach(ref => assignRef(ref, element.current)));
  return element;
}

import {type Ref, useEffect, useRef} from 'react';

function give<Element>(ref: Ref<Element> | undefined, element: Element | null) {
  if (typeof ref === 'function') ref(element);
  else if (ref) ref.current = element;
}

/** One ref for an element that several owners want to reach. They get the element after every render. */
export function useCombinedRefs<Element>(...refs: (Ref<Element> | undefined)[]) {
  const element = useRef<Element>(null);
  useEffect(() => refs.forEach(ref => give(ref, element.current)));
  return element;
}

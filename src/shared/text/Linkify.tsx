/*
 * Walks a tree of text nodes and replaces the URLs in its strings with links, keeping the elements
 * around them. The parser loads on demand, once a text looks as if it holds a link. Until then the
 * children render unchanged.
 */
import {Children, cloneElement, isValidElement, type ReactNode, useEffect, useMemo, useState} from 'react';

import {ClickableLink} from '@/shared/links';

/**
 * Shared by all instances, so those mounted after the load start ready.
 */
let findLinks: typeof import('./findLinks').findLinks | undefined;

/** Cheap check that avoids loading the link parser for most texts. */
const MAY_BE_LINK = /\S[.:@]\S/;

const textOf = (node: ReactNode): string => {
  if (typeof node === 'string') return node;
  if (Array.isArray(node)) return node.map(textOf).join(' ');
  return isValidElement<{children?: ReactNode}>(node) ? textOf(node.props.children) : '';
};

function addLinks(node: ReactNode, find: NonNullable<typeof findLinks>): ReactNode {
  if (typeof node === 'string') {
    return find(node).map(({text, href}, index) =>
      href ? <ClickableLink key={index} href={href} text={text} /> : text,
    );
  }
  // `Children.map` also gives the new children their keys.
  if (Array.isArray(node)) return Children.map(node, child => addLinks(child, find));
  if (!isValidElement<{children?: ReactNode}>(node)) return node;
  return cloneElement(node, undefined, addLinks(node.props.children, find));
}

/** Makes URLs clickable in a `Text`, including nested ones. */
export function Linkify({children}: {children: ReactNode}) {
  // A false positive only costs the load: "10:30" passes the check, but the parser finds no link
  // in it.
  const mayHoldLinks = useMemo(() => MAY_BE_LINK.test(textOf(children)), [children]);
  const [isReady, setIsReady] = useState(Boolean(findLinks));
  useEffect(() => {
    if (isReady || !mayHoldLinks) return;
    void import('./findLinks').then(module => {
      findLinks = module.findLinks;
      setIsReady(true);
    });
  }, [isReady, mayHoldLinks]);
  return useMemo(
    () => (findLinks && isReady && mayHoldLinks ? addLinks(children, findLinks) : children),
    [children, isReady, mayHoldLinks],
  );
}

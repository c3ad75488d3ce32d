import {cloneElement, Fragment, type ReactElement, type ReactNode} from 'react';

import {i18n, type Translate} from './runtime';

interface TransProps {
  i18nKey: string;
  /** If omitted, `i18nKey` must include the namespace, as in "mobile:common.save". */
  t?: Translate;
  /** The element for each tag in the text. The text inside the tag becomes its children. */
  components: Record<string, ReactElement<{children?: ReactNode}>>;
  values?: Record<string, unknown>;
}

/** Matches `<Link>terms</Link>` and `<CheckIcon/>`. */
const TAG = /<(\w+)\s*(?:\/>|>([\s\S]*?)<\/\1>)/g;

/** Renders a translation with tags, such as "Read the <Link>terms</Link>". Use it inside a `Text`. */
export function Trans({i18nKey, t = i18n.t, components, values = {}}: TransProps) {
  // Insert values after parsing the tags, because names can contain "<".
  const interpolate = (text: string) => i18n.services.interpolator.interpolate(text, values, i18n.language, {});

  const renderText = (text: string): ReactNode[] => {
    const nodes: ReactNode[] = [];
    let end = 0;
    for (const {0: tagged, 1: name = '', 2: inner, index} of text.matchAll(TAG)) {
      const component = components[name] ?? <Fragment />;
      nodes.push(interpolate(text.slice(end, index)));
      nodes.push(cloneElement(component, {key: index}, ...(inner === undefined ? [] : renderText(inner))));
      end = index + tagged.length;
    }
    return [...nodes, interpolate(text.slice(end))];
  };

  return renderText(t(i18nKey, {...values, skipInterpolation: true}));
}

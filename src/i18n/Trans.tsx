import {cloneElement, Fragment, type ReactElement, type ReactNode} from 'react';

import {i18n} from './runtime';

type Values = Record<string, unknown>;

interface TransProps {
  i18nKey: string;
  /** The lookup of the screen. Without one the key names its namespace: "mobile:common.save". */
  t?: (key: string, values: Values) => string;
  /** One element for each tag of the text, by its name. It is given the text inside the tag. */
  components: Record<string, ReactElement<{children?: ReactNode}>>;
  values?: Values;
}

/** `<Link>terms</Link>` or `<CheckIcon/>`. */
const TAG = /<(\w+)\s*(?:\/>|>([\s\S]*?)<\/\1>)/g;

/** Shows a text with tags, such as "Read the <Link>terms</Link>". Stands inside a `Text`. */
export function Trans({i18nKey, t = i18n.t, components, values = {}}: TransProps) {
  // Values come in after the tags are read: a name that holds "<" stays as its owner wrote it.
  const fill = (text: string) => i18n.services.interpolator.interpolate(text, values, i18n.language, {});

  const show = (text: string): ReactNode[] => {
    const nodes: ReactNode[] = [];
    let end = 0;
    for (const {0: tagged, 1: name = '', 2: inner, index} of text.matchAll(TAG)) {
      const component = components[name] ?? <Fragment />;
      nodes.push(fill(text.slice(end, index)));
      nodes.push(cloneElement(component, {key: index}, ...(inner === undefined ? [] : show(inner))));
      end = index + tagged.length;
    }
    return [...nodes, fill(text.slice(end))];
  };

  return show(t(i18nKey, {...values, skipInterpolation: true}));
}

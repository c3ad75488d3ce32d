import {noopProxy} from './noopProxy';

type Properties = Record<string, unknown>;

interface View {
  type: string;
  properties: Properties;
  children: object[];
  /** How React knows it again when something happens to it. */
  instance: object;
}

type Tell = (instance: object, event: string, details: unknown) => void;

const SIZE = {x: 0, y: 0, width: 360, height: 700};

/** The native side of React's views: knows what stands on the screen and passes presses on, but draws nothing. */
export function createViews(toEngine: (details: object) => object) {
  let root: object[] = [];
  let tell: Tell;
  const measured = new WeakSet<object>();

  // To the app a view is an empty object: animations copy whatever they can see.
  const views = new WeakMap<object, View>();
  function create(view: View) {
    const node = toEngine({});
    views.set(node, view);
    return node;
  }
  function copy(node: object, children: object[], changed?: Properties) {
    const view = views.get(node)!;
    return create({...view, children: [...children], properties: {...view.properties, ...changed}});
  }

  /** Each view in front, with those around it, the nearest first. */
  function* inFront(nodes = root, around: View[] = []): Generator<[View, ...View[]]> {
    for (const node of nodes) {
      const view = views.get(node)!;
      if (view.properties.display === 'none') continue;
      yield [view, ...around];
      yield* inFront(view.type === 'RNSScreenStack' ? view.children.slice(-1) : view.children, [view, ...around]);
    }
  }

  const isCalled = (words: string, {text, accessibilityLabel, testID}: Properties) =>
    [text, accessibilityLabel, testID].includes(words);
  const find = (words: string) => [...inFront()].find(([{properties}]) => isCalled(words, properties));

  /** Lists draw their rows once they know how much room there is. */
  function layOut() {
    for (const [{properties, instance}] of inFront()) {
      if (!properties.onLayout || measured.has(instance)) continue;
      measured.add(instance);
      tell(instance, 'topLayout', toEngine({layout: SIZE}));
    }
  }

  return {
    isThere: (words: string) => find(words) !== undefined,
    words: () => [...inFront()].flatMap(([{properties}]) => properties.text ?? []),
    type: (field: string, text: string) => tell(find(field)![0].instance, 'topChange', toEngine({text, eventCount: 1})),
    /** Presses as a screen reader does it: that takes no finger, which would have to stay for a while. */
    press(words: string) {
      const pressed = find(words)?.find(({properties}) => properties.onClick);
      if (!pressed) throw new Error(`There is no "${words}" to press`);
      tell(pressed.instance, 'topClick', toEngine({}));
    },
    manager: Object.assign(noopProxy(), {
      createNode: (_tag: number, type: string, _root: number, properties: Properties | null, instance: object) =>
        create({type, properties: {...properties}, children: [], instance}),
      cloneNode: (node: object) => copy(node, views.get(node)!.children),
      cloneNodeWithNewChildren: (node: object, children: object[] = []) => copy(node, children),
      cloneNodeWithNewProps: (node: object, changed: Properties) => copy(node, views.get(node)!.children, changed),
      cloneNodeWithNewChildrenAndProps: (node: object, ...changes: [object[], Properties] | [Properties]) =>
        changes.length === 2 ? copy(node, ...changes) : copy(node, [], ...changes),
      appendChild(parent: object, child: object) {
        views.get(parent)!.children.push(child);
        return parent;
      },
      createChildSet: (): object[] => [],
      appendChildToSet: (children: object[], child: object) => void children.push(child),
      completeRoot(_root: number, children: object[]) {
        root = children;
        setTimeout(layOut);
      },
      registerEventHandler: (handler: Tell) => void (tell = handler),
    }),
  };
}

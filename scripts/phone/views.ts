/*
 * Keeps the view tree that React Native's Fabric renderer hands to native code, so that a script
 * can look for texts and tap on elements. React builds nodes through the manager, collects the top
 * ones in a child set, and passes that set to completeRoot, which makes it the current screen. The
 * lookups search this screen, and taps and typing go back to React through the event handler that
 * it registered.
 */
import {noopProxy} from './noopProxy';

type Properties = Record<string, unknown>;

interface View {
  type: string;
  properties: Properties;
  children: object[];
  /** Identifies the view in React's events. */
  instance: object;
}

type EventHandler = (instance: object, event: string, details: unknown) => void;

const SIZE = {x: 0, y: 0, width: 360, height: 700};

/** Mocks the native views: tracks what is on the screen and dispatches taps, but renders nothing. */
export function createViews(toEngine: (details: object) => object) {
  let root: object[] = [];
  let dispatchEvent: EventHandler;
  // Holds instances rather than nodes: copies of a node share its instance, so a view gets one
  // layout event however often it is cloned.
  const measured = new WeakSet<object>();

  // The app gets empty objects, because animations copy all their properties.
  const views = new WeakMap<object, View>();
  function create(view: View) {
    const node = toEngine({});
    views.set(node, view);
    return node;
  }
  // The children go into a new array, because appendChild changes a view's array in place and
  // would otherwise alter the original too. Properties that aren't in changed keep their value.
  function copy(node: object, children: object[], changed?: Properties) {
    const view = views.get(node)!;
    return create({...view, children: [...children], properties: {...view.properties, ...changed}});
  }

  /** All visible views, each followed by its ancestors. */
  function* visibleViews(nodes = root, ancestors: View[] = []): Generator<[View, ...View[]]> {
    for (const node of nodes) {
      const view = views.get(node)!;
      // Skips the whole subtree, as the children of a hidden view are hidden too.
      if (view.properties.display === 'none') continue;
      yield [view, ...ancestors];
      // Only the last screen of a stack is on top: with [home, settings] as children, texts of
      // home don't count as visible.
      yield* visibleViews(view.type === 'RNSScreenStack' ? view.children.slice(-1) : view.children, [
        view,
        ...ancestors,
      ]);
    }
  }

  // Compares whole strings, so "Log" doesn't match "Log in".
  const matches = (label: string, {text, accessibilityLabel, testID}: Properties) =>
    [text, accessibilityLabel, testID].includes(label);
  // Returns the first match in tree order, followed by its ancestors from the nearest outwards.
  const find = (label: string) => [...visibleViews()].find(([{properties}]) => matches(label, properties));

  /** Lists only render their rows once they know their size. */
  function layOut() {
    for (const [{properties, instance}] of visibleViews()) {
      if (!properties.onLayout || measured.has(instance)) continue;
      measured.add(instance);
      dispatchEvent(instance, 'topLayout', toEngine({layout: SIZE}));
    }
  }

  return {
    isThere: (label: string) => find(label) !== undefined,
    // Views without a text add nothing, because flatMap drops the empty array.
    getTexts: () => [...visibleViews()].flatMap(([{properties}]) => properties.text ?? []),
    type: (field: string, text: string) =>
      dispatchEvent(find(field)![0].instance, 'topChange', toEngine({text, eventCount: 1})),
    /** Like a screen reader, because a touch would have to last for a while. */
    press(label: string) {
      // The label may belong to a text inside a button, so the tap goes to the nearest view with
      // onClick, starting at the match itself.
      const pressed = find(label)?.find(({properties}) => properties.onClick);
      if (!pressed) throw new Error(`There is no "${label}" to tap`);
      dispatchEvent(pressed.instance, 'topClick', toEngine({}));
    },
    manager: Object.assign(noopProxy(), {
      createNode: (_tag: number, type: string, _root: number, properties: Properties | null, instance: object) =>
        create({type, properties: {...properties}, children: [], instance}),
      cloneNode: (node: object) => copy(node, views.get(node)!.children),
      cloneNodeWithNewChildren: (node: object, children: object[] = []) => copy(node, children),
      cloneNodeWithNewProps: (node: object, changed: Properties) => copy(node, views.get(node)!.children, changed),
      // With a single argument after the node, that argument is the properties, and the copy has
      // no children.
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
        // Waits until React's current call has returned, because layout events can make the app
        // render again.
        setTimeout(layOut);
      },
      registerEventHandler: (handler: EventHandler) => void (dispatchEvent = handler),
    }),
  };
}

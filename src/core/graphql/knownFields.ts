import type {ApolloLink} from '@apollo/client';
import {
  type DocumentNode,
  type FieldNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  OperationTypeNode,
  type SelectionNode,
} from 'graphql';

/** The way to a field: names, and numbers for the rows of lists. */
export type Place = readonly (string | number)[];
export type Answer = Record<string | number, unknown>;

export const isRow = (part: string | number | undefined) => typeof part === 'number';

const getFragments = ({definitions}: DocumentNode) =>
  definitions.filter(
    (definition): definition is FragmentDefinitionNode => definition.kind === Kind.FRAGMENT_DEFINITION,
  );

/** What was asked for under a name, also by way of fragments. */
function getFields(selections: readonly SelectionNode[], name: string, document: DocumentNode): FieldNode[] {
  return selections.flatMap(selection => {
    if (selection.kind === Kind.FIELD) return (selection.alias ?? selection.name).value === name ? [selection] : [];
    const fragment =
      selection.kind === Kind.INLINE_FRAGMENT
        ? selection
        : getFragments(document).find(one => one.name.value === selection.name.value);
    return fragment ? getFields(fragment.selectionSet.selections, name, document) : [];
  });
}

/** Whether nothing but figures and words was asked for, such as the macros of a meal. */
const isPlain = (selections: readonly SelectionNode[], document: DocumentNode): boolean =>
  selections.every(selection => {
    if (selection.kind === Kind.FIELD) return !selection.selectionSet && selection.name.value !== 'id';
    const fragment =
      selection.kind === Kind.INLINE_FRAGMENT
        ? selection
        : getFragments(document).find(one => one.name.value === selection.name.value);
    return Boolean(fragment) && isPlain(fragment!.selectionSet.selections, document);
  });

/** An object of the answer that the cache has under an id of its own. */
interface Owner {
  id: string;
  typename: string;
  /** Where on the way it stands. */
  depth: number;
  selections: readonly SelectionNode[];
}

/** The way along these names, and nothing beside it. At its end stands what was asked for there, or `end`. */
function getPath(
  selections: readonly SelectionNode[],
  [name = '', ...rest]: readonly string[],
  query: DocumentNode,
  end?: SelectionNode,
): FieldNode[] {
  return getFields(selections, name, query).map(field => {
    const next = field.selectionSet?.selections ?? [];
    if (next.length === 0 || (rest.length === 0 && !end)) return field;
    const selected = rest.length === 0 && end ? [end] : getPath(next, rest, query, end);
    return {...field, selectionSet: {kind: Kind.SELECTION_SET, selections: selected}};
  });
}

const TYPENAME: FieldNode = {kind: Kind.FIELD, name: {kind: Kind.NAME, value: '__typename'}};

/** What the cache holds of an object, under the names that lead on from it: as it was asked for, or as `end` says. */
function readKnown(
  {client, query, variables}: ApolloLink.Operation,
  owner: Owner,
  names: readonly string[],
  end?: SelectionNode,
) {
  const name = 'KnownField';
  const fragment: FragmentDefinitionNode = {
    kind: Kind.FRAGMENT_DEFINITION,
    name: {kind: Kind.NAME, value: name},
    typeCondition: {kind: Kind.NAMED_TYPE, name: {kind: Kind.NAME, value: owner.typename}},
    selectionSet: {kind: Kind.SELECTION_SET, selections: getPath(owner.selections, names, query, end)},
  };
  const known: unknown = client.cache.readFragment({
    id: owner.id,
    fragment: {kind: Kind.DOCUMENT, definitions: [fragment, ...getFragments(query)]},
    fragmentName: name,
    variables,
  });
  const found = names.reduce((object, one) => (object as Answer | null | undefined)?.[one], known);
  // A copy: the cache's own may not be changed, and another gap may lie in it.
  return typeof found === 'object' ? (JSON.parse(JSON.stringify(found)) as unknown) : found;
}

const setAt = (answer: Answer, place: Place, value: unknown) => {
  const holder = place.slice(0, -1).reduce<unknown>((object, part) => (object as Answer)[part], answer) as Answer;
  holder[place.at(-1)!] = value;
};

/**
 * Finds the gap that an error has left on the way to its field, and fills it with what the cache knows of the object around it:
 * by that object's id, since rows may have moved. Gives the gap's place. Where others know the field, if not all that was asked
 * for here, the answer is left without it: an empty one would take it from them too.
 *
 * A plain object without an id counts as a whole, and so does a list of them: with one figure missing they would add up to
 * something else.
 */
export function fillGap(operation: ApolloLink.Operation, answer: Answer, way: Place): Place {
  const {client, query, operationType} = operation;
  const isOperation = ({kind}: {kind: Kind}) => kind === Kind.OPERATION_DEFINITION;
  let {selections} = (query.definitions.find(isOperation) as OperationDefinitionNode).selectionSet;
  let owner: Owner | undefined;
  if (operationType === OperationTypeNode.QUERY) owner = {id: 'ROOT_QUERY', typename: 'Query', depth: 0, selections};
  let object = answer;
  for (const [depth, part] of way.entries()) {
    const id = typeof object.__typename === 'string' && client.cache.identify(object as {__typename: string});
    if (id) owner = {id, typename: String(object.__typename), depth, selections};
    const value = object[part];
    const asked = isRow(part)
      ? selections
      : getFields(selections, part as string, query).flatMap(field => field.selectionSet?.selections ?? []);
    if (value === null || value === undefined) {
      const names = way.slice(owner?.depth, depth + 1);
      if (owner && !names.some(isRow)) {
        object[part] = readKnown(operation, owner, names as string[]) ?? null;
        if (object[part] === null && readKnown(operation, owner, names as string[], TYPENAME)) delete object[part];
      }
      // What a row stands for, such as the message of a chat, leaves the other rows. A figure of one that has no id does not: they
      // have no other place in the cache, and all of them stay as they were.
      if (owner && names.some(isRow) && !isRow(part) && isPlain(asked, query)) {
        const list = names.slice(0, names.findIndex(isRow)) as string[];
        const known = readKnown(operation, owner, list);
        if (known) {
          setAt(answer, way.slice(0, owner.depth + list.length), known);
          return way.slice(0, depth + 1);
        }
      }
      const whole = way.slice(0, isRow(way[depth - 1]) ? depth - 1 : depth);
      if (object[part] === null && whole.length > 1 && !id && isPlain(selections, query)) {
        setAt(answer, whole, null);
        return fillGap(operation, answer, whole);
      }
      return way.slice(0, depth + 1);
    }
    object = value as Answer;
    selections = asked;
  }
  return way;
}

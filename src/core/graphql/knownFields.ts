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

/** An object of the answer that the cache has under an id of its own. */
interface Owner {
  id: string;
  typename: string;
  /** Where on the way it stands. */
  depth: number;
  selections: readonly SelectionNode[];
}

/** The way along these names, and nothing beside it. At its end stands what was asked for there, or `end`. */
function getWay(
  selections: readonly SelectionNode[],
  [name = '', ...rest]: readonly string[],
  query: DocumentNode,
  end?: SelectionNode,
): FieldNode[] {
  return getFields(selections, name, query).map(field => {
    const next = field.selectionSet?.selections ?? [];
    if (next.length === 0 || (rest.length === 0 && !end)) return field;
    const selected = rest.length === 0 && end ? [end] : getWay(next, rest, query, end);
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
    selectionSet: {kind: Kind.SELECTION_SET, selections: getWay(owner.selections, names, query, end)},
  };
  const known: unknown = client.cache.readFragment({
    id: owner.id,
    fragment: {kind: Kind.DOCUMENT, definitions: [fragment, ...getFragments(query)]},
    fragmentName: name,
    variables,
  });
  return names.reduce((object, one) => (object as Answer | null | undefined)?.[one], known);
}

/**
 * Finds the gap that an error has left on the way to its field, and fills it with what the cache knows of the object around it:
 * by that object's id, since rows may have moved. Gives the gap's place. Where others know the field, if not all that was asked
 * for here, the answer is left without it: an empty one would take it from them too.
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
    if (value === null || value === undefined) {
      const names = way.slice(owner?.depth, depth + 1);
      if (owner && !names.some(isRow)) {
        object[part] = readKnown(operation, owner, names as string[]) ?? null;
        if (object[part] === null && readKnown(operation, owner, names as string[], TYPENAME)) delete object[part];
      }
      return way.slice(0, depth + 1);
    }
    object = value as Answer;
    if (typeof part === 'string')
      selections = getFields(selections, part, query).flatMap(field => field.selectionSet?.selections ?? []);
  }
  return way;
}

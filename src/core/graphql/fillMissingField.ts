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

/** The path of a field in a response: field names, and indexes of list items. */
export type FieldPath = readonly (string | number)[];
export type ResponseData = Record<string | number, unknown>;

export const isListIndex = (key: string | number | undefined) => typeof key === 'number';

const getFragments = ({definitions}: DocumentNode) =>
  definitions.filter(
    (definition): definition is FragmentDefinitionNode => definition.kind === Kind.FRAGMENT_DEFINITION,
  );

/** Finds a field by its name in the response, also in fragments. A query can select the same field several times. */
function findFields(selections: readonly SelectionNode[], name: string, document: DocumentNode): FieldNode[] {
  return selections.flatMap(selection => {
    if (selection.kind === Kind.FIELD) return (selection.alias ?? selection.name).value === name ? [selection] : [];
    const fragment =
      selection.kind === Kind.INLINE_FRAGMENT
        ? selection
        : getFragments(document).find(definition => definition.name.value === selection.name.value);
    return fragment ? findFields(fragment.selectionSet.selections, name, document) : [];
  });
}

/** Whether the selections contain only plain values, and no `id` or nested objects. An example is the macros of a meal. */
const hasOnlyValues = (selections: readonly SelectionNode[], document: DocumentNode): boolean =>
  selections.every(selection => {
    if (selection.kind === Kind.FIELD) return !selection.selectionSet && selection.name.value !== 'id';
    const fragment =
      selection.kind === Kind.INLINE_FRAGMENT
        ? selection
        : getFragments(document).find(definition => definition.name.value === selection.name.value);
    return Boolean(fragment) && hasOnlyValues(fragment!.selectionSet.selections, document);
  });

/** An object in the response that has its own entry in the cache. */
interface Entity {
  id: string;
  typename: string;
  /** The length of the path that leads to it. */
  depth: number;
  selections: readonly SelectionNode[];
}

/** Reduces the selections to a single path. The last field keeps all its selections, or only `lastSelection`. */
function selectPath(
  selections: readonly SelectionNode[],
  [name = '', ...rest]: readonly string[],
  query: DocumentNode,
  lastSelection?: SelectionNode,
): FieldNode[] {
  return findFields(selections, name, query).map(field => {
    const children = field.selectionSet?.selections ?? [];
    if (children.length === 0 || (rest.length === 0 && !lastSelection)) return field;
    const selected =
      rest.length === 0 && lastSelection ? [lastSelection] : selectPath(children, rest, query, lastSelection);
    return {...field, selectionSet: {kind: Kind.SELECTION_SET, selections: selected}};
  });
}

const TYPENAME: FieldNode = {kind: Kind.FIELD, name: {kind: Kind.NAME, value: '__typename'}};

/** Reads a field below an entity from the cache, with everything that the query selects there or only `lastSelection`. */
function readCached(
  {client, query, variables}: ApolloLink.Operation,
  entity: Entity,
  names: readonly string[],
  lastSelection?: SelectionNode,
) {
  const fragmentName = 'CachedField';
  const fragment: FragmentDefinitionNode = {
    kind: Kind.FRAGMENT_DEFINITION,
    name: {kind: Kind.NAME, value: fragmentName},
    typeCondition: {kind: Kind.NAMED_TYPE, name: {kind: Kind.NAME, value: entity.typename}},
    selectionSet: {kind: Kind.SELECTION_SET, selections: selectPath(entity.selections, names, query, lastSelection)},
  };
  const cachedEntity: unknown = client.cache.readFragment({
    id: entity.id,
    fragment: {kind: Kind.DOCUMENT, definitions: [fragment, ...getFragments(query)]},
    fragmentName,
    variables,
  });
  const field = names.reduce((object, name) => (object as ResponseData | null | undefined)?.[name], cachedEntity);
  // Copied because cached objects are read-only, and another missing field may have to be filled inside this one.
  return typeof field === 'object' ? (JSON.parse(JSON.stringify(field)) as unknown) : field;
}

const setAtPath = (data: ResponseData, path: FieldPath, value: unknown) => {
  const parent = path
    .slice(0, -1)
    .reduce<unknown>((object, key) => (object as ResponseData)[key], data) as ResponseData;
  parent[path.at(-1)!] = value;
};

/**
 * Fills a field that failed with its cached value, and returns the path of what is missing: an error can also empty the objects
 * around its field. The value is looked up by the id of the nearest entity, because list items may have moved.
 *
 * If the cache holds the field but not everything that this query selects, the field is removed from the response. Writing `null`
 * to the cache would also take it from the other screens.
 *
 * Objects without an id are filled as a whole, and so are lists of them. A mix of old and new numbers wouldn't add up.
 */
export function fillMissingField(operation: ApolloLink.Operation, data: ResponseData, path: FieldPath): FieldPath {
  const {client, query, operationType} = operation;
  const isOperation = ({kind}: {kind: Kind}) => kind === Kind.OPERATION_DEFINITION;
  let {selections} = (query.definitions.find(isOperation) as OperationDefinitionNode).selectionSet;
  let entity: Entity | undefined;
  if (operationType === OperationTypeNode.QUERY) entity = {id: 'ROOT_QUERY', typename: 'Query', depth: 0, selections};
  let object = data;
  for (const [depth, key] of path.entries()) {
    const id = typeof object.__typename === 'string' && client.cache.identify(object as {__typename: string});
    if (id) entity = {id, typename: String(object.__typename), depth, selections};
    const value = object[key];
    const childSelections = isListIndex(key)
      ? selections
      : findFields(selections, key as string, query).flatMap(field => field.selectionSet?.selections ?? []);
    if (value === null || value === undefined) {
      const names = path.slice(entity?.depth, depth + 1);
      if (entity && !names.some(isListIndex)) {
        object[key] = readCached(operation, entity, names as string[]) ?? null;
        if (object[key] === null && readCached(operation, entity, names as string[], TYPENAME)) delete object[key];
      }
      // List items without an id can't be found in the cache. If one lacks a plain value, restore the whole list. If it lacks an
      // object, such as the message of a chat, the other items are still correct.
      if (entity && names.some(isListIndex) && !isListIndex(key) && hasOnlyValues(childSelections, query)) {
        const listNames = names.slice(0, names.findIndex(isListIndex)) as string[];
        const cachedList = readCached(operation, entity, listNames);
        if (cachedList) {
          setAtPath(data, path.slice(0, entity.depth + listNames.length), cachedList);
          return path.slice(0, depth + 1);
        }
      }
      const parentPath = path.slice(0, isListIndex(path[depth - 1]) ? depth - 1 : depth);
      if (object[key] === null && parentPath.length > 1 && !id && hasOnlyValues(selections, query)) {
        setAtPath(data, parentPath, null);
        return fillMissingField(operation, data, parentPath);
      }
      return path.slice(0, depth + 1);
    }
    object = value as ResponseData;
    selections = childSelections;
  }
  return path;
}

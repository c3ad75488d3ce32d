import {useEffect, useState} from 'react';
import {z} from 'zod';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {draftOf} from '@/shared/form';
import {isLocalFile, useLostFile} from '@/shared/media';

import {getChanges, getDefaultValues, type RecipeValues} from './recipeForm';
import type {Recipe} from './recipeItems';

const valuesSchema: z.ZodType<RecipeValues> = z.object({
  name: z.string(),
  description: z.string(),
  items: z.array(z.custom<ClientRecipeItemInput>(item => typeof item === 'object' && item !== null)),
  photoUri: z.string().optional(),
});

const draftRecord = ownRecord('RECIPE', z.object({begunFrom: z.string(), values: valuesSchema}).nullable(), null, {
  keptFor: {days: 30},
});

/** By its picture's id: the address may be another one each time. */
const describe = (recipe: Recipe | undefined) =>
  JSON.stringify({...getDefaultValues(recipe), photoUri: recipe?.image?.id});

function openRecipeDraft(recipe: Recipe | undefined) {
  const record = draftRecord(recipe?.id);
  const begunFrom = describe(recipe);
  const {memory, clear} = draftOf(record);
  return {
    key: record.key,
    /** A browser's picture goes with the page: it can't be kept. */
    keep: ({photoUri, ...values}: RecipeValues) =>
      record.write({begunFrom, values: isLocalFile(photoUri) ? {...values, photoUri} : values}),
    fields: {
      /** Changes to a recipe that is another one by now are worth nothing. */
      read: () => {
        const kept = record.read();
        return kept?.begunFrom === begunFrom ? kept.values : undefined;
      },
      clear,
      memory,
    },
  };
}

/** What is being written, or changed in a stored recipe. It outlives the app's end, until it is saved or discarded. */
export function useRecipeDraft(recipe: Recipe | undefined) {
  const draft = useConst(() => openRecipeDraft(recipe));
  const defaults = useConst(() => getDefaultValues(recipe));
  const [values, setValues] = useState((): RecipeValues => ({...defaults, ...draft.fields.read()}));
  const {fields, items} = getChanges(values, defaults);
  const hasChanged = fields || items;

  useEffect(() => {
    if (hasChanged) draft.keep(values);
    else draft.fields.clear();
  }, [draft, hasChanged, values]);

  const photo = values.photoUri ? ({uri: values.photoUri, type: 'image'} as const) : undefined;
  useLostFile(photo, () => setValues(current => ({...current, photoUri: defaults.photoUri})));

  const startAnew = () => {
    draft.fields.clear();
    setValues(defaults);
  };
  return {key: draft.key, draft: {...draft.fields, startAnew}, defaults, values, setValues, hasChanged};
}

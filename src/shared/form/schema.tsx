import {createContext, type ReactNode, useContext} from 'react';
import {type FieldValues, FormProvider, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

const SchemaContext = createContext<z.ZodType | undefined>(undefined);

interface FormProviderWithSchemaProps<Values extends FieldValues, Context, Output> {
  /** What `useForm` returned. */
  methods: UseFormReturn<Values, Context, Output>;
  /** The same schema that the form's resolver validates with. */
  schema: z.ZodType;
  children: ReactNode;
}

/** Puts a form and its schema within reach of the fields below, for screens of the older look. Others have the kit's `Form` (`ui`). */
export function FormProviderWithSchema<Values extends FieldValues, Context, Output>({
  methods,
  schema,
  children,
}: FormProviderWithSchemaProps<Values, Context, Output>) {
  return (
    <FormProvider {...methods}>
      <SchemaContext value={schema}>{children}</SchemaContext>
    </FormProvider>
  );
}

function useFormSchema() {
  const schema = useContext(SchemaContext);
  if (!schema) throw new Error('useFormSchema was used outside of FormProviderWithSchema context.');
  return schema;
}

/** Whether a field must be filled in, for its label's mark. */
export const useIsRequiredSchemaField = (name: string) => isRequiredField(useFormSchema(), name);

/** What a schema says of a field that was left empty. A path that it doesn't know is not required. */
export function isRequiredField(schema: z.ZodType, path: string) {
  let field: z.ZodType | undefined = schema;
  for (const key of path.split(/[.[\]]+/).filter(Boolean)) field = field && childField(field, key);
  if (!field) return false;
  // An empty text field holds an empty text.
  return !field.safeParse(undefined).success && !field.safeParse('').success;
}

function childField(schema: z.ZodType, key: string): z.ZodType | undefined {
  if (schema instanceof z.ZodObject) return schema.shape[key] as z.ZodType | undefined;
  if (schema instanceof z.ZodArray) return schema.element as z.ZodType;
  if (schema instanceof z.ZodOptional || schema instanceof z.ZodNullable)
    return childField(schema.unwrap() as z.ZodType, key);
  if (schema instanceof z.ZodDefault) return childField(schema.unwrap() as z.ZodType, key);
  return undefined;
}

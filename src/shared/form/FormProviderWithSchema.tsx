import {createContext, type ReactNode, useContext} from 'react';
import {type FieldValues, FormProvider, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

const SchemaContext = createContext<z.ZodType | undefined>(undefined);

interface FormProviderWithSchemaProps<Values extends FieldValues, Context, Output> {
  /** The result of `useForm`. */
  methods: UseFormReturn<Values, Context, Output>;
  /** The schema of the form's resolver. */
  schema: z.ZodType;
  children: ReactNode;
}

/** For screens with the legacy design. New forms use `Form` from `@/ui`. */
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

export const useIsRequiredSchemaField = (name: string) => isRequiredField(useFormSchema(), name);

/** Whether the schema rejects an empty field. Unknown paths aren't required. */
export function isRequiredField(schema: z.ZodType, path: string) {
  let field: z.ZodType | undefined = schema;
  for (const key of path.split(/[.[\]]+/).filter(Boolean)) field = field && childField(field, key);
  if (!field) return false;
  // An empty text field has the value ''.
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

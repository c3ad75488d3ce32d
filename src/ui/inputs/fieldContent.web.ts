import type {ThemeColors} from '../theme/tokens';
import type {FieldPart} from './fieldContent.types';

/** A browser's field has one look for all of its text. */
export const getFieldContent = (
  value: string | undefined,
  _parts: readonly FieldPart[] | undefined,
  _colors: ThemeColors,
) => ({
  value,
});

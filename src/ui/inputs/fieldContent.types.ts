/** A stretch of a field's value. */
export interface FieldPart {
  text: string;
  isHighlighted: boolean;
}

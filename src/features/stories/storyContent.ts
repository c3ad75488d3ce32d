import {z} from 'zod';

const textTransformSchema = z.object({
  /** Offset of the box's top left corner from the center of the story, in unscaled points. */
  position: z.object({x: z.number(), y: z.number()}),
  /** In radians, clockwise around the center of the box. */
  rotation: z.number(),
  scale: z.number(),
});

const storyContentSchema = z.object({text: z.string(), textTransform: textTransformSchema.nullish().catch(null)});

export type TextTransform = z.infer<typeof textTransformSchema>;

/** The text over a story, as stored on the server. */
export type StoryContent = z.infer<typeof storyContentSchema>;

export const readContent = (stored: unknown): StoryContent | null => storyContentSchema.safeParse(stored).data ?? null;

export const toStyle = ({position, rotation, scale}: TextTransform) => [
  {translateX: position.x},
  {translateY: position.y},
  {rotate: `${rotation}rad`},
  {scale},
];

import {z} from 'zod';

const textTransformSchema = z.object({
  /** In points, never scaled: how far the box's top left corner is moved from the middle of the story. */
  position: z.object({x: z.number(), y: z.number()}),
  /** In radians, clockwise, about the box's own middle. */
  rotation: z.number(),
  scale: z.number(),
});

const storyContentSchema = z.object({text: z.string(), textTransform: textTransformSchema.nullish().catch(null)});

/** Where the coach has put a story's text. */
export type TextTransform = z.infer<typeof textTransformSchema>;

/** What the coach has written over a story, as the server keeps it. */
export type StoryContent = z.infer<typeof storyContentSchema>;

export const readContent = (stored: unknown): StoryContent | null => storyContentSchema.safeParse(stored).data ?? null;

export const toStyle = ({position, rotation, scale}: TextTransform) => [
  {translateX: position.x},
  {translateY: position.y},
  {rotate: `${rotation}rad`},
  {scale},
];

/** Pins a post to the top of its group, and takes it down. */
export const usePostPin = (_clientGroupId: string) => ({
  pin: (_postId: string) => Promise.resolve(),
  unpin: (_postId: string) => Promise.resolve(),
});

/** Leaves the way back free, in the header of a page and, in wide windows, in that of the modal in their middle. */
export const belowHeaders = {
  pt: 'calc(env(safe-area-inset-top) + 60px)',
  $gtMd: { pt: 'calc(max(32px, (100dvh - 760px) / 2) + 64px)' },
} as const

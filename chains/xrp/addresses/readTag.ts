/** Tags have 32 bits. */
export const MAX_TAG = 4_294_967_295

/** Nothing for what is no tag: "12a" or a number too high would credit somebody else, or nobody. */
export function readTag(text: string): number | undefined {
  const tag = /^\d+$/.test(text) ? Number(text) : Number.NaN
  return tag <= MAX_TAG ? tag : undefined
}

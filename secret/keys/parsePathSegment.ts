import { KelvraLocalError } from '@shared/errors'

/** Indexes from here on are hardened. */
export const HARDENED_OFFSET = 2 ** 31

/** "44'" is hardened, "0" is not. Anything but a whole number would lead to some other key, and is refused. */
export function parsePathSegment(segment: string): number {
  const [, digits = '', apostrophe] = /^(0|[1-9]\d*)('?)$/.exec(segment) ?? []
  const index = digits === '' ? Number.NaN : Number(digits)
  if (!(index < HARDENED_OFFSET)) throw new KelvraLocalError(`Invalid path segment: "${segment}"`)
  return apostrophe ? index + HARDENED_OFFSET : index
}

/*
 * Throws on any falsy condition, 0 and '' included; afterwards TypeScript narrows it.
 */
import { KelvraLocalError } from '@shared/errors'

export function check(condition: unknown, message: string): asserts condition {
  if (!condition) throw new KelvraLocalError(message)
}

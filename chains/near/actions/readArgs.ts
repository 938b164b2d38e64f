import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'

/** What a contract is called with. Nothing where it isn't JSON. */
export function readArgs(args: ArrayLike<number>): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(bytesHelpers.bytesToText(Uint8Array.from(args)))
    return readFields(value)
  } catch {
    return {}
  }
}

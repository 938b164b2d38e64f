/*
 * Narrows a value of unknown shape to a Lightning payment at runtime, or throws.
 */
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { LightningEncodedTx } from '@shared/types/lightning'

/**
 * Amount and times have to be strings as well: a number in one of these fields fails the check.
 */
const isEncodedTx = (value: unknown): value is LightningEncodedTx =>
  isPlainObject(value) &&
  ['invoice', 'paymentHash', 'amount', 'expired', 'created'].every((name) => typeof value[name] === 'string')

/** What goes out to be signed has passed through the screens. */
export function readEncodedTx(value: unknown): LightningEncodedTx {
  if (isEncodedTx(value)) return value
  throw new KelvraLocalError('Not a payment over Lightning')
}

import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'

const lists = ['inputs', 'outputs', 'inputsForCoinSelect', 'outputsForCoinSelect']

const isBtcEncodedTx = (value: unknown): value is BtcEncodedTx =>
  isPlainObject(value) && lists.every((name) => Array.isArray(value[name])) && typeof value.fee === 'string'

export function readEncodedTx(encodedTx: unknown): BtcEncodedTx {
  if (!isBtcEncodedTx(encodedTx)) throw new KelvraInternalError('Not a Bitcoin transaction')
  return encodedTx
}

/** Without what the coins were chosen from: that can be a thousand of them, and is over with the choice. */
export const dropCoinLists = ({
  changeForCoinSelect: _change,
  ...encodedTx
}: BtcEncodedTx): BtcEncodedTx => ({
  ...encodedTx,
  inputsForCoinSelect: [],
  outputsForCoinSelect: [],
})

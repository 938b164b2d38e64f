import { KelvraWeb3RpcError } from '@shared/errors'
import { writeBagOfCellsText } from '../cells/bagOfCells'
import { readEncodedTx } from './readEncodedTx'

/** One message that the wallet sends. */
export type TonMessage = {
  address: string
  /** In nanotons, as decimal text. */
  amount: string
  /** A bag of cells in base64, like the next one. */
  payload?: string
  stateInit?: string
}

/** The form in which the wallet hands TON's transactions on. `readEncodedTx` reads it. */
export type TonEncodedTx = {
  from: string
  messages: TonMessage[]
  sequenceNo: number
  /** Unix time in seconds. Nobody has to decide on it before the signature. */
  validUntil?: number
}

/** Nothing but what is signed. Raw addresses don't tell whether money that isn't taken comes back. */
export function readTx(encodedTx: unknown): TonEncodedTx {
  const { messages, ...transfer } = readEncodedTx(encodedTx)
  if (messages.some(({ address }) => address.includes(':'))) {
    throw new KelvraWeb3RpcError(1, 'Wrong address format')
  }
  return {
    ...transfer,
    messages: messages.map(({ address, amount, body, stateInit }) => ({
      address,
      amount: amount.toString(),
      ...(body && { payload: writeBagOfCellsText(body) }),
      ...(stateInit && { stateInit: writeBagOfCellsText(stateInit) }),
    })),
  }
}

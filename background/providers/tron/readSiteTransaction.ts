import { readOwnTx } from '@chains/tron/core/attachSignature'
import type { TronEncodedTx } from '@chains/tron/transactions/encodedTx'
import { readOrRefuse } from '../readOrRefuse'

/** What a site wants to have signed: a transaction of the connected account, of a kind that the wallet can show. */
export const readSiteTransaction = ({
  transaction: encodedTx,
  from: signerAddress,
}: {
  transaction: unknown
  from: string
}): TronEncodedTx => readOrRefuse(() => readOwnTx({ encodedTx, signerAddress }))

import { EDecodedTxDirection } from '@shared/enums/decodedTx'

type Params = { from?: string; to?: string; accountAddress?: string }

/** Which way a transfer goes for an account. What it sends to itself goes out. */
export function buildTxActionDirection({ from, to, accountAddress }: Params): EDecodedTxDirection {
  const account = accountAddress?.toLowerCase()
  if (account && from?.toLowerCase() === account) return EDecodedTxDirection.OUT
  if (account && to?.toLowerCase() === account) return EDecodedTxDirection.IN
  return EDecodedTxDirection.OTHER
}

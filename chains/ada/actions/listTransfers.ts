import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import type { AdaMovement } from './listMovements'

/** Tokens, and the coins that have to go with them. */
export async function listTransfers({
  movement: { from, to, amount: units, assets },
  network,
  getToken,
}: {
  movement: AdaMovement
  network: ServerNetwork
  /** Nothing for one that nobody knows. An empty text is the coin. */
  getToken: (unit: string) => Promise<TokenInfo | null>
}): Promise<DecodedTxTransferInfo[]> {
  const tokens = await Promise.all(
    assets.map(async ({ unit: id, quantity }) =>
      describeTokenTransfer({ token: await getToken(id), id, from, to, units: quantity }),
    ),
  )
  if (units === '0') return tokens
  return [...tokens, describeCoinTransfer({ token: await getToken(''), network, from, to, units })]
}

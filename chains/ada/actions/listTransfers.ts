import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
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
    assets.map(async ({ unit, quantity }) => {
      const { decimals = 0, symbol = unit, name = unit, logoURI: icon = '' } = (await getToken(unit)) ?? {}
      const amount = writeAmount({ units: quantity, decimals })
      return { from, to, amount, tokenIdOnNetwork: unit, icon, name, symbol, isNFT: false, isNative: false }
    }),
  )
  if (units === '0') return tokens
  return [...tokens, describeCoinTransfer({ token: await getToken(''), network, from, to, units })]
}

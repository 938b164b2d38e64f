import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** The network's own record names its coin when nobody else does: what is paid must always be seen. */
export const describeCoinTransfer = ({
  token,
  network,
  units,
  ...sides
}: {
  token: TokenInfo | null
  network: ServerNetwork
  from: string
  to: string
  units: string | bigint
}): DecodedTxTransferInfo => ({
  ...sides,
  amount: writeAmount({ units, decimals: network.decimals }),
  tokenIdOnNetwork: token?.address ?? '',
  icon: token?.logoURI ?? network.logoURI,
  name: token?.name ?? network.symbol,
  symbol: token?.symbol ?? network.symbol,
  isNFT: false,
  isNative: true,
})

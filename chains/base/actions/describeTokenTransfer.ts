import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** One that nobody knows is counted in its smallest unit, and shown by the id that the chain has for it. */
export const describeTokenTransfer = ({
  token,
  id = token?.address ?? '',
  units,
  ...sides
}: {
  token: TokenInfo | null
  id?: string
  from: string
  to: string
  units: string | bigint
}): DecodedTxTransferInfo => ({
  ...sides,
  amount: writeAmount({ units, decimals: token?.decimals ?? 0 }),
  tokenIdOnNetwork: id,
  icon: token?.logoURI ?? '',
  name: token?.name ?? id,
  symbol: token?.symbol ?? id,
  isNFT: false,
  isNative: false,
})

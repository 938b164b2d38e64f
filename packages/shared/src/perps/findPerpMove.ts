import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

type Transfer = Pick<DecodedTxTransferInfo, 'from' | 'to' | 'tokenIdOnNetwork'>

const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase()

/** The exchange credits only its own dollars: whatever else is paid there is a mere payment. */
export const isPerpDollarAt = (
  address: string,
  { networkId, contract }: { networkId: string; contract: string },
): boolean =>
  networkId === PERPS_NETWORK_ID &&
  isSame(address, HYPERLIQUID_DEPOSIT_ADDRESS) &&
  isSame(contract, USDC_TOKEN_INFO.address)

export const isPerpDepositSwap = ({ receiver: { token }, receivingAddress }: SwapTxInfo): boolean =>
  isPerpDollarAt(receivingAddress, { networkId: token.networkId, contract: token.contractAddress })

/** Whether a transaction moves money into the own account at the perpetuals exchange, or out of it. */
export function findPerpMove({
  networkId = '',
  sends,
  receives,
  swapInfo,
}: {
  networkId?: string
  sends: readonly Transfer[]
  receives: readonly Transfer[]
  swapInfo?: SwapTxInfo
}): 'deposit' | 'withdrawal' | undefined {
  if (swapInfo) return isPerpDepositSwap(swapInfo) ? 'deposit' : undefined
  const [moved, side] = sends.length > 0 ? ([sends, 'to'] as const) : ([receives, 'from'] as const)
  const isOnlyThat =
    moved.length > 0 &&
    (sends.length === 0 || receives.length === 0) &&
    moved.every((transfer) =>
      isPerpDollarAt(transfer[side], { networkId, contract: transfer.tokenIdOnNetwork }),
    )
  if (!isOnlyThat) return undefined
  return side === 'to' ? 'deposit' : 'withdrawal'
}

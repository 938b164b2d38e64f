import BigNumber from 'bignumber.js'
import {
  HYPERLIQUID_DEPOSIT_ADDRESS,
  MIN_DEPOSIT_AMOUNT,
  PERPS_NETWORK_ID,
  USDC_TOKEN_INFO,
} from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

type Transfer = Pick<DecodedTxTransferInfo, 'from' | 'to' | 'tokenIdOnNetwork' | 'amount' | 'isUnsigned'>

/** Anybody who trades there may have paid out to this address: only a deposit surely concerns the own account. */
type PerpMove = 'deposit' | 'payout'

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

/** Whether a transaction moves money into the own account at the perpetuals exchange, or comes from there. */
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
}): PerpMove | undefined {
  if (swapInfo) return isPerpDepositSwap(swapInfo) ? 'deposit' : undefined
  const [moved, side] = sends.length > 0 ? ([sends, 'to'] as const) : ([receives, 'from'] as const)
  const isOnlyThat =
    moved.length > 0 &&
    (sends.length === 0 || receives.length === 0) &&
    moved.every(
      (transfer) =>
        // What others move there may go into an account of theirs.
        !transfer.isUnsigned &&
        isPerpDollarAt(transfer[side], { networkId, contract: transfer.tokenIdOnNetwork }),
    )
  if (!isOnlyThat) return undefined
  if (side === 'from') return 'payout'
  // Less is never credited, and lost.
  const amount = BigNumber.sum(...moved.map((transfer) => toDecimal(transfer.amount)))
  return amount.gte(MIN_DEPOSIT_AMOUNT) ? 'deposit' : undefined
}

/** What stands in place of the exchange's address. */
export const namePerpSide = (move: PerpMove): ETranslations =>
  move === 'deposit' ? ETranslations.perp_your_trading_account : ETranslations.global_perp

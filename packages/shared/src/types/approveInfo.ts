import type { TokenInfo } from '@shared/types/tokenInfo'

/** Leave for a spender to move a token. The amount "0" takes it back. */
export type ApproveInfo = {
  owner: string
  spender: string
  /** In token units. */
  amount: string
  /** Unlimited. */
  isMax?: boolean
  tokenInfo?: TokenInfo
  swapApproveRes?: Record<string, unknown>
}

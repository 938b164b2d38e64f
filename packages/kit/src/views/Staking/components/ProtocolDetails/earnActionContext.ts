import type { EarnProviderDetail } from '@shared/types/earn'
import type { EarnToken } from '@shared/types/earnText'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** The position that a row's action works on. */
export type EarnProtocolInfo = {
  earnAccount?: { accountId: string; networkId: string }
  symbol: string
  provider: string
  providerDetail?: EarnProviderDetail
  vault?: string
  stakeTag?: string
  /** Goes before a row's own balance: only for products whose rows have none. */
  claimable?: string
}

/** What the position is held in. */
export type EarnTokenInfo = {
  networkId: string
  provider: string
  vault?: string
  indexedAccountId?: string
  token?: TokenInfo
}

export type EarnActionContext = {
  protocolInfo?: EarnProtocolInfo
  tokenInfo?: EarnTokenInfo
  /** The row's own. */
  token?: TokenInfo
  /** Of the row's token. */
  price?: EarnToken['price']
}

import type { EEarnLabels } from '@shared/enums/earnLabels'
import type { TokenInfo } from '@shared/types/tokenInfo'

type StakedAmount = { token: TokenInfo; amount: string }

/** The earn order that a transaction carries out. */
export type StakingInfo = {
  label: EEarnLabels
  /** The provider's name as it is shown. */
  protocol: string
  protocolLogoURI?: string
  send?: StakedAmount
  receive?: StakedAmount
  /** What is asked back. It only comes with a later order. */
  asked?: StakedAmount
  /** By then `receive` or `asked` will have grown. */
  withdrawAll?: boolean
  tags?: string[]
  orderId?: string
}

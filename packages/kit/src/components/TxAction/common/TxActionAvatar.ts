import type { IconName } from '@components/index'
import type { TokenIdentity } from '@shared/tokens/knownTokens'

/** One picture, or a pair of them for what goes both ways. */
export type TxActionAvatar = {
  src?: string | readonly [string, string]
  tokens?: readonly TokenIdentity[]
  isNFT?: boolean
  fallbackIcon?: IconName
}

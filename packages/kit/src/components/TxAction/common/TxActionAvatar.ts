import type { IconName } from '@components/index'

/** One picture, or a pair of them for what goes both ways. */
export type TxActionAvatar = {
  src?: string | readonly [string, string]
  /** Name the tokens that have no picture. */
  symbols?: readonly string[]
  isNFT?: boolean
  fallbackIcon?: IconName
}

import type { DecimalText } from '@shared/types/decimalText'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** A text as the earn server words it. Colour and size are the theme's, and win over the page's. */
export type EarnTextRecord = {
  /** Links in it stand as `<a href="…">text</a>`. */
  text: string
  color?: string
  size?: string
}

/** By the name of one of the wallet's icons, or by a picture's address. */
export type EarnIconRecord = { icon: string; color?: string; size?: string }

export type EarnToken = {
  info: TokenInfo
  /** In the currency of the request. */
  price?: DecimalText
}

export type EarnTooltipRecord =
  | { type: 'text'; data: { title?: EarnTextRecord; description?: EarnTextRecord } }
  | { type: 'rebate'; data: EarnPopupData & { title?: EarnTextRecord; text?: string } }

export type EarnPopupData = {
  icon?: EarnIconRecord
  items?: { icon?: EarnIconRecord; title: EarnTextRecord; value: string; token?: EarnToken }[]
  bulletList?: EarnTextRecord[]
  panel?: { title: EarnTextRecord; description?: EarnTextRecord }[]
  description?: EarnTextRecord[]
}

/** What a row's button does. Types that the wallet doesn't know show nothing. */
export type EarnActionRecord = {
  type:
    | 'link'
    | 'portfolio'
    | 'listaCheck'
    | 'claim'
    | 'claimOrder'
    | 'claimAirdrop'
    | 'claimWithKyc'
    | 'popup'
    | 'history'
    | 'close'
    | (string & {})
  text: EarnTextRecord | string
  disabled?: boolean
  data?: EarnPopupData & {
    link?: string
    /** What can be claimed, where the row alone knows. */
    balance?: string
    /** Which of several positions is meant. */
    identity?: string
  }
}

export type EarnBadgeType = 'default' | 'info' | 'success' | 'warning' | 'critical'

export type EarnAlertRecord = {
  alert: string | EarnTextRecord
  badge: EarnBadgeType
  /** Whoever closes it doesn't see it again. Missing: it can't be closed. */
  key?: string
  button?: { text: EarnTextRecord; data?: { link?: string } }
}

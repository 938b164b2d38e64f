import type { ThemeName } from '@components/index'
import type { PerpsSide } from '@shared/perps/positions'

/** What the picture tells of a position: prices and shares, no amounts. */
export type SharedPosition = {
  coin: string
  side: PerpsSide
  leverage: number
  entryPrice: string
  markPrice: string
  /** Of the margin; 12.5 is 12.5%. */
  pnlPercent: string
}

export type ShareCardProps = {
  data: SharedPosition
  config: { theme: ThemeName }
  referralQrCodeUrl: string
  referralDisplayText: string
  /** False while it isn't known yet whether the user has a code of his own. */
  isReferralReady: boolean
}

/** The card is laid out for so many points, and captured at this size. */
export const CANVAS_CONFIG = { size: 1080 }

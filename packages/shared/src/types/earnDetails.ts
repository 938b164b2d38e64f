/*
 * Types the blocks of a product's pages: grids, rewards, risks and actions whose texts arrive
 * already worded, so that a page lays them out and composes little itself. `ProtocolDetailsV2Data`
 * gathers them, and the other exported types are its parts. Most blocks are optional
 * independently, so the presence of one says nothing about another. Nothing here runs: a reply
 * that breaks these shapes goes unnoticed unless other code checks it.
 */
import type { EStakingActionType } from '@shared/enums/earn'
import type { EarnProtocolRecord, EarnQuestion, EarnRate, EarnRewardEntry } from '@shared/types/earn'
import type {
  EarnActionRecord,
  EarnAlertRecord,
  EarnBadgeType,
  EarnIconRecord,
  EarnTextRecord,
  EarnToken,
  EarnTooltipRecord,
} from '@shared/types/earnText'

export type EarnGridItem = {
  title: EarnTextRecord
  description?: EarnTextRecord
  items?: { logoURI?: string; title: EarnTextRecord }[]
  button?: EarnActionRecord
  tooltip?: EarnTooltipRecord
  /**
   * Any text passes here, so the compiler can't tell which values a page handles.
   */
  type?: string
}

export type EarnGrid = { title: EarnTextRecord; items: EarnGridItem[] }

export type EarnManagers = {
  items: { logoURI?: string; title: EarnTextRecord; description: EarnTextRecord }[]
}

export type EarnPortfolios = {
  title: EarnTextRecord
  button?: EarnActionRecord
  items: {
    type?: string
    title: EarnTextRecord
    description?: EarnTextRecord
    token: EarnToken
    badge?: { badgeType: EarnBadgeType; badgeSize?: 'sm' | 'lg'; text: EarnTextRecord }
    tooltip?: EarnTooltipRecord
    buttons?: EarnActionRecord[]
  }[]
}

export type EarnRewards = {
  title: EarnTextRecord
  tooltip?: EarnTooltipRecord
  /**
   * `EarnRewardEntry` leaves `title` and `token` optional; the intersection makes both required
   * here, so a row can use them without a test. Its description, tooltip and button may still be
   * missing.
   */
  tokens: (EarnRewardEntry & { title: EarnTextRecord; token: EarnToken })[]
}

export type EarnRisk = {
  title: EarnTextRecord
  items?: {
    icon?: EarnIconRecord
    title: EarnTextRecord
    description: EarnTextRecord
    actionButton?: EarnActionRecord
    list?: { icon?: EarnIconRecord; title: EarnTextRecord }[]
  }[]
}

/** What is read before the first deposit, or the first withdrawal, of an address. */
export type EarnRiskNotice = {
  icon?: EarnIconRecord
  title: EarnTextRecord
  items: EarnTextRecord[]
  checkboxes?: EarnTextRecord[]
}

export type EarnPageAction = {
  type: EStakingActionType
  text: EarnTextRecord
  disabled?: boolean
  /** What an activation asks to agree to. */
  data?: EarnRiskNotice
}

/** Why a product can't be used with this app. */
export type EarnStatement = {
  icon?: EarnIconRecord
  title: EarnTextRecord
  items?: { title: EarnTextRecord }[]
  buttons?: EarnActionRecord[]
}

/** All that a product's pages show of it. Blocks that a product hasn't are missing. */
export type ProtocolDetailsV2Data = {
  protocol: EarnProtocolRecord
  /** What is deposited. */
  token: EarnToken
  stakeTag?: string
  claimable?: string

  managers?: EarnManagers
  subscriptionValue?: {
    title: EarnTextRecord
    fiatValue?: string
    formattedValue?: string
    token: EarnToken
  }
  badgeTags?: { tag: string; badge: EarnBadgeType }[]
  portfolios?: EarnPortfolios
  rewards?: EarnRewards
  profit?: EarnGrid
  provider?: EarnGrid
  risk?: EarnRisk
  /**
   * Keyed by direction: a product may bring a notice for deposits alone, for withdrawals alone,
   * for both or for neither, so the inner key needs a test too.
   */
  riskNoticeDialog?: { deposit?: EarnRiskNotice; withdraw?: EarnRiskNotice }
  actions?: EarnPageAction[]

  /**
   * Since `EarnRate` is mixed in, `aprWithoutFee` has to be there whenever this block is; the
   * title, description and button may be left out.
   */
  apyDetail?: EarnRate & { title?: EarnTextRecord; description?: EarnTextRecord; button?: EarnActionRecord }
  intro?: EarnGrid
  rules?: EarnGrid
  performance?: EarnGrid
  /** In milliseconds. */
  countDownAlert?: { startTime: number; endTime: number; description: EarnTextRecord }
  alertsV2?: EarnAlertRecord[]
  timeline?: {
    title: EarnTextRecord
    /** How far it has come, in percent. */
    step?: number
    items: { title: EarnTextRecord; description?: EarnTextRecord; isActive?: boolean }[]
  }
  protection?: { title: EarnTextRecord; items: { title: EarnTextRecord; description: EarnTextRecord }[] }
  faqs?: { title: EarnTextRecord; items: EarnQuestion[] }
  statement?: EarnStatement
}

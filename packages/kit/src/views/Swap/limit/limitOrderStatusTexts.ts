/*
 * Maps an order's status to a translation id and a text color. The caller does the translating.
 */
import type { ColorToken } from '@components/index'
import { ESwapLimitOrderStatus as Status } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

type StatusText = { id: ETranslations; color: ColorToken }

/**
 * Stands in for each status that has no entry in the table below.
 */
const open: StatusText = { id: ETranslations.Limit_order_status_open, color: '$textSuccess' }

/**
 * Partial, so a status added to the enum raises no type error here: it reads as open until it gets
 * its own entry.
 */
const texts: Partial<Record<Status, StatusText>> = {
  [Status.CANCELLED]: { id: ETranslations.Limit_order_status_cancelled, color: '$textCritical' },
  [Status.FULFILLED]: { id: ETranslations.Limit_order_status_filled, color: '$textSuccess' },
  [Status.EXPIRED]: { id: ETranslations.limit_order_expired, color: '$textCaution' },
  [Status.PARTIALLY_FILLED]: {
    id: ETranslations.Limit_order_history_status_partially_filled,
    color: '$textSuccess',
  },
}

/** What became of an order, in a word. */
export const getLimitOrderStatusText = (status: Status): StatusText => texts[status] ?? open

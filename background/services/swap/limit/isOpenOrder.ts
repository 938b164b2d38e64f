import { ESwapLimitOrderStatus } from '@shared/enums/swap'

const { CANCELLED, EXPIRED, FULFILLED, PARTIALLY_FILLED } = ESwapLimitOrderStatus

const ends = new Set([CANCELLED, EXPIRED, FULFILLED, PARTIALLY_FILLED])

/** Also in a state that the server invented after this version: it is shown as open, and looked at further. */
export const isOpenOrder = ({ status }: { status: ESwapLimitOrderStatus }): boolean => !ends.has(status)

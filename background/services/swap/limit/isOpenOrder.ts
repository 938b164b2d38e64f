import { ESwapLimitOrderStatus } from '@shared/enums/swap'

const { OPEN, PRESIGNATURE_PENDING } = ESwapLimitOrderStatus

export const isOpenOrder = ({ status }: { status: ESwapLimitOrderStatus }): boolean =>
  status === OPEN || status === PRESIGNATURE_PENDING

import type { PageCloseExtra } from '@components/index'
import { EDAppModalPageStatus } from '@shared/enums/dappModalPageStatus'
import type { DappApproveAction } from './useDappApproveAction'

/** For `onClose` of a page: who closes it without an answer refuses. */
export const useDappCloseHandler =
  (dappApprove: Pick<DappApproveAction, 'reject'>, onClose?: (extra?: PageCloseExtra) => void) =>
  (extra?: PageCloseExtra): void => {
    if (extra?.flag !== EDAppModalPageStatus.Confirmed) void dappApprove.reject()
    onClose?.(extra)
  }

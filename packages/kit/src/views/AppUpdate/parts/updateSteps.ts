import { EStepItemStatus } from '@components/index'
import { EAppUpdateStatus as Status } from '@shared/enums/appUpdate'

/** Which of the four steps a status belongs to. Others stand before the first step or after the last. */
const positions: Record<Status, number> = {
  [Status.failed]: -2,
  [Status.done]: -2,
  [Status.notify]: -1,
  [Status.downloadPackage]: 0,
  [Status.downloadPackageFailed]: 0,
  [Status.downloadASC]: 1,
  [Status.downloadASCFailed]: 1,
  [Status.verifyASC]: 2,
  [Status.verifyASCFailed]: 2,
  [Status.verifyPackage]: 3,
  [Status.verifyPackageFailed]: 3,
  [Status.ready]: 4,
  [Status.updateIncomplete]: 6,
  [Status.manualInstall]: 6,
}

const errors: readonly Status[] = [
  Status.downloadPackageFailed,
  Status.downloadASCFailed,
  Status.verifyASCFailed,
  Status.verifyPackageFailed,
]

export const checkIsError = (status: Status): boolean => errors.includes(status)

/** Also while a checked package waits to be installed: it isn't fetched anew. */
export const checkIsUnderWay = (status: Status): boolean =>
  positions[status] >= 0 && positions[status] <= positions[Status.ready] && !checkIsError(status)

/** How far one of the steps has come. */
export function getStepStatus({ step, status }: { step: number; status: Status }): EStepItemStatus {
  const position = positions[status]
  if (step < position) return EStepItemStatus.Done
  if (step > position) return EStepItemStatus.Inactive
  return checkIsError(status) ? EStepItemStatus.Failed : EStepItemStatus.Loading
}

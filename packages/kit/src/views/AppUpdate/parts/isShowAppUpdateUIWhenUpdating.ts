import { EAppUpdateStatus, EUpdateStrategy } from '@shared/enums/appUpdate'

type RunningUpdate = { updateStrategy: EUpdateStrategy; updateStatus: EAppUpdateStatus }

/** Whether the user may see anything of an update that is under way. */
export function isShowAppUpdateUIWhenUpdating({ updateStrategy, updateStatus }: RunningUpdate): boolean {
  switch (updateStrategy) {
    case EUpdateStrategy.seamless:
      return false
    case EUpdateStrategy.manual:
    case EUpdateStrategy.force:
      return true
    default:
      return updateStatus === EAppUpdateStatus.ready
  }
}

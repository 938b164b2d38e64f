import { KelvraLocalError } from '@shared/errors'
import { disableSetInterval, enableSetInterval } from '@shared/helpers/timingHelpers'

export type AppResetState = ReturnType<typeof createAppResetState>

/**
 * While the app's data is being wiped nothing new may be stored, or it would survive the wipe. Nor may a tab store
 * anything whose wallets another one has taken. What can't be written down isn't paid either.
 */
export function createAppResetState({
  suspendIntervals,
  resumeIntervals,
}: {
  suspendIntervals: () => void
  resumeIntervals: () => void
}) {
  let isResetting = false
  return {
    startResetting: () => {
      isResetting = true
      suspendIntervals()
    },
    endResetting: () => {
      isResetting = false
      resumeIntervals()
    },
    getIsResetting: () => isResetting,
    checkNotInResetting: () => {
      if (isResetting) throw new KelvraLocalError('Cannot perform operation while resetting')
    },
  }
}

export const appResetState = createAppResetState({
  suspendIntervals: disableSetInterval,
  resumeIntervals: enableSetInterval,
})

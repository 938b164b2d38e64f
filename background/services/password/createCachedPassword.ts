import { getTimeDurationMs, runAfter } from '@shared/helpers/timingHelpers'
import { clearDerivedKeys, keepDerivedKeys } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'

const cachedPasswordTTL = getTimeDurationMs({ hour: 2 })

/** The last right password, so that the user needn't enter it for every step. Gone two hours after it was last set. */
export function createCachedPassword() {
  let cachedPassword: EncodedSensitiveText | undefined
  let endTimer: (() => void) | undefined
  let clearings = 0

  function clear(): void {
    clearings += 1
    endTimer?.()
    cachedPassword = undefined
    clearDerivedKeys()
  }

  return {
    get: () => cachedPassword,
    clear,
    /** Tells whether the cache was cleared since a check began, as by a lock. */
    clearings: () => clearings,

    async set(password: EncodedSensitiveText): Promise<void> {
      endTimer?.()
      cachedPassword = password
      endTimer = runAfter(cachedPasswordTTL, clear)
      await keepDerivedKeys({ password })
    },
  }
}

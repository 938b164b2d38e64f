import type { EReasonForNeedPassword } from '@shared/enums/password'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type SecuritySession = {
  startAt: number
  timeout: number
  lastVisit: Map<EReasonForNeedPassword, number>
}

/** One flow of several steps, in which a protected step asks for the password only the first time. */
export function createSecuritySession() {
  let session: SecuritySession | undefined

  return {
    open({ timeout = getTimeDurationMs({ minute: 5 }) }: { timeout?: number } = {}): void {
      session = { startAt: Date.now(), timeout, lastVisit: new Map() }
    },

    close(): void {
      session = undefined
    },

    /** Whether the password has to be entered for this reason now. If so, it counts as entered from then on. */
    visit(reason: EReasonForNeedPassword): boolean {
      const now = Date.now()
      if (!session || now < session.startAt || now - session.startAt > session.timeout) return true
      const lastVisit = session.lastVisit.get(reason)
      if (lastVisit !== undefined) return now - lastVisit > session.timeout
      session.lastVisit.set(reason, now)
      return true
    },

    /** The user didn't enter it after all: the next step must not go on without them. */
    forget(reason: EReasonForNeedPassword | undefined): void {
      if (reason) session?.lastVisit.delete(reason)
    },
  }
}

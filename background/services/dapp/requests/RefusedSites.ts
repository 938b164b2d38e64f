import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const insistenceMs = getTimeDurationMs({ minute: 1 })
const silenceMs = getTimeDurationMs({ minute: 5 })

/** Keeps a site from wearing the user down by asking again and again. */
export class RefusedSites {
  /** The times of the last two refusals. */
  private readonly refusedAt = new Map<string, number[]>()
  private readonly silencedAt = new Map<string, number>()

  noteRefusal(origin: string): void {
    this.refusedAt.set(origin, [...(this.refusedAt.get(origin) ?? []), Date.now()].slice(-2))
  }

  noteApproval(origin: string): void {
    this.refusedAt.delete(origin)
  }

  silence(origin: string): void {
    this.silencedAt.set(origin, Date.now())
  }

  /** Not after a single refusal: users also cancel to change something, and then want to be asked again. */
  checkIsInsisting(origin: string): boolean {
    const [first, second] = this.refusedAt.get(origin) ?? []
    return second !== undefined && checkIsRecent(first, insistenceMs)
  }

  checkIsSilenced(origin: string): boolean {
    return checkIsRecent(this.silencedAt.get(origin), silenceMs)
  }
}

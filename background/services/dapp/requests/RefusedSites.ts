import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const insistenceMs = getTimeDurationMs({ minute: 1 })
const silenceMs = getTimeDurationMs({ minute: 5 })

/** Keeps a site from wearing the user down by asking again and again. */
export class RefusedSites {
  private readonly refusedAt = new Map<string, number>()
  private readonly silencedAt = new Map<string, number>()

  noteRefusal(origin: string): void {
    this.refusedAt.set(origin, Date.now())
  }

  noteApproval(origin: string): void {
    this.refusedAt.delete(origin)
  }

  silence(origin: string): void {
    this.silencedAt.set(origin, Date.now())
  }

  checkIsInsisting(origin: string): boolean {
    return Date.now() - (this.refusedAt.get(origin) ?? 0) < insistenceMs
  }

  checkIsSilenced(origin: string): boolean {
    return Date.now() - (this.silencedAt.get(origin) ?? 0) < silenceMs
  }
}

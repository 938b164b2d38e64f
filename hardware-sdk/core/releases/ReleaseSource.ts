import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { RequestError } from '@platform/ports/requests'
import { HARDWARE_RELEASES_URL } from '@shared/constants/buildSettings'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../definitions/HardwareError'
import { createLog } from '../log/coreLog'
import { readReleaseConfig, type Releases } from './readReleaseConfig'

export type ReleaseSettings = {
  /** Without it, nothing is offered for any device. */
  fetchConfig?: boolean
  /** Also what isn't out yet. */
  preRelease?: boolean
}

const timeoutMs = 7000
/** Three hours. */
const maxAgeMs = 10_800_000
const noReleases: Releases = { devices: {}, bridgeChangelog: [] }
const log = createLog('ReleaseSource')

async function fetchReleases({ preRelease }: ReleaseSettings): Promise<Releases> {
  const file = preRelease ? 'pre-config.json' : 'config.json'
  const url = `${HARDWARE_RELEASES_URL}/${file}?noCache=${Date.now()}`
  const reply = await platform.requests.send({ url, timeoutMs })
  if (reply.status !== 200) throw new Error(`Status ${reply.status}`)
  return readReleaseConfig(replyText(reply))
}

/** What the maker offers for its devices. Only calls that are about it wait for it. */
export class ReleaseSource {
  private settings: ReleaseSettings = {}
  private known: Releases | undefined
  private readAt = 0
  private reading: Promise<void> | undefined

  start(settings: ReleaseSettings): void {
    this.settings = settings
    void this.refresh()
  }

  private get isFresh(): boolean {
    const age = Date.now() - this.readAt
    // A clock that was set back must not keep them fresh.
    return this.known !== undefined && age >= 0 && age <= maxAgeMs
  }

  /** What is known by now. */
  get current(): Releases {
    return this.known ?? noReleases
  }

  /** Fails when the newest releases can't be told: a device that lacks them would count as up to date. */
  async read(): Promise<Releases> {
    await this.refresh()
    if (this.settings.fetchConfig && !this.isFresh) throw new HardwareError(HardwareErrorCode.NetworkError)
    return this.current
  }

  /** Never fails. What can't be read anew stays as it was. */
  async refresh(): Promise<void> {
    if (this.isFresh || !this.settings.fetchConfig) return
    this.reading ??= this.fetch().finally(() => {
      this.reading = undefined
    })
    await this.reading
  }

  private async fetch(): Promise<void> {
    try {
      this.known = await fetchReleases(this.settings)
      this.readAt = Date.now()
    } catch (error) {
      log.warn('No release data', error instanceof RequestError ? error.kind : 'unreadable')
    }
  }
}

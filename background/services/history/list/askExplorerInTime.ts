import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { measureAge, readMoment } from '@shared/helpers/readMoment'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { HistoryPage } from '../onChain/HistoryPage'

/** For so long the payments of all other networks wait for one explorer. */
const patienceMs = getTimeDurationMs({ seconds: 3 })

/** Some are always slow: what one has told so lately stands for the present, and nothing is said to be missing. */
const presentMs = getTimeDurationMs({ minute: 1 })

const mostKept = 100

type Told = { page: HistoryPage; at: ReturnType<typeof readMoment> }

const running = new Map<string, Promise<HistoryPage>>()
const lastTold = new Map<string, Told>()
/** Those whose answer the user was told to be missing. */
const missed = new Set<string>()

async function run(key: string, ask: () => Promise<HistoryPage>): Promise<HistoryPage> {
  try {
    const page = await ask()
    lastTold.delete(key)
    lastTold.set(key, { page, at: readMoment() })
    const [oldest] = lastTold.keys()
    if (lastTold.size > mostKept && oldest !== undefined) lastTold.delete(oldest)
    return page
  } finally {
    running.delete(key)
    if (missed.delete(key)) appEventBus.emit(EAppEventBusNames.RefreshHistoryList, undefined)
  }
}

/** What an explorer tells or, where it takes too long, what it told last. The lists look again once it has answered. */
export async function askExplorerInTime({
  key,
  networkId,
  ask,
}: {
  /** The same for the same question. */
  key: string
  networkId: string
  /** Never fails. */
  ask: () => Promise<HistoryPage>
}): Promise<HistoryPage> {
  const answer = running.get(key) ?? run(key, ask)
  running.set(key, answer)
  const page = await Promise.race([answer, wait(patienceMs)])
  if (page) return page
  const told = lastTold.get(key)
  if (told && measureAge(told.at) < presentMs) return told.page
  missed.add(key)
  return { txs: [], addressMap: {}, hasMore: false, ...told?.page, untoldNetworkIds: [networkId] }
}

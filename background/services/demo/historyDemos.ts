/*
 * Fills the stores for connected sites and browser visits with many made-up records, 10,000 unless
 * a count is given. Both functions build the whole list in memory and hand it over in one write.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { generateUUID } from '@shared/helpers/generateUUID'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { buildDemoUrl, demoEvmAddress } from './demoValues'

// Long lists, to see how fast they are.

type Records = { backgroundApi: BackgroundApi; count?: number }

/**
 * Indexes run from 0 to count - 1; a count of 0 gives an empty list.
 */
const buildRecords = <Item>(count: number, build: (index: number) => Item): Item[] =>
  Array.from({ length: count }, (_, index) => build(index))

export async function demoAddDappConnectedHistoryRecords({
  backgroundApi: { localDb },
  count = 10_000,
}: Records): Promise<string> {
  await localDb.addConnectedSites(
    buildRecords(count, (index) => ({
      url: buildDemoUrl(index),
      networkIds: [presetNetworksMap.eth.id],
      addresses: [demoEvmAddress],
    })),
  )
  return 'Done'
}

export async function demoAddBrowserHistoryRecords({
  backgroundApi: { simpleDb },
  count = 10_000,
}: Records): Promise<string> {
  // Read once, so all visits of a run share one time.
  const createdAt = Date.now()
  const visits = buildRecords(count, (index) => ({
    id: generateUUID(),
    url: buildDemoUrl(index),
    title: `title ${index}`,
    createdAt,
  }))
  // New visits go before the stored ones, which are kept. A second run adds the same addresses
  // again under new ids.
  await simpleDb.browserHistory.setRawData((stored) => ({ data: [...visits, ...(stored?.data ?? [])] }))
  return 'Done'
}

import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perfTokenListView } from '@kit/utils/perfTokenListView'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { AggregateTokenConfigMap } from '@shared/types/aggregateToken'

const step = 'allNetworkRequestsStarted_getRawData'
const { simpleDb, serviceSetting } = backgroundApiProxy

/** What the tokens of all accounts are read with: once, not for each account anew. */
export async function readTokenRecords() {
  perfTokenListView.markStart(step)
  const [customTokens, riskTokens, aggregateTokens] = await Promise.all([
    simpleDb.customTokens.getRawData(),
    simpleDb.riskTokenManagement.getRawData(),
    simpleDb.aggregateToken.getRawData(),
  ])
  perfTokenListView.markEnd(step)
  return {
    customTokens,
    /** Missing until the server was asked. */
    aggregateTokens: aggregateTokens?.allAggregateTokenMap && aggregateTokens.aggregateTokenConfigMap,
    riskChoicesOf: ({ networkId }: { networkId: string }) => ({
      blockedTokens: riskTokens?.blockedTokens?.[networkId] ?? {},
      unblockedTokens: riskTokens?.unblockedTokens?.[networkId] ?? {},
    }),
  }
}

export type TokenRecords = Awaited<ReturnType<typeof readTokenRecords>>

/** So long amounts wait to be put together. Without an answer each stands alone, until the lists are next loaded. */
const patienceMs = getTimeDurationMs({ seconds: 2 })

/** Which tokens of several networks are one asset. A server that doesn't say isn't asked each time. */
export const fetchAggregateTokens = memoize(
  async (): Promise<AggregateTokenConfigMap> => {
    await Promise.race([serviceSetting.syncWalletConfig(), wait(patienceMs)])
    return (await simpleDb.aggregateToken.getRawData())?.aggregateTokenConfigMap ?? {}
  },
  { maxAge: getTimeDurationMs({ minute: 10 }) },
)

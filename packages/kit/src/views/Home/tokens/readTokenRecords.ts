import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perfTokenListView } from '@kit/utils/perfTokenListView'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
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

/** Which tokens of several networks are one asset. A server that doesn't say isn't asked each time. */
export const fetchAggregateTokens = memoize(
  async (): Promise<AggregateTokenConfigMap> => {
    await serviceSetting.syncWalletConfig()
    return (await simpleDb.aggregateToken.getRawData())?.aggregateTokenConfigMap ?? {}
  },
  { maxAge: getTimeDurationMs({ minute: 10 }) },
)

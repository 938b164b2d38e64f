import { loadCosts, type Costs } from '@kit/components/FeeEditor/loadCosts'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useUnsignedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type Loaded = { costs?: Costs; error?: unknown }

/** The costs of the store's transactions, asked for again and again: prices change while the user reads. */
export function useCosts({
  accountId,
  networkId,
  pollingSeconds,
}: {
  accountId: string
  networkId: string
  pollingSeconds?: number
}): Loaded & { retry: () => Promise<void> } {
  const [unsignedTxs] = useUnsignedTxsAtom()
  const { result, run } = usePromiseResult(
    async () => {
      if (unsignedTxs.length === 0) return undefined
      const load = loadCosts({ accountId, networkId, unsignedTxs })
      const loaded = await load.then(
        (costs): Loaded => ({ costs }),
        (error: unknown): Loaded => ({ error }),
      )
      return { ...loaded, unsignedTxs }
    },
    [accountId, networkId, unsignedTxs],
    { pollingInterval: pollingSeconds && getTimeDurationMs({ seconds: pollingSeconds }) },
  )
  // Those of other transactions say nothing.
  const { costs, error } = result?.unsignedTxs === unsignedTxs ? result : {}
  return { costs, error, retry: run }
}

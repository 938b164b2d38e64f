import { web3Errors } from '@bridge/web3Errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { wait } from '@shared/helpers/timingHelpers'

const pauseMs = 1500
/** So many questions may stay without an answer. */
const patience = 3

/** What the recipient reveals once the payment has arrived, which can take minutes. Rejects only once it has failed. */
export async function fetchPreimage({
  backgroundApi: { serviceLightning },
  paymentHash,
  signal,
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  paymentHash: string
  /** Its reason: the site doesn't wait any more. Some recipients keep a payment open for days. */
  signal?: AbortSignal
}): Promise<string | undefined> {
  const vault = await vaultFactory.getVault(account)
  for (let failures = 0; failures < patience; await wait(pauseMs)) {
    if (signal?.aborted) return undefined
    try {
      const { is_paid: isPaid, payment_preimage: preimage } = await serviceLightning.fetchSpecialInvoice({
        ...account,
        paymentHash,
      })
      if (isPaid || preimage) return preimage
      const { data } = await vault.fetchAccountHistoryDetail({ ...account, txid: paymentHash })
      if (data.data.data.status === EOnChainHistoryTxStatus.Failed) break
    } catch {
      failures += 1
      if (failures === patience) return undefined
    }
  }
  throw web3Errors.provider.custom({ code: -32603, message: 'The payment failed' })
}

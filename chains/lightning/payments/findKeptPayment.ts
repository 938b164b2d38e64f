import type { KeptPayment } from '@shared/types/keptPayment'
import type { VaultBackground } from '../../base/types'

/** What this device has signed for an invoice. The nonce finds it at the Lightning service. */
export async function findKeptPayment({
  backgroundApi,
  networkId,
  accountAddress,
  paymentHash,
}: {
  backgroundApi: VaultBackground
  networkId: string
  accountAddress: string
  paymentHash: string
}): Promise<{ payment: KeptPayment; nonce: number } | undefined> {
  const { payments } = await backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress })
  const payment = Object.values(payments).find(({ signedTx }) => signedTx.txid === paymentHash)
  if (!payment) return undefined
  const { nonce }: { nonce?: unknown } = JSON.parse(payment.signedTx.rawTx)
  return { payment, nonce: Number(nonce) }
}

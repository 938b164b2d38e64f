import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AskedPayment } from '@shared/types/askedPayment'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { PaymentInDoubt } from '../../dappSide/peerErrors'

/**
 * Has another wallet sign and send. The payment is written down first: the system may end the app while its user is
 * over there, and the answer then comes after the next start, or never.
 */
export async function payElsewhere({
  backgroundApi: { serviceAccount, serviceJournal, simpleDb },
  payment,
  sign,
}: {
  backgroundApi: BackgroundApi
  payment: AskedPayment
  sign: () => Promise<{ signedTx: SignedTx; decodedTx: DecodedTx }>
}) {
  const { accountId, networkId, replaceTxInfo, uuid } = payment
  const { askedPayments } = simpleDb
  const asked = await askedPayments.getOfAccount({ accountId })
  if (asked.some((earlier) => earlier.uuid === uuid)) {
    const { connectionInfo = {} } = await serviceAccount.getDBAccount({ accountId })
    throw new PaymentInDoubt({ connectionInfo })
  }
  await askedPayments.add(payment)
  const signed = await sign().catch(async (error: unknown) => {
    if (!(error instanceof PaymentInDoubt)) await askedPayments.remove(payment)
    throw error
  })
  const kept = await serviceJournal.keepSentElsewhere({ accountId, networkId, replaceTxInfo, ...signed })
  await askedPayments.remove(payment)
  return { ...signed, ...kept }
}

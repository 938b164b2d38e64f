import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SignedTx } from '@shared/types/signedTx'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { findSender } from './findSender'

type Step = {
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
  feeInfo?: SendSelectedFeeInfo
  transferPayload?: TransferPayload
  signOnly?: boolean
  rawTxType?: string
  replaceTxInfo?: ReplaceTxInfo
  tronResourceRentalInfo?: TronResourceRentalInfo
}

export type PaidStep = {
  signedTx: SignedTx
  decodedTx: DecodedTx
  isSent: boolean
  /** It went out, or may have, and nobody has said yet that the network has it. */
  isUnanswered?: boolean
}

/** The only way from a transaction to a payment: signed once, written down, and sent until the network has it. */
export async function signAndPay({
  backgroundApi,
  unsignedTx: preparedTx,
  feeInfo,
  transferPayload,
  signOnly,
  ...params
}: Step & { backgroundApi: BackgroundApi }): Promise<PaidStep> {
  const { serviceJournal, serviceSend } = backgroundApi
  const { accountId, networkId } = params
  const account = { accountId, networkId }
  const { uuid } = preparedTx
  // What can fail comes before the signature: an outside wallet sends as it signs.
  const sender = await findSender({ accountId, signOnly })
  if (sender !== 'nobody' && uuid) {
    const earlier = await serviceJournal.findPayment({ ...account, uuid })
    if (earlier) return { ...earlier, isSent: true }
  }
  const unsignedTx = await (await vaultFactory.getVault(account)).renewUnsignedTx(preparedTx)
  const decodedTx = await serviceSend.buildDecodedTx({
    ...account,
    unsignedTx,
    feeInfo,
    transferPayload,
    saveToLocalHistory: true,
  })
  const signedTx = {
    ...(await serviceSend.signTransaction({ ...account, unsignedTx, signOnly })),
    ...(uuid && { uuid }),
  }
  const signed = { signedTx, decodedTx: { ...decodedTx, txid: signedTx.txid } }
  if (sender === 'nobody') return { ...signed, isSent: false }

  // An outside wallet has sent it already: whatever happens here, it is out.
  const { isAnswered } =
    sender === 'wallet'
      ? await serviceJournal.pay({ ...params, ...signed })
      : await serviceJournal.keepSentElsewhere({ ...params, ...signed })
  return { ...signed, isSent: true, ...(!isAnswered && { isUnanswered: true }) }
}

import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { generateUUID } from '@shared/helpers/generateUUID'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SignedTx } from '@shared/types/signedTx'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { refuseUnanswered } from '../../network/customNetworks/refuseUnanswered'
import { findSender } from './findSender'
import { payElsewhere } from './payElsewhere'
import { refuseForgotten } from './refuseForgotten'
import { refuseUnaskedRepeat } from './refuseUnaskedRepeat'
import { askForSigner } from './signTransaction'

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
  /** The dapp that asked. */
  sourceInfo?: DappSourceInfo
  /** The dapp gets what comes of a later step. */
  isBeforeAnswer?: boolean
  /** When the user confirmed it. Missing: now. */
  begunAt?: number
  /** Whether whoever confirmed it still has it before them. */
  isWanted?: () => boolean
  /** When the provider made the swap that it is for. */
  builtAt?: number
}

type PaidStep = {
  signedTx: SignedTx
  decodedTx: DecodedTx
  isSent: boolean
  /** It went out, or may have, and nobody has said yet that the network has it. */
  isUnanswered?: boolean
}

/** Who reads all that a device shows may take longer than a payment lasts. */
const slowSignatureMs = getTimeDurationMs({ seconds: 30 })

/** The only way from a transaction to a payment: signed once, written down, and sent until the network has it. */
export async function signAndPay(step: Step & { backgroundApi: BackgroundApi }): Promise<PaidStep> {
  const { accountId, networkId, unsignedTx, transferPayload, signOnly, backgroundApi } = step
  const { startingSends } = backgroundApi.serviceJournal
  const starting = { accountId, networkId, unsignedTx, transferPayload }
  if (!signOnly) startingSends.add(starting)
  try {
    return await signAndPayOnce(step)
  } finally {
    startingSends.delete(starting)
  }
}

async function signAndPayOnce({
  backgroundApi,
  unsignedTx: preparedTx,
  feeInfo,
  transferPayload,
  signOnly,
  sourceInfo,
  isBeforeAnswer,
  begunAt = Date.now(),
  isWanted = () => true,
  builtAt,
  ...params
}: Step & { backgroundApi: BackgroundApi }): Promise<PaidStep> {
  const { serviceDApp, serviceJournal, servicePassword, serviceSend } = backgroundApi
  const checkIsAwaited = () => sourceInfo && serviceDApp.checkIsAwaited(sourceInfo)
  const answerSite = <Paid extends { signedTx: SignedTx } | undefined>(pay: () => Promise<Paid>) =>
    sourceInfo && !isBeforeAnswer ? serviceDApp.payForSite({ sourceInfo, pay }) : pay()
  const { accountId, networkId } = params
  const account = { accountId, networkId }
  const { uuid, hasNextNonce } = preparedTx
  // What can fail comes before the signature: an outside wallet sends as it signs.
  const sender = await findSender({ accountId, signOnly })
  if (sender !== 'nobody' && uuid) {
    const earlier = await serviceJournal.findPayment({ ...account, uuid })
    if (earlier) return { ...earlier, isSent: true }
  }
  await refuseUnanswered({ backgroundApi, networkId })
  // A payment must not run out while the user looks for the device.
  const mayPayAnybody = Boolean(sourceInfo ?? preparedTx.swapInfo)
  const signer = await askForSigner({
    backgroundApi,
    accountId,
    mayPayAnybody,
    // Whoever has unlocked since may be somebody else.
    isWanted: () => servicePassword.lockedAt <= begunAt && isWanted(),
  })
  const vault = await vaultFactory.getVault(account)
  const unsignedTx = await vault.renewUnsignedTx(preparedTx)
  const decodedTx = await serviceSend.buildDecodedTx({
    ...account,
    unsignedTx,
    feeInfo,
    transferPayload,
    saveToLocalHistory: true,
  })
  checkIsAwaited()
  if (sender === 'wallet' && !params.replaceTxInfo) {
    const refused = await answerSite(() => serviceJournal.payRefusedAgain({ ...account, uuid, decodedTx }))
    if (refused) return describeSent(refused)
    const shownTx = () =>
      serviceSend.buildDecodedTx({ ...account, unsignedTx: preparedTx, feeInfo, transferPayload })
    await refuseUnaskedRepeat({ backgroundApi, vault, shownTx, decodedTx, begunAt })
  }
  const sign = async () => {
    await refuseForgotten({ backgroundApi, begunAt, builtAt })
    const signedTx = {
      ...(await serviceSend.signTransaction({ ...account, unsignedTx, signOnly, signer })),
      ...(uuid && { uuid }),
    }
    return { signedTx, decodedTx: { ...decodedTx, txid: signedTx.txid } }
  }
  if (sender === 'outsideWallet') {
    // An outside wallet may send from the moment it is asked: a user who closes the page meanwhile hasn't refused.
    const { swapInfo, stakingInfo, encodedTx } = unsignedTx
    const payment = {
      ...account,
      uuid: uuid ?? generateUUID(),
      signedTx: { txid: '', rawTx: '', encodedTx, swapInfo, stakingInfo, uuid },
      decodedTx,
      replaceTxInfo: params.replaceTxInfo,
      askedAt: Date.now(),
    }
    return describeSent(await answerSite(() => payElsewhere({ backgroundApi, payment, sign })))
  }
  const askedAt = Date.now()
  const signed = await sign()
  if (sender === 'nobody') return { ...signed, isSent: false }
  // Nobody has the signature yet. So it is no payment until the user confirms once more.
  await refuseForgotten({ backgroundApi, begunAt: Date.now(), builtAt })
  // The network's node may have been turned off on another phone while a device asked.
  await refuseUnanswered({ backgroundApi, networkId })
  const isLate = Date.now() - askedAt > slowSignatureMs
  if (isLate && (await vault.fetchLastChanceMs(signed).catch(() => undefined)) !== undefined) {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_ran_out })
    throw new KelvraError({ autoToast: true, message })
  }

  checkIsAwaited()
  const paid = await answerSite(async () => ({
    ...signed,
    ...(await serviceJournal.pay({ ...params, ...signed, hasNextNonce })),
  }))
  return describeSent(paid)
}

const describeSent = ({
  isAnswered,
  ...signed
}: Pick<PaidStep, 'signedTx' | 'decodedTx'> & { isAnswered: boolean }): PaidStep => ({
  ...signed,
  isSent: true,
  ...(!isAnswered && { isUnanswered: true }),
})

import type { BackgroundApi } from '@background/api/BackgroundApi'
import { convertDecodedTxActionsToSignatureConfirmTxDisplayComponents } from '@chains/display'
import { EParseTxType } from '@shared/endpoints/serverEnums'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { checkHidesWork, isUnread } from './checkHidesWork'
import { correctTimes } from './correctTimes'
import { listBeneath } from './listBeneath'
import { listWarnings } from './listWarnings'
import { nameUnreadCall } from './nameUnreadCall'
import { readTxDisplay } from './readTxDisplay'

export type ConfirmedTx = {
  accountId: string
  networkId: string
  accountAddress: string
  unsignedTx: UnsignedTx
  feeInfo?: SendSelectedFeeInfo
  transferPayload?: TransferPayload
  saveToLocalHistory?: boolean
  /** The confirmation holds more than this transaction. */
  isMultiTxs?: boolean
  sourceInfo?: DappSourceInfo
}

/** These providers take a deposit at an address of their own, which the server would show as a plain transfer. */
function isDepositForSwap({ swapInfo }: UnsignedTx): boolean {
  if (!swapInfo) return false
  const { sender, receiver, swapBuildResData } = swapInfo
  const { swftOrder, changellyOrder } = swapBuildResData
  if (!swftOrder?.orderId && !changellyOrder?.orderId) return false
  const { networkId } = sender.accountInfo
  return networkId !== receiver.accountInfo.networkId || networkHelpers.isTronNetworkByNetworkId(networkId)
}

/** Whether a call holds a number, written as contracts take it. */
function checkIsInCall(encodedTx: unknown, number: number): boolean {
  const { data } = readFields(encodedTx)
  return typeof data === 'string' && data.toLowerCase().includes(number.toString(16).padStart(64, '0'))
}

/**
 * Whether the user was warned of the same contract at the same site before. A server's word alone silences no warning: it
 * could call a theft a reward.
 */
async function checkIsAgreed({
  backgroundApi: { simpleDb },
  sourceInfo: { origin, peerCheck = 'confirmed' },
  decodedTx,
  encodedTx,
}: {
  backgroundApi: BackgroundApi
  sourceInfo: DappSourceInfo
  decodedTx: DecodedTx
  encodedTx: unknown
}): Promise<boolean> {
  const risk = nameUnreadCall(decodedTx, encodedTx)
  return peerCheck === 'confirmed' && risk !== undefined && simpleDb.agreedRisks.has({ origin, risk })
}

/** The contracts that a server's display leaves out. */
function listUntold({
  told,
  own,
  decodedTx: { networkId, owner },
}: {
  told: TxDisplayComponent[]
  own: TxDisplayComponent[]
  decodedTx: DecodedTx
}): TxDisplayComponent[] {
  const listAddresses = (components: TxDisplayComponent[]) =>
    components.filter((component) => component.type === EParseTxComponentType.Address)
  // The server may have left one out.
  const shown = [owner, ...listAddresses(told).map(({ address }) => String(address))]
  return listAddresses(own).filter(
    ({ address }) => !shown.some((other) => isSameAddress({ networkId, address, other })),
  )
}

/** The app can tell of what the user typed in by itself. About anything else, the server may know of a danger. */
const typedPatienceMs = getTimeDurationMs({ seconds: 5 })

/** A transaction with what its confirmation shows: what the app has read by itself, and what the wallet server adds. */
export async function decodeForConfirmation({
  backgroundApi,
  accountAddress,
  isMultiTxs,
  sourceInfo,
  ...params
}: ConfirmedTx & { backgroundApi: BackgroundApi }): Promise<DecodedTx> {
  const { serviceNetwork, serviceSend, serviceSignatureConfirm } = backgroundApi
  const { accountId, networkId, unsignedTx, transferPayload } = params
  const { encodedTx, swapInfo, stakingInfo } = unsignedTx
  const isTyped = Boolean(unsignedTx.transfersInfo?.length)
  const parsed =
    isMultiTxs || isDepositForSwap(unsignedTx)
      ? undefined
      : await serviceSignatureConfirm
          .parseTransaction({
            accountId,
            networkId,
            accountAddress,
            encodedTx,
            origin: sourceInfo?.origin,
            ...(isTyped && !sourceInfo && { timeout: typedPatienceMs }),
          })
          .catch(() => undefined)
  const decodedTx: DecodedTx = {
    ...(await serviceSend.buildDecodedTx({ ...params, isToContract: parsed?.parsedTx?.to?.isContract })),
    ...(parsed && {
      isConfirmationRequired: parsed.isConfirmationRequired,
      txParseType: parsed.type,
      txABI: parsed.parsedTx?.data,
    }),
    ...(transferPayload?.isCustomHexData && { isCustomHexData: true }),
  }

  const isUnknownOrder = Boolean(swapInfo || stakingInfo) && parsed?.type === EParseTxType.Unknown
  const display = isUnknownOrder ? undefined : readTxDisplay(parsed?.display)
  const told = display && correctTimes(display, (time) => checkIsInCall(encodedTx, time))
  const isForSite = sourceInfo !== undefined && checkHidesWork(decodedTx, encodedTx)
  // A warning counts, whoever gave it.
  const alerts = [
    ...(decodedTx.txDisplay?.alerts ?? []),
    ...(told?.alerts ?? []),
    ...(await listWarnings({ ...params, backgroundApi, decodedTx, accountAddress, sourceInfo })),
  ]
  // A server that is silent about a token could call its payment anything.
  const isUnnamed = decodedTx.actions.some(({ isOfToken }) => isOfToken)
  // A server that doesn't know it either still sends something to show.
  const isKnown = told && !isUnnamed && parsed?.type !== EParseTxType.Unknown
  if (isForSite && !(isKnown && (await checkIsAgreed({ backgroundApi, sourceInfo, decodedTx, encodedTx })))) {
    alerts.push(appLocale.intl.formatMessage({ id: ETranslations.dapp_tx_unknown }))
  }
  // What the chain's own code read of it stands beneath either display.
  const ownComponents = decodedTx.txDisplay?.components ?? []
  const { isUtxo: isUTXO } = await serviceNetwork.getVaultSettings({ networkId })
  const own = convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({
    decodedTx,
    unsignedTx,
    isMultiTxs,
    isUTXO,
  })
  const isRead = isUnnamed || !decodedTx.actions.every(isUnread)
  if (told && !isRead) {
    const called = isForSite ? listUntold({ told: told.components, own, decodedTx }) : []
    const components = [...told.components, ...called, ...ownComponents]
    return { ...decodedTx, txDisplay: { title: told.title, components, alerts } }
  }
  const { owner } = decodedTx
  const beneath = told ? listBeneath({ told: told.components, own, owner, networkId }) : []
  return {
    ...decodedTx,
    txDisplay: {
      // Coins that go along with a call are read, but not what it is for.
      title: (isForSite && !isUnnamed && told?.title) || '',
      components: [...own, ...ownComponents, ...beneath],
      alerts,
    },
    isLocalParsed: true,
  }
}

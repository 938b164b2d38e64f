/*
 * Opens the pages on which the user answers a site's request, with one function for each kind of
 * request. Each picks the screens and parameters, hands them to openModal of serviceDApp and waits
 * there for the answer; a rejection goes on to the caller. The two signing functions pass the
 * page's answer on, the other two only wait for it.
 */
import { web3Errors } from '@bridge/web3Errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalRoutes } from '@shared/routes/modals/EModalRoutes'
import { EModalSignatureConfirmRoutes } from '@shared/routes/modals/EModalSignatureConfirmRoutes'
import type { DappRequest } from '@shared/types/dappRequest'
import type { SignedTx } from '@shared/types/signedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

type Asked = { backgroundApi: BackgroundApi; request: DappRequest; accountId: string; networkId: string }

/** Gives the signature. */
export async function openSignMessageModal({
  backgroundApi,
  request,
  ...params
}: Asked & {
  unsignedMessage: UnsignedMessage
  walletInternalSign?: boolean
  skipBackupCheck?: boolean
}): Promise<string> {
  // Empty strings are refused like missing ids, before a page opens.
  if (!params.accountId || !params.networkId) throw new KelvraLocalError('accountId and networkId required')
  const signature = await backgroundApi.serviceDApp.openModal({
    request,
    screens: [EModalRoutes.SignatureConfirmModal, EModalSignatureConfirmRoutes.MessageConfirmFromDApp],
    params,
    fullScreen: !platformEnv.isNativeIOS,
  })
  // The answer arrives as unknown, so its type rests on what the message page settles the request
  // with.
  return signature as string
}

/** Its `txid` is set when it was sent. */
export async function openSignAndSendTransactionModal({
  backgroundApi,
  request,
  ...params
}: Asked & { encodedTx: unknown; transfersInfo?: TransferInfo[]; signOnly?: boolean }): Promise<SignedTx> {
  const { paymentId: uuid } = request
  const { accountId, networkId, signOnly } = params
  // A site may repeat a request whose payment already went out. If the journal knows the payment
  // id for this account and network, the stored transaction is the answer and no page opens, so
  // the user doesn't pay twice. With signOnly the lookup is skipped, since only a signature is
  // wanted.
  if (uuid && !signOnly) {
    const paid = await backgroundApi.serviceJournal.findPayment({ accountId, networkId, uuid })
    if (paid) return paid.signedTx
  }
  const signedTx = await backgroundApi.serviceDApp.openModal({
    request,
    screens: [EModalRoutes.SignatureConfirmModal, EModalSignatureConfirmRoutes.TxConfirmFromDApp],
    params,
    fullScreen: true,
  })
  return signedTx as SignedTx
}

/** Returns once the connection is saved. */
export async function openConnectionModal({
  backgroundApi,
  request,
}: {
  backgroundApi: BackgroundApi
  request: DappRequest
}): Promise<void> {
  // All sandboxed pages have this origin: with one of them, every other one would be connected.
  if (request.origin === 'null') throw web3Errors.provider.unauthorized('The page has no origin of its own')
  // What the page answers is dropped, but a refusal still reaches the caller as a rejection.
  await backgroundApi.serviceDApp.openModal({
    request,
    screens: [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.ConnectionModal],
  })
}

/** Returns once the token is added. */
export async function openAddCustomTokenModal({
  backgroundApi,
  request,
  ...params
}: Asked & {
  token: { address: string }
  walletId: string
  isOthersWallet: boolean
  indexedAccountId?: string
  deriveType: string
}): Promise<void> {
  // `params` holds everything except backgroundApi and request, so the page gets the account and
  // network along with the token.
  await backgroundApi.serviceDApp.openModal({
    request,
    screens: [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.AddCustomTokenModal],
    params,
  })
}

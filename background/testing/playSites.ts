import { onTestFinished, vi } from 'vitest'
import type { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { JsBridgeSimple } from '@bridge/JsBridgeSimple'
import { dappPagePauses } from '@background/services/dapp/requests/dappPageOpener'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalSignatureConfirmRoutes } from '@shared/routes/modals/EModalSignatureConfirmRoutes'
import { appSingletons } from '@shared/singletons/appSingletons'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { CustomNetworkInput } from '../services/network/customNetworks/buildCustomNetwork'
import type { SessionApproval, SessionProposalQuery } from '../services/walletConnect/approveSession'
import type { TestAccount } from './createWalletTestSet'
import { chooseFee } from './preparePayment'

type OpenPage = { name: string; query: string; params: Record<string, unknown>; sourceInfo: DappSourceInfo }

/** The last screen, and what it was opened with. */
function readPage(route: { screen?: string; params?: object }): OpenPage {
  const { screen = '', params = {} } = route
  if (!('query' in params)) return readPage(params)
  const query = String(params.query)
  const { $sourceInfo: sourceInfo, ...asked } = JSON.parse(query)
  return { name: screen, query, params: asked, sourceInfo }
}

// oxlint-disable-next-line no-console
const printError = console.error

/** Refused requests are what these tests are about. */
const muteBridges = () =>
  vi.spyOn(console, 'error').mockImplementation((...args: unknown[]) => {
    if (args[0] !== 'JsBridge ERROR: ') printError(...args)
  })

/** Sites that meet an account of any chain, and a user who answers as the pages do. */
export async function playSites({ backgroundApi, account }: TestAccount) {
  const { serviceAccount, serviceCustomRpc, serviceDApp, servicePromise, serviceSend, serviceWalletConnect } =
    backgroundApi
  muteBridges()
  Object.assign(dappPagePauses, { beforeOpening: 0, betweenLooks: 0 })

  const opened: OpenPage[] = []
  /** What the user does on each page. By default nothing. */
  const user = { onPage: (_page: OpenPage): unknown => undefined }
  let current: OpenPage | undefined
  const navigation = {
    navigate: (screen: string, params?: object): void => {
      current = readPage({ screen, params })
      opened.push(current)
      void user.onPage(current)
    },
    canGoBack: () => true,
    getCurrentRoute: () => current && { params: { query: current.query } },
    getRootState: () => ({ routes: current ? [{ params: { query: current.query } }] : [] }),
    dispatch: () => {
      current = undefined
    },
  }
  appSingletons.$navigationRef = { current: navigation }
  // A request waits for its page without a pause: under another test's clock, that would never end.
  onTestFinished(() => navigation.dispatch())

  const { address, indexedAccountId = '' } = await serviceAccount.getAccount(account)
  const connection = {
    ...account,
    address,
    networkImpl: networkHelpers.getNetworkImpl(account),
    walletId: accountHelpers.getWalletIdFromAccountId(account),
    indexedAccountId,
    othersWalletAccountId: indexedAccountId ? undefined : account.accountId,
    deriveType: 'default',
  }

  const connect = (origin: string) =>
    serviceDApp.saveConnectionSession({
      origin,
      accountsInfo: [connection],
      storageType: 'injectedProvider',
    })

  const send = async ({ params, sourceInfo }: OpenPage) => {
    const paying = { accountId: String(params.accountId), networkId: String(params.networkId) }
    const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
      ...paying,
      encodedTx: params.encodedTx,
      withUuid: true,
    })
    const { address: from } = await serviceAccount.getAccount(paying)
    const feeInfos = [await chooseFee({ backgroundApi, account: paying, from, unsignedTx })]
    const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
      ...paying,
      unsignedTxs: [{ ...unsignedTx, uuid: sourceInfo.paymentId ?? unsignedTx.uuid }],
      feeInfos,
    })
    const [sent] = await serviceSend.batchSignAndSendTransaction({
      ...paying,
      unsignedTxs,
      feeInfos,
      signOnly: params.signOnly === true,
      sourceInfo,
    })
    return sent?.signedTx
  }

  const doWhatIsAsked = async (page: OpenPage): Promise<unknown> => {
    const { name, params, sourceInfo } = page
    switch (name) {
      case EDAppConnectionModal.ConnectionModal:
        return connect(sourceInfo.origin)
      case EDAppConnectionModal.WalletConnectSessionProposalModal: {
        const { proposal } = params as SessionProposalQuery
        const accountsInfo = [connection]
        const supportedNamespaces = await serviceWalletConnect.buildWalletConnectNamespace({
          proposal,
          accountsInfo,
        })
        return { accountsInfo, supportedNamespaces } satisfies SessionApproval
      }
      case EDAppConnectionModal.AddCustomNetworkModal:
        return serviceCustomRpc.upsertCustomNetwork(params as CustomNetworkInput)
      case EModalSignatureConfirmRoutes.MessageConfirmFromDApp:
        return serviceSend.signMessage({ ...(params as typeof account), sourceInfo })
      case EModalSignatureConfirmRoutes.TxConfirmFromDApp:
        return send(page)
      default:
        return undefined
    }
  }

  const approve = async (page: OpenPage) => {
    const data = await doWhatIsAsked(page)
    servicePromise.resolveCallback({ id: page.sourceInfo.id, data })
  }
  /** As every way to close a page but "confirm" does. */
  const close = ({ sourceInfo: { id } }: OpenPage) => servicePromise.rejectCallback({ id })

  /** A site, whose script asks and hears each injected provider by its scope. */
  const openSite = (origin: string) => {
    const leaving = new AbortController()
    const page = new JsBridgeSimple()
    const wallet = new JsBridgeSimple({
      receiveHandler: async ({ scope = '', data }) => {
        const request = { scope, origin, data, signal: leaving.signal }
        return (await backgroundApi.handleProviderMethods(request)).result
      },
    })
    page.setRemote(wallet)
    wallet.setRemote(page)
    const closePage = backgroundApi.sitePages.add({ origin, send: (event) => wallet.requestSync(event) })
    const leave = (reason: Error) => {
      closePage()
      leaving.abort(reason)
    }
    // Later events would find another test's window.
    onTestFinished(() => leave(new Error('The test is over')))
    /** As the script in a page does it. */
    const openScope = <Event>(scope: `${IInjectedProviderNames}`) => ({
      ask: (data: { method: string; params?: unknown }) => page.request({ scope, data }),
      onEvent: (listener: (event: Event) => void) =>
        page.on('message', (event) => {
          if (event.scope === scope) listener(event.data as Event)
        }),
    })
    return { openScope, leave }
  }

  return { user, opened, navigation, connection, approve, close, connect, openSite }
}

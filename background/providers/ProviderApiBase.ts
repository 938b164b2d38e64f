import type { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { ProviderEventMessage } from '@bridge/messages'
import { web3Errors } from '@bridge/web3Errors'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappRequest } from '@shared/types/dappRequest'
import type { BackgroundApi } from '../api/BackgroundApi'
import type { ConnectedAccount } from '../services/dapp/connections/getConnectedAccounts'
import { SiteLimit } from '../services/dapp/requests/SiteLimit'
import { SiteTurns } from './SiteTurns'

/** `targetOrigin` may be `KELVRA_REQUEST_TO_ALL_CS`. */
export type NotificationTarget = {
  send: (message: ProviderEventMessage, targetOrigin?: string) => void
  targetOrigin: string
}

/** Answers what sites ask of one injected provider. Each method that they may call by name is marked `@dappMethod()`. */
export abstract class ProviderApiBase {
  abstract readonly providerName: IInjectedProviderNames
  readonly backgroundApi: BackgroundApi

  private readonly connecting = new SiteTurns(1)
  private readonly connectLimit = new SiteLimit()

  constructor({ backgroundApi }: { backgroundApi: BackgroundApi }) {
    this.backgroundApi = backgroundApi
  }

  /** Throws when the site may not ask this at all. */
  admit(_request: DappRequest): void {}

  abstract notifyDappAccountsChanged(target: NotificationTarget): void
  abstract notifyDappChainChanged(target: NotificationTarget): void

  /** Gets every request whose method isn't one of the handler's own. */
  rpcCall(request: DappRequest): unknown {
    defaultLogger.discovery.dapp.dappRequestNotSupport({ request })
    throw web3Errors.rpc.methodNotSupported(`The method ${request.data.method} is not supported`)
  }

  /** For what a site is told unasked. */
  protected ofPage(origin: string, method: string): DappRequest {
    return { origin, scope: this.providerName, data: { method } }
  }

  /** Never empty: a site that isn't connected is refused. */
  async getAccountsInfo(request: DappRequest) {
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    if (!accounts?.length) throw web3Errors.provider.unauthorized()
    return accounts
  }

  /** The first of them, with which most sites work. */
  protected async getSiteAccount(request: DappRequest) {
    const [{ account, accountInfo }] = await this.getAccountsInfo(request)
    const { accountId, networkId = '' } = accountInfo
    return { account, accountId, networkId }
  }

  /** Before a site is connected, that of `startNetworkId`. */
  protected async findChainId(
    { origin, scope, isWalletConnectRequest }: DappRequest,
    startNetworkId: string,
  ): Promise<string> {
    const query = { origin, scope, isWalletConnectRequest }
    const [account] = (await this.backgroundApi.serviceDApp.getConnectedAccountsInfo(query)) ?? []
    return networkHelpers.getNetworkChainId({ networkId: account?.networkId || startNetworkId })
  }

  /** Asks the user for an account if the site has none. What comes while the user chooses gets that one, too. */
  async connectOnce(request: DappRequest): Promise<ConnectedAccount[]> {
    const { origin } = request
    const find = async () =>
      (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    const connected = await find()
    if (connected.length > 0) return connected
    const connectNow = async () => {
      const accounts = await find()
      if (accounts.length > 0) return accounts
      request.signal?.throwIfAborted()
      await this.askToConnect(request)
      return find()
    }
    return this.connectLimit.run(origin, () => this.connecting.run(origin, connectNow))
  }

  /** Asks the user for an account, whatever the site has. */
  protected async askToConnect(request: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.openConnectionModal({ request })
  }
}

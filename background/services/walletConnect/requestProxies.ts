import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { DappRequest } from '@shared/types/dappRequest'
import type { SignClientTypes } from '@walletconnect/types'
import type { WalletConnectWalletSide } from './WalletConnectWalletSide'

export type SessionRequest = Pick<
  SignClientTypes.EventArguments['session_request'],
  'id' | 'topic' | 'params'
> &
  Partial<Pick<SignClientTypes.EventArguments['session_request'], 'verifyContext'>>

/** What the site's request came with. */
type SessionRequestContext = {
  sessionRequest: SessionRequest
  /** The one that the request is for. */
  networkId: string
  /** Aborts when the site waits no more. */
  signal?: AbortSignal
}

/** Brings the requests of a session to the provider that answers a site in the browser, too. */
abstract class WalletConnectRequestProxy {
  abstract readonly providerName: IInjectedProviderNames

  constructor(private readonly options: { client: WalletConnectWalletSide }) {}

  async request(
    { sessionRequest, networkId, signal }: SessionRequestContext,
    data: DappRequest['data'],
  ): Promise<unknown> {
    const { client } = this.options
    const { result } = await client.backgroundApi.handleProviderMethods({
      scope: this.providerName,
      origin: client.getDAppOrigin({ sessionRequest }),
      data,
      isWalletConnectRequest: true,
      networkId,
      peerCheck: client.checkPeer(sessionRequest),
      paymentId: `${sessionRequest.topic} ${sessionRequest.id}`,
      signal,
    })
    return result
  }
}

export type { WalletConnectRequestProxy }

export class WalletConnectRequestProxyEth extends WalletConnectRequestProxy {
  readonly providerName = IInjectedProviderNames.ethereum
}

export class WalletConnectRequestProxyAlgo extends WalletConnectRequestProxy {
  readonly providerName = IInjectedProviderNames.algo
}

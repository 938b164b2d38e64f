/*
 * Answers what sites ask of the wallet for Cosmos chains: descriptions of chains, connecting,
 * signing transactions and texts, and broadcasting. Nearly every request names its chain, which is
 * looked up among the wallet's networks and combined with the site's connected account to get that
 * account's address and key there. Signing a transaction only returns it, and the site hands the
 * finished bytes back through sendTx. Connecting and text signing run in turns by origin, and a
 * failed connection is remembered for a short time so that further requests don't open more pages.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import type {
  CosmosDirectDocument,
  CosmosEvent,
  CosmosSignature,
  CosmosSiteKey,
} from '@bridge/cosmosMessages'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { readCosmosAddress } from '@chains/cosmos/addresses/cosmosAddress'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { getTimeDurationMs, setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { IMPL_COSMOS } from '@shared/networks/chainImpls'
import { COINTYPE_COSMOS } from '@shared/networks/coinTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappRequest } from '@shared/types/dappRequest'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { readOrRefuse } from '../readOrRefuse'
import { sendForSite } from '../sendForSite'
import { SiteTurns } from '../SiteTurns'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers

/** Many sites enable one chain after another, and would ask for each anew what the user has just refused. */
const refusalMs = getTimeDurationMs({ seconds: 5 })

const readText = (value: unknown) => (typeof value === 'string' ? value : '')

/**
 * The bech32 address differs from chain to chain, while address holds the id read from it, or an
 * empty text when it can't be read.
 */
const describeKey = ({ name, pub = '', address: bech32Address }: NetworkAccount): CosmosSiteKey => {
  const address = readCosmosAddress(bech32Address)?.id ?? ''
  return { name, algo: 'secp256k1', pubKey: pub, address, bech32Address }
}

const describeChain = ({ name: chainName, chainId }: ServerNetwork) => ({
  chainId,
  chainName,
  bip44: { coinType: Number(COINTYPE_COSMOS) },
  currencies: [],
  feeCurrencies: [],
})

/** What sites ask of a Cosmos wallet. They name the chain each time: one key serves them all. */
export class ProviderApiCosmos extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.cosmos

  private readonly connectTurns = new SiteTurns(1)
  /**
   * Kept apart from connectTurns, so a text waiting for its signature doesn't take the turn of a
   * connection.
   */
  private readonly messageTurns = new SiteTurns(1)
  /**
   * Holds an origin from a failed connection until refusalMs has passed. It lives in memory only.
   */
  private readonly refusedSites = new Set<string>()

  // Chains

  private async getNetworks(): Promise<ServerNetwork[]> {
    return (await this.backgroundApi.serviceNetwork.getNetworksByImpls({ impls: [IMPL_COSMOS] })).networks
  }

  /**
   * The site's value may be of any type: whatever is not strictly equal to a known chainId gives
   * undefined, which the callers turn into an error.
   */
  private async findNetwork(wanted: unknown): Promise<ServerNetwork | undefined> {
    return (await this.getNetworks()).find(({ chainId }) => chainId === wanted)
  }

  @dappMethod()
  async getChainInfosWithoutEndpoints() {
    return (await this.getNetworks()).map(describeChain)
  }

  @dappMethod()
  async getChainInfoWithoutEndpoints(_request: DappRequest, chainId: unknown) {
    const network = await this.findNetwork(chainId)
    if (!network) throw new KelvraLocalError(`Kelvra does not support ${String(chainId)}`)
    return describeChain(network)
  }

  // Accounts

  /** False when the site gets no account. */
  @dappMethod()
  async enable(request: DappRequest, chainIds: unknown): Promise<boolean> {
    if (!request.origin) return false
    // Of a list, only the first chain is looked up: ['cosmoshub-4', 'osmosis-1'] is checked as
    // cosmoshub-4. An empty list gives undefined and ends in the error below. Later chains are
    // looked up when a request such as getKey names them.
    const chainId: unknown = Array.isArray(chainIds) ? chainIds[0] : chainIds
    if (!(await this.findNetwork(chainId))) {
      throw new KelvraLocalError(`Kelvra does not support ${String(chainId)}.`)
    }
    // An unsupported chain throws above, but a connection that fails for whatever reason becomes
    // false here, so the caller has to look at the result.
    return this.connect(request).then(
      () => true,
      () => false,
    )
  }

  @dappMethod()
  async getKey(request: DappRequest, chainId: unknown): Promise<CosmosSiteKey> {
    if (!(await this.findNetwork(chainId))) throw new KelvraLocalError('Invalid chainId')
    await this.connect(request)
    // Looked up after connecting, because findAccount needs the site's connected account.
    return describeKey((await this.findAccount(request, chainId)).account)
  }

  @dappMethod()
  async disconnect({ origin }: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  }

  private connect(request: DappRequest): Promise<void> {
    const { origin } = request
    // Chains enabled at the same moment come here under one origin. When the first is refused, the
    // next finds the origin in refusedSites and opens no second page.
    return this.connectTurns.run(origin, async () => {
      if (!this.refusedSites.has(origin)) {
        try {
          await this.connectOnce(request)
        } catch (error) {
          // Any error from connectOnce counts, not just a refusal by the user. The entry has to be
          // set before the error leaves this turn, or the next request in line would ask again.
          this.refusedSites.add(origin)
          void setTimeoutPromised(() => this.refusedSites.delete(origin), refusalMs)
          throw error
        }
      }
      // Runs even when asking was skipped. Without it, a site refused a moment ago would seem to
      // be connected, since nothing else here would throw.
      await this.getAccountsInfo(request)
    })
  }

  /** The connected account as it is on the chain that the site names. */
  private async findAccount(request: DappRequest, chainId: unknown, signer?: unknown) {
    const network = await this.findNetwork(chainId)
    if (!network) throw new KelvraLocalError('Invalid chainId')
    const [{ accountInfo }] = await this.getAccountsInfo(request)
    // The account comes from the connection but the network from the request. A site connected on
    // cosmoshub-4 that names osmosis-1 thus gets the same account with its osmo1 address.
    const ids = { accountId: accountInfo.accountId, networkId: network.id }
    const account = await this.backgroundApi.serviceAccount.getAccount(ids)
    // Compared with the address on the named chain, and before any page opens. A site that still
    // uses the account from before a change is turned away here. Requests without a signer, such
    // as getKey and sendTx, skip the check.
    if (signer != null && signer !== account.address) throw web3Errors.provider.unauthorized()
    return { account, ...ids }
  }

  // Transactions, which the site sends itself

  @dappMethod()
  async signAmino(request: DappRequest, asked: unknown) {
    logRequest(request)
    const { signer, signDoc } = readFields(asked)
    const document = readFields(signDoc)
    // The chain is taken from the document itself, so the account always belongs to the chain that
    // is being signed for.
    const { fee, signature } = await this.sign({ request, chainId: document.chain_id, signer, document })
    // The signature covers the fee the user confirmed, so the site has to use this document and
    // not its own. Only amount and gas are replaced: a fee of 1 uatom for 250000 gas with a payer
    // and a granter can come back as 6275 uatom with both still there.
    return { signed: { ...document, fee: { ...readFields(document.fee), ...fee } }, signature }
  }

  @dappMethod()
  async signDirect(
    request: DappRequest,
    asked: unknown,
  ): Promise<{ signed: CosmosDirectDocument; signature: CosmosSignature }> {
    logRequest(request)
    const { signer, signDoc } = readFields(asked)
    const given = readFields(signDoc)
    const chainId = readText(given.chainId)
    // Missing, zero and unreadable numbers all count as not given and are fetched, while 4711 or
    // '4711' is kept as '4711'. The number is part of what gets signed.
    const accountNumber = Number(given.accountNumber)
      ? String(given.accountNumber)
      : await this.fetchAccountNumber(request, chainId)
    const document = {
      bodyBytes: readText(given.bodyBytes),
      authInfoBytes: readText(given.authInfoBytes),
      chainId,
      accountNumber,
    }
    // These bytes replace the site's own, because authInfoBytes contains the fee and the user may
    // have changed it. A transaction put together from the bytes first sent would not match the
    // signature.
    const { bodyBytes, authInfoBytes, signature } = await this.sign({ request, chainId, signer, document })
    return { signed: { bodyBytes, authInfoBytes, chainId, accountNumber }, signature }
  }

  private async fetchAccountNumber(request: DappRequest, chainId: string): Promise<string> {
    const { accountId, networkId } = await this.findAccount(request, chainId)
    const { serviceAccountProfile } = this.backgroundApi
    // An account for which no number is found is signed for with '0'.
    const { accountNumber = 0 } = await serviceAccountProfile.fetchAccountDetails({
      accountId,
      networkId,
      withNonce: true,
    })
    return String(accountNumber)
  }

  /** The user may choose another fee. */
  private async sign({
    request,
    chainId,
    signer,
    document,
  }: {
    request: DappRequest
    chainId: unknown
    signer: unknown
    document: object
  }) {
    // Comes first so that a wrong chain or signer fails before the user sees a page.
    const { account, accountId, networkId } = await this.findAccount(request, chainId, signer)
    const { readSiteTransaction } = await import('./readSiteTransaction')
    const { rawTx } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx: readSiteTransaction(document),
      accountId,
      networkId,
      signOnly: true,
    })
    // The raw transaction is taken apart again, since it alone tells which bytes and which fee
    // were signed.
    const { readSignedTx } = await import('./readSignedTx')
    return readSignedTx({ rawTx, publicKey: account.pub ?? '' })
  }

  /** Gives the transaction's id. */
  @dappMethod()
  async sendTx(request: DappRequest, asked: unknown): Promise<string> {
    logRequest(request)
    const { chainId, tx } = readFields(asked)
    const { account, ...ids } = await this.findAccount(request, chainId)
    // The site sends hex. Decoding it once gives both the base64 for broadcasting and the bytes
    // for the id, so the two can't drift apart.
    const bytes = readOrRefuse(() => hexToBytes(readText(tx)))
    const signedTx = { rawTx: bytesToText(bytes, 'base64'), txid: '', encodedTx: undefined }
    const payment = { ...ids, accountAddress: account.address, signedTx }
    return sendForSite({
      ...ids,
      // The id is the SHA-256 of the transaction's bytes in capital hex, so it can be worked out
      // without an answer from the node.
      readTxid: () => bytesToHex(sha256(bytes)).toUpperCase(),
      send: () => this.backgroundApi.serviceSend.broadcastTransaction(payment),
    })
  }

  // Texts

  @dappMethod()
  signArbitrary(request: DappRequest, asked: unknown): Promise<CosmosSignature> {
    logRequest(request)
    return this.signText(request, asked)
  }

  /** The same text always has the same signature. So the user signs it again. */
  @dappMethod()
  async verifyArbitrary(request: DappRequest, asked: unknown): Promise<boolean> {
    logRequest(request)
    const given = readFields(readFields(asked).signature)
    // This opens the signing page again and uses the connected account. A signer other than that
    // account is therefore an error and not false.
    const { signature, pub_key } = await this.signText(request, asked)
    return signature === given.signature && pub_key.value === readFields(given.pub_key).value
  }

  private signText(request: DappRequest, asked: unknown): Promise<CosmosSignature> {
    const { chainId, signer, data } = readFields(asked)
    if (typeof data !== 'string') throw web3Errors.rpc.invalidParams('The message has to be text')
    // Switching the network and signing share one turn, so another text from the same site can't
    // switch the network in between.
    return this.messageTurns.run(request.origin, async () => {
      const { account, accountId, networkId } = await this.findAccount(request, chainId, signer)
      await this.switchTo(request, networkId)
      // The signer's address is signed along with the text, which ties the signature to this
      // account on this chain.
      const message = JSON.stringify({ data, signer: account.address })
      const rawTx = await this.backgroundApi.serviceDApp.openSignMessageModal({
        request,
        unsignedMessage: { type: EMessageTypesCommon.SIMPLE_SIGN, message },
        accountId,
        networkId,
      })
      const { readSignedTx } = await import('./readSignedTx')
      return readSignedTx({ rawTx, publicKey: account.pub ?? '' }).signature
    })
  }

  private async switchTo(request: DappRequest, newNetworkId: string): Promise<void> {
    const accounts = await this.getAccountsInfo(request)
    // A connection that is already on the wanted network is left alone.
    if (accounts.some(({ accountInfo }) => accountInfo.networkId === newNetworkId)) return
    const { origin, scope, checkIsSeen } = request
    const oldNetworkId = accounts[0].accountInfo.networkId
    const change = { origin, scope, newNetworkId, oldNetworkId, checkIsSeen }
    await this.backgroundApi.serviceDApp.switchConnectedNetwork(change)
  }

  // What pages are told

  private async findConnected(origin: string) {
    const query = { origin, scope: this.providerName }
    // A site without a connection gives undefined, whether the service answers with nothing or
    // with an empty list.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(query)) ?? []
    return connected
  }

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // The account is looked up for the origin that is being told, so a site hears of its own
    // connected account and not of one chosen elsewhere.
    send(async ({ origin }): Promise<CosmosEvent> => {
      const connected = await this.findConnected(origin)
      // After a disconnection params is undefined, and the event carries no key.
      return { method: 'wallet_events_accountChanged', params: connected && describeKey(connected.account) }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<CosmosEvent> => {
      const networkId = (await this.findConnected(origin))?.accountInfo.networkId
      return {
        method: 'wallet_events_networkChange',
        params: networkId && networkHelpers.getNetworkChainId({ networkId }),
      }
    }, targetOrigin)
  }
}

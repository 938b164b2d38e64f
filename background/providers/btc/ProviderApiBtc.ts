/*
 * Answers the requests of Bitcoin sites and tells pages when their accounts or network change.
 * Most methods first look up the site's connected account and then hand the work to a background
 * service or to the vault of that account. Input from the site is of unknown type, so it goes
 * through readFields and a check before use. Payments and signatures pass through a modal, while
 * transactions that are already signed go straight to broadcast. Libraries for Bitcoin are
 * imported inside the methods that need them, so they load with the first such call.
 */
import type { BtcEvent } from '@bridge/btcMessages'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { BtcDappUniSetChainType } from '@shared/constants/btcDappNetworks'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { BTCFreshAddressCanNotConnectDappError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DappRequest } from '@shared/types/dappRequest'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { sendForSite } from '../sendForSite'
import { createRefusalNotice } from './createRefusalNotice'
import { pickUtxos } from './pickUtxos'

const { getBtcDappNetworkName, getBtcDappUniSetChainName } = networkHelpers
/**
 * What a site can switch to, besides the network it is connected with.
 */
const networks = [presetNetworksMap.btc, presetNetworksMap.tbtc, presetNetworksMap.sbtc]
/**
 * Typed as unknown so that includes takes a text that may not be one of the types.
 */
const messageTypes: readonly unknown[] = Object.values(EMessageTypesBtc)

/**
 * Only makes the error. The caller has to throw it.
 */
const fail = (code: number, message: string) => web3Errors.provider.custom({ code, message })

/**
 * An empty text counts as missing.
 */
function readText(value: unknown, name: string): string {
  if (typeof value === 'string' && value) return value
  throw web3Errors.rpc.invalidParams(`${name} is missing`)
}

/**
 * Gives decimal text, so no digits are lost on the way to later sums. Zero passes, while negative
 * numbers, infinity and what isn't a number are refused with the given message.
 */
function readNumber(value: unknown, problem: string): string {
  const number = toDecimal(typeof value === 'number' ? value : String(value))
  if (number.isFinite() && !number.lt(0)) return number.toFixed()
  throw web3Errors.rpc.invalidParams(problem)
}

/** What sites ask of a Bitcoin wallet. They work with the first address of one account. */
export class ProviderApiBtc extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.btc

  private readonly tellRefusal = createRefusalNotice()

  // Accounts

  @dappMethod()
  async requestAccounts(request: DappRequest): Promise<string[]> {
    logRequest(request)
    // Checked before connecting, so that a refused site isn't left with a connection. The accounts
    // are read last, when the connection exists.
    await this.checkHasOneAddress()
    await this.connectOnce(request)
    return this.getAccounts(request)
  }

  @dappMethod()
  async getAccounts(request: DappRequest): Promise<string[]> {
    // Doesn't ask the user: a site that isn't connected gets an empty list.
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    return (accounts ?? []).map(({ account }) => account.address)
  }

  /** Without it, a site can't write what some kinds of addresses need in a PSBT. */
  @dappMethod()
  async getPublicKey(request: DappRequest): Promise<string> {
    return (await this.findAccount(request)).account.pub ?? ''
  }

  @dappMethod()
  async getBalance(request: DappRequest) {
    const { accountId, networkId } = await this.findAccount(request)
    const { balance } = await this.backgroundApi.serviceAccountProfile.fetchAccountDetails({
      accountId,
      networkId,
    })
    // The profile gives one balance. It serves as confirmed and as total, with nothing shown as
    // unconfirmed.
    return { confirmed: balance, unconfirmed: 0, total: balance }
  }

  /** Where the address changes after each payment, a site would lose sight of the account. */
  private async checkHasOneAddress(): Promise<void> {
    if (!(await this.backgroundApi.serviceSetting.getEnableBTCFreshAddress())) return
    this.tellRefusal()
    throw new BTCFreshAddressCanNotConnectDappError()
  }

  /**
   * Takes the first account of the site and makes sure that both ids are there, so callers can use
   * them without a check.
   */
  private async findAccount(request: DappRequest) {
    const [{ account, accountInfo }] = await this.getAccountsInfo(request)
    const { accountId, networkId } = accountInfo
    if (!accountId || !networkId) throw fail(4002, 'Can not get account')
    return { account, accountId, networkId }
  }

  // Networks

  /** Empty for a site that isn't connected. */
  @dappMethod()
  async getNetwork(request: DappRequest): Promise<string> {
    const network = await this.findNetwork(request)
    return (network && getBtcDappNetworkName(network)) ?? ''
  }

  @dappMethod()
  async getChain(request: DappRequest): Promise<BtcDappUniSetChainType | string | undefined> {
    const main = await this.backgroundApi.serviceNetwork.getNetwork({ networkId: presetNetworksMap.btc.id })
    const network = await this.findNetwork(request)
    // A connected site gets the description of its chain, another one just the name of the main
    // network.
    return network ? getBtcDappUniSetChainName(network) : getBtcDappNetworkName(main)
  }

  private async findNetwork({ origin, scope, isWalletConnectRequest }: DappRequest) {
    const site = { origin, scope, isWalletConnectRequest }
    // A failed lookup counts as not connected, so reading the network doesn't throw for such a
    // site.
    const [network] = await this.backgroundApi.serviceDApp.getConnectedNetworks(site).catch(() => [])
    return network
  }

  /** Nothing happens for a site that isn't connected. */
  @dappMethod()
  async switchNetwork(request: DappRequest, parameters: unknown): Promise<string | undefined> {
    const { network: wanted } = readFields(parameters)
    const isSwitched = await this.switchTo({ request, wanted, getName: getBtcDappNetworkName })
    return isSwitched ? this.getNetwork(request) : undefined
  }

  @dappMethod()
  async switchChain(request: DappRequest, parameters: unknown): Promise<BtcDappUniSetChainType | undefined> {
    const { chain: wanted } = readFields(parameters)
    // Sites name a chain by the enum of its description, so that is what gets compared. The answer
    // is the whole description.
    const getName = (network: { id: string }) => getBtcDappUniSetChainName(network)?.enum
    const network = await this.switchTo({ request, wanted, getName })
    return network && getBtcDappUniSetChainName(network)
  }

  /**
   * Shared by switchNetwork and switchChain, which differ in how they name networks: getName gives
   * the name with which the wanted one is compared. Undefined means that the site has no
   * connection to switch.
   */
  private async switchTo({
    request,
    wanted,
    getName,
  }: {
    request: DappRequest
    wanted: unknown
    getName: (network: { id: string }) => string | undefined
  }): Promise<{ id: string } | undefined> {
    logRequest(request)
    const { origin, scope, isWalletConnectRequest, checkIsSeen } = request
    const { serviceDApp } = this.backgroundApi
    const [connected] = (await serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    const oldNetworkId = connected?.accountInfo.networkId
    if (!oldNetworkId) return undefined
    // The current network stands first, so a site can ask for the one it already has, even if it
    // isn't among the three presets.
    const network = [{ id: oldNetworkId }, ...networks].find((candidate) => getName(candidate) === wanted)
    if (!network) throw fail(4000, `Unrecognized network ${String(wanted)}.`)
    try {
      const site = { origin, scope, isWalletConnectRequest, checkIsSeen }
      await serviceDApp.switchConnectedNetwork({ ...site, oldNetworkId, newNetworkId: network.id })
    } catch (error) {
      // The site gets the reason of the service under the code 4000. The general text stands in
      // where there is no message or an empty one.
      throw fail(4000, (error instanceof Error && error.message) || 'Switch network failed')
    }
    // Each network has addresses of its own.
    const target = { send: this.backgroundApi.sendForProvider(this.providerName), targetOrigin: origin }
    // Only after the switch, since both notices read the accounts and the network anew when they
    // are sent.
    this.notifyDappAccountsChanged(target)
    this.notifyDappChainChanged(target)
    return network
  }

  // Payments

  /** Gives the transaction's id. */
  @dappMethod()
  async sendBitcoin(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    const { toAddress, satoshis, feeRate, memo, memos } = readFields(parameters)
    const { account, accountId, networkId } = await this.findAccount(request)
    // Without it, whoever is paid may not know for what.
    if (memo || (Array.isArray(memos) ? memos.length > 0 : memos)) {
      // An empty text or an empty list counts as no memo. A list such as ['a'] ends here, before
      // anything is built.
      throw web3Errors.rpc.invalidParams('sendBitcoin can’t send a memo')
    }
    const units = readNumber(satoshis, 'Invalid satoshis')
    const to = readText(toAddress, 'toAddress')
    // Stays undefined if the site names no rate. A rate of 0 becomes the text "0", which is truthy
    // and so isn't dropped further down.
    const suggestedFeeRate = feeRate == null ? undefined : readNumber(feeRate, 'Invalid feeRate')
    const vault = await vaultFactory.getVault({ accountId, networkId })
    const { decimals, feeMeta } = await this.backgroundApi.serviceNetwork.getNetwork({ networkId })
    // From the smallest unit to whole coins: with 8 decimals, 150000 becomes "0.0015".
    const amount = toDecimal(units).shiftedBy(-decimals).toFixed()
    const transfersInfo = [{ from: account.address, to, amount }]
    // The same step for the rate, but by the decimals of the fee: with 8 of them, 12 becomes
    // "0.00000012".
    const specifiedFeeRate =
      suggestedFeeRate && toDecimal(suggestedFeeRate).shiftedBy(-feeMeta.decimals).toFixed()
    const encodedTx = await vault.buildEncodedTx({ transfersInfo, specifiedFeeRate })
    // The modal gets the rate as the site wrote it, next to the transaction that was built with
    // the converted one.
    const { txid } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx: { ...readFields(encodedTx), suggestedFeeRate },
      accountId,
      networkId,
      transfersInfo,
    })
    return txid
  }

  @dappMethod()
  async pushTx(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    // A site without a connected account can't broadcast, although the transaction is signed
    // already.
    const account = await this.findAccount(request)
    return this.broadcast(account, readText(readFields(parameters).rawTx, 'rawTx'))
  }

  @dappMethod()
  async pushPsbt(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    const account = await this.findAccount(request)
    const { extractTransaction } = await import('@chains/btc/transactions/extractTransaction')
    // Takes the raw transaction out of the PSBT, so that from here on it goes the same way as in
    // pushTx.
    return this.broadcast(account, extractTransaction(readText(readFields(parameters).psbtHex, 'psbtHex')))
  }

  private async broadcast(
    { account, accountId, networkId }: Awaited<ReturnType<ProviderApiBtc['findAccount']>>,
    rawTx: string,
  ): Promise<string> {
    const ids = { accountId, networkId }
    const vault = await vaultFactory.getVault(ids)
    // The wallet hasn't built this transaction, so there is no encodedTx to give along.
    const signedTx = { txid: '', rawTx, encodedTx: null }
    // Gets functions instead of results: the id is worked out and the transaction sent when
    // sendForSite calls them.
    return sendForSite({
      ...ids,
      // The id comes from the transaction itself, so it can be known without an answer from the
      // network.
      readTxid: async () => (await import('@chains/btc/blockbook/ClientBtc')).getTxid(rawTx),
      send: async () => {
        const payment = { ...ids, accountAddress: account.address, signedTx }
        return (await vault.broadcastTransaction(payment)).txid
      },
    })
  }

  // Signatures

  /** In base64. */
  @dappMethod()
  async signMessage(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    await this.checkHasOneAddress()
    const { message, type } = readFields(parameters)
    const { accountId, networkId } = await this.getSiteAccount(request)
    // Has to be one of the values of EMessageTypesBtc. The test for text also narrows the type for
    // the call below.
    if (typeof type !== 'string' || !messageTypes.includes(type)) {
      throw web3Errors.rpc.invalidParams('Invalid type')
    }
    // Unlike with readText, an empty message is allowed.
    if (typeof message !== 'string') throw web3Errors.rpc.invalidParams('The message has to be text')
    const signature = await this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: {
        type,
        message,
        sigOptions: { noScriptType: true },
        payload: { isFromDApp: true },
      },
      accountId,
      networkId,
    })
    // The modal gives hex, and sites expect base64: "0102ff" becomes "AQL/".
    return bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signature), 'base64')
  }

  @dappMethod()
  async signPsbt(request: DappRequest, parameters: unknown): Promise<string> {
    const { psbtHex, options } = readFields(parameters)
    const sign = await this.prepareSigning(request)
    return sign(psbtHex, options)
  }

  /** One after another. The options are those of all, or a list with those of each. */
  @dappMethod()
  async signPsbts(request: DappRequest, parameters: unknown): Promise<string[]> {
    const { psbtHexs, options } = readFields(parameters)
    const sign = await this.prepareSigning(request)
    const [{ accountInfo }] = await this.getAccountsInfo(request)
    // Refused before the first signature, so a hardware account doesn't end up with part of the
    // list signed.
    if (accountHelpers.isHwAccount(accountInfo)) {
      throw fail(4003, 'Partially signed bitcoin transactions is not supported on hardware.')
    }
    if (!Array.isArray(psbtHexs)) throw web3Errors.rpc.invalidParams('psbtHexs is missing')
    const signed: string[] = []
    // The next PSBT waits until the one before is signed. If one fails, the whole call fails and
    // the site gets none of the earlier ones.
    for (const [index, psbtHex] of psbtHexs.entries()) {
      // With a list, the second PSBT gets options[1]. Where the list is shorter, the rest get
      // undefined. A single object goes to each of them.
      signed.push(await sign(psbtHex, Array.isArray(options) ? options[index] : options))
    }
    return signed
  }

  /**
   * Does what is needed once for each request and gives back a function that signs one PSBT. A
   * batch is thus logged and checked once, and its PSBTs are signed with the same account.
   */
  private async prepareSigning(request: DappRequest) {
    logRequest(request)
    await this.checkHasOneAddress()
    const account = await this.findAccount(request)
    const { backgroundApi } = this
    const { signSitePsbt } = await import('./signSitePsbt')
    return (psbtHex: unknown, options: unknown) =>
      signSitePsbt({ ...account, backgroundApi, request, psbtHex: readText(psbtHex, 'psbtHex'), options })
  }

  // Reads

  /** In satoshis for a virtual byte. */
  @dappMethod()
  async getNetworkFees(request: DappRequest) {
    const { accountId, networkId } = await this.findAccount(request)
    const { serviceAccount, serviceGas } = this.backgroundApi
    const account = { accountId, networkId }
    const accountAddress = await serviceAccount.getAccountAddressForApi(account)
    // There is no transaction yet, so the estimate is asked for with an empty one.
    const { encodedTx } = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: {} })
    const { feeUTXO = [] } = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress })
    // The rates get their names by position, so another number of them can't be assigned.
    if (feeUTXO.length !== 3) throw fail(4001, 'Failed to get network fees')
    // Rates of 20, 12 and 5 give 20 as fastestFee, 12 as halfHourFee and 5 as hourFee. The two
    // other fees have no estimate of their own and repeat the 5.
    const [fastestFee, halfHourFee, hourFee] = feeUTXO.map(({ feeRate }) => Number(feeRate))
    return { fastestFee, halfHourFee, hourFee, economyFee: hourFee, minimumFee: hourFee }
  }

  @dappMethod()
  async getUtxos(request: DappRequest, parameters: unknown) {
    const { address, amount } = readFields(parameters)
    const { accountId, networkId } = await this.findAccount(request)
    const { serviceAccountProfile } = this.backgroundApi
    const { utxoList = [] } = await serviceAccountProfile.fetchAccountDetails({
      accountId,
      networkId,
      withUTXOList: true,
    })
    // An account without outputs is an error, while outputs of which none gets picked give an
    // empty list below.
    if (utxoList.length === 0) throw fail(4001, 'Failed to get UTXO list')
    const wanted = Number(readNumber(amount, 'Invalid amount'))
    const picked = pickUtxos({ utxos: utxoList, address, amount: wanted })
    if (picked.length === 0) return []
    const { describeScript } = await import('@chains/btc/addresses/describeScript')
    // Worked out once from the address the site asked for and given along with each picked output.
    const scriptPubKey = describeScript({ address: String(address), networkId })
    return picked.map(({ txid, vout, value }) => ({ txid, vout, value: Number(value), scriptPubKey }))
  }

  @dappMethod()
  async getBlockHeight(request: DappRequest): Promise<number | undefined> {
    // The height doesn't depend on the account, but the lookup gives the network and stops sites
    // that have none connected.
    const { networkId } = await this.findAccount(request)
    return this.fetchBlockHeight({ networkId, origin: request.origin })
  }

  /**
   * Made once for each provider, as a field, so that calls share what is remembered. With a maxAge
   * of 30 seconds a height can lag behind by that much.
   */
  private readonly fetchBlockHeight = memoize(
    async ({ networkId, origin }: { networkId: string; origin: string }): Promise<number | undefined> => {
      const [answer] = await this.backgroundApi.serviceDApp.proxyRPCCall({
        networkId,
        request: { method: 'get', url: '/api/v2' },
        skipParseResponse: true,
        origin,
      })
      // The answer isn't parsed by the service, so the content may be under data or under result.
      const { data, result } = readFields(answer)
      const { bestHeight } = readFields(readFields(data ?? result).blockbook)
      // Without this check a missing height would become NaN, or 0 for null.
      return bestHeight == null ? undefined : Number(bestHeight)
    },
    { maxAge: getTimeDurationMs({ seconds: 30 }) },
  )

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // The accounts are read for the origin of the page that is being told, so a page gets its own
    // and, if it isn't connected, an empty list.
    send(async ({ origin }): Promise<BtcEvent> => {
      const accounts = await this.getAccounts(this.ofPage(origin, 'getAccounts'))
      return { method: 'wallet_events_accountChanged', params: { accounts } }
    }, targetOrigin)
  }

  /**
   * Works like the notice for accounts. A page that isn't connected gets an empty name.
   */
  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<BtcEvent> => {
      const params = await this.getNetwork(this.ofPage(origin, 'getNetwork'))
      return { method: 'wallet_events_networkChanged', params }
    }, targetOrigin)
  }
}

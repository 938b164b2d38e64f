/*
 * Answers NEO N3 sites. Methods marked with dappMethod take the request and what the site asked,
 * which is unknown until its fields are read. Questions to the network go through askNode,
 * balances through a vault. For a transaction, findAccount gives the connected account, a vault or
 * the site gives the unsigned transaction, and confirm checks it against the account before the
 * user sees it. Messages have a modal of their own. The one thing kept between calls is the
 * balance cache.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import type { NeoEvent, NeoSiteAccount } from '@bridge/neoMessages'
import { web3Errors } from '@bridge/web3Errors'
import type { NeoTransaction } from '@chains/neo/transactions/NeoTransaction'
import { vaultFactory } from '@chains/vaultFactory'
import { NEO_GAS_TOKEN_ADDRESS } from '@shared/constants/nativeCoins'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { DappRequest } from '@shared/types/dappRequest'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { refuseInput } from './NeoDApiErrors'

const { bytesToHex, toBuffer } = bytesHelpers

const networkId = presetNetworksMap.neon3.id
/** For sites that send what was signed for them. */
const nodeURL = 'https://mainnet1.neo.coz.io:443'
/** By which number sites know the main network. */
const mainNetwork = { name: 'N3MainNet', chainId: 3 }

/** Sites hear of the account that they have lost before they get another one. */
const siteHearsMs = 500

/**
 * Loaded when first needed; later calls get the same module, as import() keeps it.
 */
const loadInput = () => import('./readInput')

/** What the site hears when a question to the network fails. */
const failedRead = (what: string) => (error: unknown) => {
  const reason = error instanceof Error ? error.message : 'Unknown error'
  // It throws again, so a promise caught with it still rejects, now with a code and a text such as
  // "Error invoking read method: Invalid Boolean value: yes".
  throw web3Errors.provider.custom({ code: 4003, message: `Error invoking read ${what}: ${reason}` })
}

/** What sites ask of a NEO N3 wallet. Its keys are on devices only. */
export class ProviderApiNeoN3 extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.neo

  // Accounts

  /** Nothing for a site that isn't connected. */
  @dappMethod()
  async neo_accounts(request: DappRequest): Promise<NeoSiteAccount | undefined> {
    // The service may give nothing, hence the empty list. Of several connected accounts the first
    // one counts.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    return connected && { address: connected.account.address, label: connected.account.name }
  }

  /**
   * connectOnce comes first, so that a site without a connection gets an account here, where
   * neo_accounts alone would give undefined.
   */
  @dappMethod()
  async getAccount(request: DappRequest): Promise<NeoSiteAccount | undefined> {
    await this.connectOnce(request)
    return this.neo_accounts(request)
  }

  @dappMethod()
  async getPublicKey(request: DappRequest): Promise<{ address: string; publicKey: string }> {
    await this.connectOnce(request)
    const [{ account }] = await this.getAccountsInfo(request)
    // An account without a known public key gives an empty string, so the field stays text.
    return { address: account.address, publicKey: account.pub ?? '' }
  }

  @dappMethod()
  pickAddress(request: DappRequest): Promise<NeoSiteAccount | undefined> {
    return this.chooseAnew(request)
  }

  @dappMethod()
  switchWalletAccount(request: DappRequest): Promise<NeoSiteAccount | undefined> {
    return this.chooseAnew(request)
  }

  /**
   * Behind both pickAddress and switchWalletAccount. The old connection goes before the user is
   * asked, so if the user closes the question, askToConnect rejects and the site stays
   * disconnected.
   */
  private async chooseAnew(request: DappRequest): Promise<NeoSiteAccount | undefined> {
    logRequest(request)
    const { origin } = request
    // Without a connection there is nothing to drop, but the wait and the question follow all the
    // same.
    if (origin && (await this.neo_accounts(request))) {
      await this.backgroundApi.serviceDApp.disconnectWebsite({
        origin,
        storageType: 'injectedProvider',
        entry: 'Browser',
      })
    }
    await setTimeoutPromised(() => undefined, siteHearsMs)
    await this.askToConnect(request)
    return this.neo_accounts(request)
  }

  /**
   * Gives the ids that vaults and modals need, with the address for checking signers. A site that
   * isn't connected already fails in getAccountsInfo; code 4002 is for an account record that
   * lacks one of its ids.
   */
  private async findAccount(request: DappRequest) {
    const [{ account, accountInfo }] = await this.getAccountsInfo(request)
    const { accountId, networkId: ownNetworkId } = accountInfo
    if (!accountId || !ownNetworkId) {
      throw web3Errors.provider.custom({ code: 4002, message: 'Can not get account' })
    }
    return { address: account.address, accountId, networkId: ownNetworkId }
  }

  // The wallet and its network

  @dappMethod()
  getProvider() {
    return { name: 'Kelvra', website: '', version: platformEnv.version, compatibility: [], extra: {} }
  }

  @dappMethod()
  getNetworks() {
    const { name, chainId } = mainNetwork
    return { networks: [name], defaultNetwork: name, chainId }
  }

  // Reads

  @dappMethod()
  async getBalance(request: DappRequest) {
    const account = await this.findAccount(request)
    return { [account.address]: await this._fetchBalanceDataCached(account) }
  }

  /**
   * An answer may be up to 15 seconds old, so a payment just made may not show in it yet.
   */
  private readonly _fetchBalanceDataCached = memoize(
    async ({ accountId, ...where }: { accountId: string; networkId: string; address: string }) => {
      const vault = await vaultFactory.getVault({ accountId, networkId: where.networkId })
      const { data } = await vault.fetchTokenList({
        accountId,
        requestApiParams: {
          accountAddress: where.address,
          networkId: where.networkId,
          contractList: [],
          hiddenTokens: [],
        },
        flag: 'home-token-list',
      })
      const { tokens } = data.data
      // The list describes the tokens and the map holds their amounts; $key joins the two. A token
      // without an entry or a balance yields an empty list, which flatMap drops.
      return tokens.data.flatMap(({ $key, address: contract, symbol }) => {
        const found = tokens.map[$key]
        return found?.balance ? [{ contract, symbol, amount: found.balanceParsed || '0' }] : []
      })
    },
    { maxAge: getTimeDurationMs({ seconds: 15 }) },
  )

  /** The node's whole answer: some of its errors are answers to sites as well. */
  private async askNode({ origin = '' }: DappRequest, method: string, params: unknown[]) {
    const { serviceDApp } = this.backgroundApi
    // This is the main network's id and not the account's, so a site can read from the chain
    // without being connected. The unparsed response keeps the node's error beside its result.
    const question = { networkId, request: { method, params }, skipParseResponse: true, origin }
    // One question is sent, so its answer is the first.
    return readFields((await serviceDApp.proxyRPCCall(question))[0])
  }

  /**
   * Resolves even when the node reports an error, which then takes the result's place: an unknown
   * block reaches the site as an object with the message 'Unknown block'.
   */
  private async lookUp(request: DappRequest, method: string, params: unknown[]): Promise<unknown> {
    const { result, error } = await this.askNode(request, method, params)
    return result ?? error
  }

  @dappMethod()
  async getStorage(request: DappRequest, asked: unknown) {
    const { scriptHash, key } = readFields(asked)
    if (!scriptHash || typeof key !== 'string' || !key || !request.origin) {
      throw web3Errors.provider.custom({ code: 4002, message: 'Invalid params' })
    }
    // Sites give the key as plain text, but the node is sent the hex of its UTF-8 bytes: 'a' is
    // the byte 61.
    const params = [scriptHash, hexHelpers.utf8StringToHexString(key)]
    const { result, error } = await this.askNode(request, 'getstorage', params)
    // The node's error resolves as a record of type RPC_ERROR, while wrong parameters reject
    // above. An empty result becomes an empty string.
    return error ? { data: null, description: error, type: 'RPC_ERROR' } : { result: result || '' }
  }

  @dappMethod()
  getBlock(request: DappRequest, asked: unknown): Promise<unknown> {
    // In NEO's RPC the 1 asks for the block as JSON instead of serialized bytes. The true in
    // getTransaction does the same.
    return this.lookUp(request, 'getblock', [readFields(asked).blockHeight, 1])
  }

  @dappMethod()
  getTransaction(request: DappRequest, asked: unknown): Promise<unknown> {
    return this.lookUp(request, 'getrawtransaction', [readFields(asked).txid, true])
  }

  @dappMethod()
  getApplicationLog(request: DappRequest, asked: unknown): Promise<unknown> {
    return this.lookUp(request, 'getapplicationlog', [readFields(asked).txid])
  }

  /** Tries a contract's operation without a transaction. */
  @dappMethod()
  async invokeRead(request: DappRequest, asked: unknown) {
    logRequest(request)
    const { readCall, readSigners } = await loadInput()
    const fields = readFields(asked)
    // Read outside the call that failedRead guards, so malformed signers or calls reach the site
    // as MALFORMED_INPUT and not as a failed read with code 4003.
    const [signers, call] = [readSigners(fields), readCall(fields)]
    return this._executeInvokeRead(request, call, signers).catch(failedRead('method'))
  }

  @dappMethod()
  async invokeReadMulti(request: DappRequest, asked: unknown) {
    const { readCalls, readSigners } = await loadInput()
    const fields = readFields(asked)
    const [signers, calls] = [readSigners(fields), readCalls(fields.invokeReadArgs)]
    // The calls run side by side with the same signers. Promise.all keeps their order, and one
    // failure rejects the whole answer.
    const answers = calls.map((call) => this._executeInvokeRead(request, call, signers))
    return Promise.all(answers).catch(failedRead('methods'))
  }

  private async _executeInvokeRead(
    request: DappRequest,
    { scriptHash, operation, args }: { scriptHash: string; operation: string; args: unknown[] },
    signers: Record<string, unknown>[],
  ) {
    const { writeNodeArgument, writeNodeSigner } = await loadInput()
    // Arguments are converted here and not while the call is read, so a wrong one, such as the
    // Boolean 'yes', fails within the caller's catch and gets code 4003.
    const params = [scriptHash, operation, args.map(writeNodeArgument), signers.map(writeNodeSigner)]
    const { result, error } = await this.askNode(request, 'invokefunction', params)
    // Without a result there is only the node's error, whose message is thrown for failedRead to
    // wrap. A contract run that ends in FAULT still has a result, and its state tells the site.
    if (!isPlainObject(result))
      throw new Error(String(readFields(error).message ?? 'The node gave no result'))
    // Fields that the node leaves out get defaults, so the site finds all four: a missing
    // gas_consumed becomes '0'.
    const { script = '', state = '', gas_consumed = '0', stack = [] } = result
    return { script, state, gas_consumed, stack }
  }

  // Transactions

  private async confirm({
    request,
    encodedTx,
    account: { address, ...account },
    signOnly,
  }: {
    request: DappRequest
    encodedTx: NeoTransaction
    account: { address: string; accountId: string; networkId: string }
    signOnly: boolean
  }) {
    const { checkIsToSign } = await import('./siteTransactions')
    // Checked before the modal opens, so a transaction that isn't this account's to sign is
    // refused without bothering the user.
    checkIsToSign(encodedTx, address)
    const { serviceDApp } = this.backgroundApi
    // The address was split off in the parameters, so account adds just accountId and networkId
    // here.
    return serviceDApp.openSignAndSendTransactionModal({ request, encodedTx, ...account, signOnly })
  }

  /** With `broadcastOverride`, the site sends it itself. */
  private async pay(asked: Omit<Parameters<ProviderApiNeoN3['confirm']>[0], 'signOnly'>, override: unknown) {
    // Any truthy override means signing only.
    const { txid, rawTx } = await this.confirm({ ...asked, signOnly: Boolean(override) })
    // The modal gives the transaction in base64 and sites get it in hex, so it is decoded and
    // written anew.
    return { txid, signedTx: bytesToHex(toBuffer(rawTx, 'base64')), nodeURL }
  }

  @dappMethod()
  async send(request: DappRequest, asked: unknown) {
    const { fromAddress, toAddress, asset, amount, broadcastOverride } = readFields(asked)
    // Comes before the transfer is built, so a site that isn't connected is refused whatever its
    // fields hold.
    const account = await this.findAccount(request)
    const { getNeoVault } = await import('./getNeoVault')
    const vault = await getNeoVault(account)
    // 'GAS' is the one symbol that is translated to its contract; any other asset goes on as a
    // script hash. Numbers from the site become text here.
    const transfer = {
      fromAddress: String(fromAddress),
      toAddress: String(toAddress),
      tokenScriptHash: asset === 'GAS' ? NEO_GAS_TOKEN_ADDRESS : String(asset),
      amount: String(amount),
      systemFee: '0',
      networkFee: '0',
    }
    const encodedTx = await vault.buildTransferTransaction(transfer)
    return this.pay({ request, encodedTx, account }, broadcastOverride)
  }

  @dappMethod()
  async invoke(request: DappRequest, asked: unknown) {
    const { readCall } = await loadInput()
    // A single call becomes a list of one, so invoke and invokeMultiple share the rest of the
    // path.
    return this.signInvokeTx(request, asked, (fields) => [readCall(fields)])
  }

  /** Several operations in one transaction. */
  @dappMethod()
  async invokeMultiple(request: DappRequest, asked: unknown) {
    const { readCalls } = await loadInput()
    return this.signInvokeTx(request, asked, ({ invokeArgs }) => readCalls(invokeArgs))
  }

  /** The user chooses the fee, whatever the site has in mind. */
  private async signInvokeTx(
    request: DappRequest,
    asked: unknown,
    readCalls: (
      fields: Record<string, unknown>,
    ) => { scriptHash: string; operation: string; args: unknown[] }[],
  ) {
    logRequest(request)
    const fields = readFields(asked)
    const { readSigners } = await loadInput()
    // Input is read before the account is looked up, so a malformed request is reported as such
    // even to a site that isn't connected.
    const [signers, calls] = [readSigners(fields), readCalls(fields)]
    const account = await this.findAccount(request)
    const { getNeoVault } = await import('./getNeoVault')
    const vault = await getNeoVault(account)
    // The inputs are made side by side, but Promise.all keeps them in the site's order when they
    // go into the transaction.
    const invokeArgs = await Promise.all(calls.map((call) => vault.createInvokeInputs(call)))
    const encodedTx = await vault.createNeo3InvokeTx({ invokeArgs, signers })
    return this.pay({ request, encodedTx, account }, fields.broadcastOverride)
  }

  /** One that the site has built. It gets it back with the signature. */
  @dappMethod()
  async signTransaction(request: DappRequest, asked: unknown) {
    logRequest(request)
    const account = await this.findAccount(request)
    const { describeSignedTx, readSiteTransaction } = await import('./siteTransactions')
    const encodedTx = readSiteTransaction(readFields(asked).transaction)
    // Always signing only: the site decides what becomes of the signed transaction.
    return describeSignedTx(await this.confirm({ request, encodedTx, account, signOnly: true }))
  }

  // Messages

  @dappMethod()
  signMessageV2(request: DappRequest, asked: unknown) {
    return this._signMessageV2(request, asked, true)
  }

  @dappMethod()
  signMessageWithoutSaltV2(request: DappRequest, asked: unknown) {
    return this._signMessageV2(request, asked, false)
  }

  /**
   * The salted and the unsalted method differ in hasSalt alone, which travels in the payload of
   * the message to be signed.
   */
  private async _signMessageV2(request: DappRequest, asked: unknown, hasSalt: boolean) {
    logRequest(request)
    const { message } = readFields(asked)
    // refuseInput throws and never returns; the return lets TypeScript know that message is text
    // from here on.
    if (typeof message !== 'string' || !message) return refuseInput()
    // Takes the address out, so that the modal gets the two ids alone.
    const { address: _, ...account } = await this.findAccount(request)
    const answer = await this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: { type: EMessageTypesCommon.SIMPLE_SIGN, message, payload: { hasSalt } },
      ...account,
    })
    // The modal answers with JSON text, whose signature goes to the site as data. A salted
    // signature covers the salt followed by the message, so the site needs the salt to verify it.
    const { signature: data, publicKey, salt }: Record<string, string> = JSON.parse(answer)
    return { message, data, publicKey, salt }
  }

  @dappMethod()
  async verifyMessageV2(_request: DappRequest, asked: unknown): Promise<{ result: boolean }> {
    // No account is looked up: the message, signature and public key are enough.
    const { message, data, publicKey } = readFields(asked)
    const { verifyMessage } = await import('./verifyMessage')
    const signed = { message: String(message), signature: String(data), publicKey: String(publicKey) }
    return { result: verifyMessage(signed) }
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // The account is looked up by the page's own origin, so a page isn't told of an account
    // connected to another site. One without a connection gets an empty address.
    send(async ({ origin }): Promise<NeoEvent> => {
      const request = this.ofPage(origin, 'neo_accounts')
      const { address = '' } = (await this.neo_accounts(request)) ?? {}
      return { method: 'wallet_events_accountChanged', params: { accounts: { address } } }
    }, targetOrigin)
  }

  /** There is one network only. */
  notifyDappChainChanged(): void {}
}

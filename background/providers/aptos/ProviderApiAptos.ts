/*
 * Answers what pages ask of an Aptos account: connecting, paying, signing messages and signing in.
 * A request to sign or pay finds the site's connected account, turns the untyped arguments into an
 * encoded transaction or a text, and passes it to a window through confirm or sign. The result is
 * then shaped for the interface that asked, as a hash, hex, a list of bytes or JSON. Bytes that
 * are signed already skip the window and go out through sendForSite. The methods keep nothing
 * between calls, so each one looks the account up anew.
 */
import { formatSignMessageRequest } from '@chains/aptos/messages/formatSignMessageRequest'
import { ENTRY_FUNCTION_PAYLOAD, readEncodedTx } from '@chains/aptos/transactions/encodedTx'
import type { EncodedTxAptos } from '@chains/aptos/transactions/encodedTx'
import {
  generateTransferCreateCollection,
  generateTransferCreateNft,
} from '@chains/aptos/transactions/generateTransferCreateNft'
import { ETransactionPayloadType } from '@bridge/aptosMessages'
import type { AptosEvent, AptosSiteAccount, AptosSiteNetwork } from '@bridge/aptosMessages'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { APTOS_SIGN_MESSAGE_PREFIX } from '@shared/helpers/aptosMessage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { readFields } from '@shared/helpers/readFields'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappRequest } from '@shared/types/dappRequest'
import type { SignedTx } from '@shared/types/signedTx'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import type { ConnectedAccount } from '../../services/dapp/connections/getConnectedAccounts'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { readOrRefuse } from '../readOrRefuse'
import { sendForSite } from '../sendForSite'
import { readBytes } from './readBytes'
import { readCollection, readToken } from './readToken'
import { readSignIn, writeSignIn } from './signIn'
import type { SiteAccount } from './siteTransactions'

const { addHexPrefix, stripHexPrefix } = hexHelpers

/**
 * Nothing is converted: a number or an object is refused as invalid parameters, instead of turning
 * into a text that the site never wrote.
 */
const readText = (value: unknown): string => {
  if (typeof value === 'string') return value
  throw web3Errors.rpc.invalidParams()
}
/**
 * A missing list counts as an empty one, so a site may leave out the arguments of a call that
 * takes none.
 */
const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
/**
 * Null and undefined both mean that the site has set nothing, while 0 is a value and becomes '0'.
 */
const readNumber = (value: unknown): string | undefined => (value == null ? undefined : String(value))

/**
 * Decimal numbers with commas: the bytes 1 and 255 become '1,255'.
 */
const writeByteList = (bytes: Uint8Array): string => bytes.join(',')

/**
 * Prefix and case don't matter, so '0xAB' equals 'ab'. Nothing is padded, so both sides have to
 * write the same number of digits.
 */
const isSameAddress = (address: string, other: string) =>
  stripHexPrefix(address).toLowerCase() === stripHexPrefix(other).toLowerCase()

/**
 * A missing network or public key becomes an empty text, so callers get strings in every field.
 */
const toSiteAccount = ({ account, accountInfo }: ConnectedAccount): SiteAccount & { publicKey: string } => {
  const { accountId, networkId = '' } = accountInfo
  return { accountId, networkId, address: account.address, publicKey: account.pub ?? '' }
}

/** With the chain's library, which nobody needs before the first transaction. */
const loadTransactions = () => import('./siteTransactions')

/** What sites ask of an Aptos wallet, in the three generations of its interface. */
export class ProviderApiAptos extends ProviderApiBase {
  /**
   * The type is the whole enum on purpose: with the narrower type of this one value, the subclass
   * below could not override it with its own.
   */
  readonly providerName: IInjectedProviderNames = IInjectedProviderNames.aptos

  // Accounts

  @dappMethod()
  async connect(request: DappRequest): Promise<AptosSiteAccount | undefined> {
    logRequest(request)
    // A site that is connected already gets its account without going through connectOnce.
    // Otherwise the account is read again afterwards, as connectOnce's own result isn't used.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    if (connected) return { publicKey: connected.account.pub ?? '', address: connected.account.address }
    await this.connectOnce(request)
    return this.account(request)
  }

  @dappMethod()
  async account(request: DappRequest): Promise<AptosSiteAccount | undefined> {
    // Whatever findAccount throws becomes undefined here. The notification about accounts relies
    // on that: a page without an account is told so, instead of the event failing.
    try {
      const { publicKey, address } = await this.findAccount(request)
      return { publicKey: addHexPrefix(publicKey), address: addHexPrefix(address) }
    } catch {
      return undefined
    }
  }

  @dappMethod()
  async disconnect({ origin }: DappRequest): Promise<void> {
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  }

  /** Nothing for a site that isn't connected. */
  @dappMethod()
  async network(request: DappRequest): Promise<AptosSiteNetwork | undefined> {
    // This doesn't go through findAccount, which would throw for a site without an account. An
    // absent list is read as an empty one, and both lead to undefined.
    const [connected] = (await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)) ?? []
    if (!connected) return undefined
    const chainId = this.getChainId(toSiteAccount(connected))
    // Mainnet has chain number 1 on Aptos; for any other number, such as 2, the site has to go by
    // chainId, since the name is just 'custom'.
    return { name: chainId === 1 ? 'mainnet' : 'custom', chainId }
  }

  private getChainId({ networkId }: Pick<SiteAccount, 'networkId'>): number {
    return Number(networkHelpers.getNetworkChainId({ networkId }))
  }

  private async findAccount(request: DappRequest) {
    // The first account stands for the site wherever one is enough; signTransactionV2 looks
    // through all of them instead.
    const [connected] = await this.getAccountsInfo(request)
    return toSiteAccount(connected)
  }

  // What the wallet puts together

  /** Gives the transaction as the node tells it, as JSON. */
  @dappMethod()
  async signAndSubmitTransaction(request: DappRequest, payload: unknown): Promise<string> {
    logRequest(request)
    const account = await this.findAccount(request)
    const { encodeCall } = await loadTransactions()
    // The payload arrives as text and is handed on as text; encodeCall makes the transaction of it
    // for this account.
    const encodedTx = await encodeCall({ account, payload: readText(payload) })
    return this.payAndDescribe({ request, account, encodedTx })
  }

  /** Gives the signed transaction, as hex. */
  @dappMethod()
  async signTransaction(request: DappRequest, payload: unknown): Promise<string> {
    logRequest(request)
    const account = await this.findAccount(request)
    const { encodeCall } = await loadTransactions()
    const encodedTx = await encodeCall({ account, payload: readText(payload) })
    return (await this.confirm({ request, account, encodedTx, signOnly: true })).rawTx
  }

  @dappMethod()
  async signAndSubmitTransactionV2(request: DappRequest, text: unknown): Promise<{ hash: string }> {
    // The outer text is JSON from the page, so parsing happens inside readOrRefuse. The payload in
    // it has to be a text again, which is read separately below.
    const { payload, maxGasAmount, gasUnitPrice } = readFields(readOrRefuse(() => JSON.parse(readText(text))))
    const account = await this.findAccount(request)
    const { encodeCall, readPayloadType } = await loadTransactions()
    const call = readText(payload)
    // Checked before encoding and before the window opens, so nobody is asked to approve what
    // can't be carried out.
    if (readPayloadType(call) === ETransactionPayloadType.MULTISIG) {
      throw new KelvraLocalError('Multi-agent transactions are not supported')
    }
    // Limits may come as numbers or as texts: 500 and '500' both arrive as '500', and one that is
    // left out stays undefined.
    const encodedTx = await encodeCall({
      account,
      payload: call,
      maxGasAmount: readNumber(maxGasAmount),
      gasUnitPrice: readNumber(gasUnitPrice),
    })
    return { hash: (await this.confirm({ request, account, encodedTx })).txid }
  }

  @dappMethod()
  signGenericTransaction(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    const { func, args, type_args } = readFields(parameters)
    // The fields are read in a callback, which runs after the account is found. A site without an
    // account therefore hears of that first, and not of a wrong function name.
    return this.call(request, () => ({
      type: ENTRY_FUNCTION_PAYLOAD,
      function: readText(func),
      arguments: readList(args),
      type_arguments: readList(type_args).map(readText),
    }))
  }

  @dappMethod()
  createCollection(request: DappRequest, parameters: unknown): Promise<string> {
    return this.call(request, () => generateTransferCreateCollection(readCollection(parameters)))
  }

  @dappMethod()
  createToken(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    // The creator is the address of the connected account, which call hands to the callback.
    return this.call(request, (creator) => generateTransferCreateNft({ creator, ...readToken(parameters) }))
  }

  /**
   * Shared by the requests whose payload is built here from separate fields. The payload alone is
   * passed on, without sender or gas, and the site gets just the hash of the paid transaction.
   */
  private async call(
    request: DappRequest,
    buildPayload: (address: string) => EncodedTxAptos['payload'],
  ): Promise<string> {
    const account = await this.findAccount(request)
    const encodedTx = { payload: buildPayload(account.address) }
    return (await this.confirm({ request, account, encodedTx })).txid
  }

  // What the site has put together

  /** Stays exactly as the site knows it. */
  @dappMethod()
  async signTransactionV2(request: DappRequest, parameters: unknown) {
    logRequest(request)
    const { transaction, asFeePayer } = readFields(parameters)
    const bytes = readBytes(transaction)
    // All connected accounts are kept, because the one that has to sign is known only after the
    // transaction has been read.
    const accounts = (await this.getAccountsInfo(request)).map(toSiteAccount)
    const { readTransaction, readSignature } = await loadTransactions()
    const { encodedTx, sender, feePayer = '' } = readTransaction({ bytes, networkId: accounts[0].networkId })
    // If the site asks for the fee payer's signature but the transaction names none, the signer is
    // an empty text. It matches no account address, and the request ends as unauthorized.
    const signer = asFeePayer ? feePayer : sender
    const account = accounts.find(({ address }) => isSameAddress(address, signer))
    if (!account) throw web3Errors.provider.unauthorized('No accounts')
    // The site attaches the signature to its own copy of the transaction. If the fee or anything
    // else were edited in the window, the signature would no longer fit that copy.
    const { rawTx } = await this.confirm({
      request,
      account,
      encodedTx: { ...encodedTx, disableEditTx: true },
      signOnly: true,
    })
    return { type: 'ed25519', signature: readSignature(rawTx), publicKey: account.publicKey }
  }

  /** Gives the transaction as the node tells it, as JSON. */
  @dappMethod()
  async signAndSubmitTransactionStandardV1(request: DappRequest, transaction: unknown): Promise<string> {
    // The inner await comes first: if the account isn't among the signers, readOwn throws and no
    // window opens.
    return this.payAndDescribe({ request, ...(await this.readOwn(request, transaction)) })
  }

  @dappMethod()
  async martianSignAndSubmitTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    logRequest(request)
    return (await this.confirm({ request, ...(await this.readOwn(request, transaction)) })).txid
  }

  /** Gives the whole signed transaction. */
  @dappMethod()
  async martianSignTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    logRequest(request)
    const own = await this.readOwn(request, transaction)
    const { rawTx } = await this.confirm({ request, ...own, signOnly: true })
    // The signed bytes leave in the same written form as those of generateTransaction, and
    // submitTransaction reads them back with readBytes.
    return writeByteList(bytesHelpers.hexToBytes(rawTx))
  }

  /**
   * For transactions that a site brings along complete. One match among the signers is enough, so
   * the account may be one of several; without a match nothing reaches the window.
   */
  private async readOwn(request: DappRequest, transaction: unknown) {
    const account = await this.findAccount(request)
    const bytes = readBytes(transaction)
    const { readTransaction } = await loadTransactions()
    const { encodedTx, signers } = readTransaction({ bytes, networkId: account.networkId })
    if (!signers.some((signer) => isSameAddress(signer, account.address))) {
      throw web3Errors.provider.unauthorized('The transaction is from another account')
    }
    return { account, encodedTx }
  }

  /** Nothing is signed: the site gets the bytes to go on with. */
  @dappMethod()
  async generateTransaction(request: DappRequest, parameters: unknown): Promise<string> {
    logRequest(request)
    const { sender, payload, options } = readFields(parameters)
    const { function: name, type_arguments, arguments: args } = readFields(payload)
    const account = await this.findAccount(request)
    // Options set to null or undefined are dropped, so that they count as not given; a 0 stays.
    const numbers = Object.entries(readFields(options)).filter(([, value]) => value != null)
    // The options are spread first, so a sender or payload among them gives way to the fields
    // below.
    const encodedTx = readEncodedTx({
      ...Object.fromEntries(numbers),
      sender: readText(sender),
      payload: {
        type: ENTRY_FUNCTION_PAYLOAD,
        function: readText(name),
        arguments: readList(args),
        type_arguments: readList(type_arguments),
      },
    })
    const { generateTransaction } = await loadTransactions()
    return writeByteList(await generateTransaction({ account, encodedTx }))
  }

  /** The site has it signed already, and could send it itself. */
  @dappMethod()
  async submitTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    logRequest(request)
    const bytes = readBytes(transaction)
    const rawTx = bytesHelpers.bytesToHex(bytes)
    const { address: accountAddress, accountId, networkId } = await this.findAccount(request)
    const ids = { accountId, networkId }
    // The id stays empty, as the site has sent nothing but bytes; readTxid below works it out from
    // them.
    const signedTx = { encodedTx: { bcsTxn: rawTx }, txid: '', rawTx }
    return sendForSite({
      ...ids,
      // The id comes from the bytes and not from the node, so it can be told even if the node took
      // the transaction and its answer got lost.
      readTxid: async () => (await loadTransactions()).getTxid(bytes),
      send: () => this.backgroundApi.serviceSend.broadcastTransaction({ ...ids, accountAddress, signedTx }),
    })
  }

  /**
   * Each request in this class that needs a signed transaction comes through here. With signOnly
   * the caller goes on with rawTx; without it the transaction is sent as well, and txid names the
   * payment.
   */
  private confirm({
    request,
    account: { accountId, networkId },
    encodedTx,
    signOnly,
  }: {
    request: DappRequest
    account: SiteAccount
    encodedTx: EncodedTxAptos
    signOnly?: true
  }): Promise<SignedTx> {
    const { serviceDApp } = this.backgroundApi
    return serviceDApp.openSignAndSendTransactionModal({ request, encodedTx, accountId, networkId, signOnly })
  }

  /**
   * Errors are treated differently before and after the payment. What confirm throws, such as a
   * refusal, reaches the site; a failed lookup is only logged and leaves found empty, so the
   * answer is just {"hash":"…"}.
   */
  private async payAndDescribe(payment: Parameters<ProviderApiAptos['confirm']>[0]): Promise<string> {
    const { txid } = await this.confirm(payment)
    let found: object = {}
    // It is paid: after an error, the site would ask for the same again.
    await runAndLogFailure('A paid transaction could not be looked up', async () => {
      const { fetchPaidTransaction } = await loadTransactions()
      found = await fetchPaidTransaction({ account: payment.account, txid })
    })
    // The hash is spread last, so it is in the answer also without a lookup, and a hash from the
    // node can't replace it.
    return JSON.stringify({ ...found, hash: txid })
  }

  // Messages

  @dappMethod()
  async signMessage(request: DappRequest, parameters: unknown) {
    logRequest(request)
    // Here address, application and chainId are switches, not values: they say whether a line goes
    // into the text. What the lines say is taken from the connected account and the request's
    // origin.
    const { message, nonce, address, application, chainId } = readFields(parameters)
    const account = await this.findAccount(request)
    const formatted = formatSignMessageRequest({
      request: {
        message: readText(message),
        nonce: String(nonce ?? ''),
        address: Boolean(address),
        application: Boolean(application),
        chainId: Boolean(chainId),
      },
      address: account.address,
      origin: request.origin,
      chainId: this.getChainId(account),
    })
    // The full text is what gets signed; its separate parts go along as the payload.
    const signature = await this.sign({
      request,
      account,
      type: EMessageTypesAptos.SIGN_MESSAGE,
      message: formatted.fullMessage,
      payload: formatted,
    })
    // Pages that come as 'petra' get the signature without 0x, others get it as the wallet writes
    // it.
    const isPlain = 'aptosProviderType' in request.data && request.data.aptosProviderType === 'petra'
    return {
      ...formatted,
      prefix: APTOS_SIGN_MESSAGE_PREFIX,
      signature: isPlain ? stripHexPrefix(signature) : signature,
    }
  }

  @dappMethod()
  async signIn(request: DappRequest, given: unknown) {
    const account = await this.findAccount(request)
    const { address, networkId: chainId, publicKey } = account
    // The wallet's own origin, address and network go in beside the site's input, to be checked
    // against it and to fill its gaps.
    const input = readSignIn({ input: given, origin: request.origin, address, chainId })
    const message = writeSignIn(input)
    const signature = await this.sign({ request, account, type: EMessageTypesAptos.SIGN_IN, message })
    // The input goes back in its completed form, since the site needs the same address and URI to
    // rebuild the signed text.
    return {
      account: { address, publicKey },
      input,
      signature: stripHexPrefix(signature),
      type: 'ed25519',
    }
  }

  /**
   * Type, message and payload are gathered by the rest parameter into unsignedMessage, so a field
   * added to the type below reaches the window without another change here.
   */
  private sign({
    request,
    account: { accountId, networkId },
    ...unsignedMessage
  }: {
    request: DappRequest
    account: SiteAccount
    type: EMessageTypesAptos
    message: string
    payload?: unknown
  }): Promise<string> {
    const { serviceDApp } = this.backgroundApi
    return serviceDApp.openSignMessageModal({ request, unsignedMessage, accountId, networkId })
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // The account is looked up in the callback, by the origin that is being told, so one site
    // doesn't hear of the account that another is connected to.
    send(async ({ origin }): Promise<AptosEvent> => {
      const account = await this.account(this.ofPage(origin, 'account'))
      return { method: 'wallet_events_accountChanged', params: { account } }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    // A page that isn't connected gets the event with an undefined network, as network() answers
    // it.
    send(async ({ origin }): Promise<AptosEvent> => {
      const network = await this.network(this.ofPage(origin, 'network'))
      return { method: 'wallet_events_networkChanged', params: { network } }
    }, targetOrigin)
  }
}

/** The same under the name by which older sites ask. */
export class ProviderApiMartian extends ProviderApiAptos {
  override readonly providerName = IInjectedProviderNames.martian
}

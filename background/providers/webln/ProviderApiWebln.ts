/*
 * Answers Lightning requests of sites: connecting, invoices, payments, LNURLs, the balance and
 * messages. Methods that need an account get its ids from `findAccount`, and `readText` refuses
 * parameters that aren't text. Where the user has to decide, a page is opened and its result is
 * cut or parsed into what the site is given. A payment goes on after its page, waiting for the
 * preimage.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { decodeInvoice, getInvoiceAmount } from '@shared/lightning/decodeInvoice'
import { findLnurl } from '@shared/lightning/lnurlTexts'
import { checkIsOwnLogin } from '@shared/links/checkIsOwnLogin'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalRoutes } from '@shared/routes/modals/EModalRoutes'
import { EModalSignatureConfirmRoutes } from '@shared/routes/modals/EModalSignatureConfirmRoutes'
import type { DappRequest } from '@shared/types/dappRequest'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { createAccountNotice } from '../createAccountNotice'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import { fetchPreimage } from './fetchPreimage'

const { LnurlAuth, LnurlPayRequest, LnurlWithdraw, WeblnSendPayment } = EModalSignatureConfirmRoutes

/**
 * The keys are the tags that an LNURL can have here. A tag without a page is answered as not
 * implemented.
 */
const lnurlPages = { login: LnurlAuth, payRequest: LnurlPayRequest, withdrawRequest: LnurlWithdraw }

const description = {
  node: { alias: 'Kelvra' },
  methods: [
    'getInfo',
    'makeInvoice',
    'sendPayment',
    'signMessage',
    'verifyMessage',
    'lnurl',
    'on',
    'off',
    'getBalance',
  ],
  supports: ['lightning'],
}

/**
 * Empty text passes; only the type is checked.
 */
function readText(value: unknown): string {
  if (typeof value === 'string') return value
  throw web3Errors.rpc.invalidInput()
}

/** What sites ask of a Lightning wallet, by the WebLN standard. */
export class ProviderApiWebln extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.webln

  @dappMethod()
  async enable(request: DappRequest): Promise<{ enabled: boolean }> {
    logRequest(request)
    // A connection can come back without any account. The site must not take that for being
    // enabled.
    if ((await this.connectOnce(request)).length === 0) throw web3Errors.provider.unauthorized()
    return { enabled: true }
  }

  @dappMethod()
  getInfo() {
    return description
  }

  /**
   * Keeps only the two ids, because the result is spread into the parameters of pages and calls
   * below.
   */
  private async findAccount(request: DappRequest) {
    const { accountId, networkId } = await this.getSiteAccount(request)
    return { accountId, networkId }
  }

  // Payments

  @dappMethod()
  async makeInvoice(request: DappRequest) {
    logRequest(request)
    const account = await this.findAccount(request)
    // The account comes after the site's own fields, so a site that sends an `accountId` or
    // `networkId` can't replace the connected one.
    const invoice = await this.backgroundApi.serviceDApp.openModal({
      request,
      screens: [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.MakeInvoice],
      params: { ...readFields(request.data.params), ...account },
    })
    const { paymentRequest, paymentHash } = readFields(invoice)
    // The same hash under two names, for sites that read either.
    return { paymentRequest, paymentHash, rHash: paymentHash }
  }

  /** The preimage proves the payment. It is missing where it can't be had: an error would make the site ask again. */
  @dappMethod()
  async sendPayment(request: DappRequest): Promise<{ paymentHash: string; preimage?: string }> {
    logRequest(request)
    const account = await this.findAccount(request)
    const paymentRequest = readText(request.data.params)
    // Whatever goes wrong in decoding becomes one answer to the site, before any page opens.
    const invoice = await decodeInvoice(paymentRequest).catch(() => undefined)
    if (!invoice) throw web3Errors.rpc.invalidInput('Not an invoice')
    // The amount is read from the invoice itself and not taken from the site, so the page shows
    // what the invoice asks for.
    const signedTx = await this.openPage({
      request,
      page: WeblnSendPayment,
      params: { ...account, paymentRequest, amount: getInvoiceAmount(invoice) },
    })
    // For a Lightning payment, the transaction's id is the payment hash. Without one, this throws,
    // as there would be nothing to ask about.
    const paymentHash = readText(readFields(signedTx).txid)
    const { backgroundApi } = this
    const { signal } = request
    // Asks again every 1.5 seconds until the preimage is there. After three questions without an
    // answer, or once the request is aborted, it gives undefined, and the payment still counts as
    // sent. Only a failed payment rejects.
    return { paymentHash, preimage: await fetchPreimage({ ...account, backgroundApi, paymentHash, signal }) }
  }

  /** Problems with the LNURL itself are answers. */
  @dappMethod()
  async lnurl(request: DappRequest): Promise<unknown> {
    logRequest(request)
    const account = await this.findAccount(request)
    const { networkId } = account
    // Parameters that aren't text reject, unlike the problems below, which are returned as `{
    // error }`.
    const text = readText(request.data.params)
    const to = findLnurl(text)
    if (!to) return { error: 'Invalid LNURL' }
    let lnurlDetails: LnurlDetails | null
    try {
      lnurlDetails = await this.backgroundApi.serviceLightning.findAndValidateLnurl({
        networkId,
        toVal: text,
      })
    } catch {
      return { error: 'Failed to parse LNURL' }
    }
    if (!lnurlDetails) return { error: 'Invalid LNURL' }
    const { tag } = lnurlDetails
    // `hasOwn` leaves out names that every object inherits, such as `constructor`, which plain
    // indexing would find.
    if (!Object.hasOwn(lnurlPages, tag)) return { error: 'not implemented' }
    // Who has begun to log in there would be in the user's account once the user agrees.
    if (tag === 'login' && !checkIsOwnLogin({ url: lnurlDetails.url, origin: request.origin })) {
      return { error: 'The login is to another site' }
    }
    // Used by the pay page only. Sender and amount are empty at this point; only the recipient is
    // known from the LNURL.
    const transfersInfo = [{ ...account, from: '', to, amount: '' }]
    const answer = await this.openPage({
      request,
      page: lnurlPages[tag],
      params: { ...account, lnurlDetails, ...(tag === 'payRequest' && { transfersInfo }) },
    })
    // After a payment the site learns only that it went through. For a login or a withdrawal it
    // gets the page's own result.
    return tag === 'payRequest' ? { status: 'OK' } : answer
  }

  /**
   * Shared by payments and LNURLs: puts the page inside the signature modal and resolves with what
   * the page gives back.
   */
  private openPage({
    request,
    page,
    params,
  }: {
    request: DappRequest
    page: EModalSignatureConfirmRoutes
    params: object
  }): Promise<unknown> {
    const screens = [EModalRoutes.SignatureConfirmModal, page]
    return this.backgroundApi.serviceDApp.openModal({ request, screens, params })
  }

  @dappMethod()
  async getBalance(request: DappRequest): Promise<{ balance: number; currency: 'sats' } | undefined> {
    const { accountId, networkId } = await this.findAccount(request)
    // Without both ids there is no account to ask about, and the site gets undefined instead of a
    // made-up zero.
    if (!accountId || !networkId) return undefined
    const { serviceAccountProfile } = this.backgroundApi
    // An account whose details carry no balance counts as having 0. `Number` is applied because
    // sites expect a number and the details may hold text.
    const { balance = 0 } = await serviceAccountProfile.fetchAccountDetails({ accountId, networkId })
    return { balance: Number(balance), currency: 'sats' }
  }

  // Messages

  /** Gives the message and its signature. */
  @dappMethod()
  async signMessage(request: DappRequest): Promise<unknown> {
    logRequest(request)
    const account = await this.findAccount(request)
    const message = readText(request.data.params)
    const signed = await this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage: { type: EMessageTypesCommon.SIMPLE_SIGN, message },
      ...account,
    })
    // The modal gives JSON text, and the site gets the object in it.
    return JSON.parse(signed)
  }

  @dappMethod()
  async verifyMessage(request: DappRequest): Promise<true> {
    logRequest(request)
    const account = await this.findAccount(request)
    const fields = readFields(request.data.params)
    // Both are read before the service is asked, so a missing signature is refused as wrong input
    // and not as an invalid signature.
    const [message, signature] = [readText(fields.message), readText(fields.signature)]
    const signed = { ...account, message, signature }
    // The answer is true or an error, never false: a site that only awaits the call can't overlook
    // a bad signature.
    if ((await this.backgroundApi.serviceLightning.verifyMessage(signed)).isValid) return true
    throw new KelvraLocalError('Invalid signature')
  }

  /**
   * Does nothing, so a call that ends up here gives undefined.
   */
  override rpcCall(): undefined {}

  // What pages are told

  /** Sites never see an address. */
  notifyDappAccountsChanged = createAccountNotice(this)

  /**
   * Pages of this provider aren't told when the network changes.
   */
  notifyDappChainChanged(): void {}
}

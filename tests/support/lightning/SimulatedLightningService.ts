/*
 * Keeps accounts, payments and invoices in memory and answers a wallet the way a Lightning service
 * would. Requests enter through answer, are routed by their path and come back as a code with data
 * or a described failure; payments enter through the send method of the chain object. Registering,
 * logging in and paying each need a template that was asked for earlier, since the signature is
 * checked against it. Both ways in work on the same account records, so a payment shows in the
 * balance that the chain reads next.
 */
import { randomBytes, randomInt } from 'node:crypto'
import { verifyBtcMessage } from '@chains/btc/messages/verifyBtcMessage'
import { getBtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import {
  EOnChainHistoryTxStatus,
  EOnChainHistoryTxType,
  EServerInteractedStatus,
} from '@shared/endpoints/serverEnums'
import { ELnPaymentStatusEnum } from '@shared/enums/lightningPaymentStatus'
import { stableStringify } from '@shared/helpers/stableStringify'
import { decodeInvoice, getInvoiceAmount, getInvoiceTag } from '@shared/lightning/decodeInvoice'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { LightningPaymentStatus } from '@shared/types/lightning'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import { assetKey } from '../../../device-host/chains/assetKey'
import { describeTokenBalance } from '../../../device-host/chains/describeTokenBalance'
import type { LocalChain } from '../../../device-host/chains/LocalChain'
import { nativeTokenOf } from '../../../device-host/chains/nativeTokenOf'
import { describeFailure } from '../../../device-host/services/describeFailure'
import { ServerError } from '../../../device-host/services/ServerError'
import { createInvoice, revealPreimage } from './createInvoice'
import type { Invoice } from './createInvoice'

type Fields = Record<string, unknown>
/**
 * The amount is in sats. It has already left the owner's balance while the payment is pending, and
 * comes back only if the payment fails.
 */
type Payment = { owner: string; hash: string; amount: number; paidAt: number } & LightningPaymentStatus
type Account = { hashPubKey: string; balance: number; token?: string; history: OnChainHistoryTx[] }
/**
 * The amount is in sats, while the invoice itself is written in thousandths of them.
 */
type OwnInvoice = Invoice & { owner: string; amount: number; isPaid: boolean }

const network = presetNetworksMap.lightning
const firstCoins = 100_000
const EXPIRED_TOKEN = 50_401

/**
 * The return type never lets a lookup end in "?? refuse(...)" and keep the type of what was found.
 */
const refuse = (message: string, code = 400): never => {
  throw new ServerError({ code, message })
}

/**
 * Stands in for the Lightning service and for all nodes behind it. No coins move, but every signature is checked: an
 * account gets in, and a payment goes out, only with the key of the account's address.
 */
export class SimulatedLightningService {
  /** What becomes of payments from now on: through at once, running until the test ends them, or given up. */
  mood: 'paying' | 'slow' | { failure: string } = 'paying'
  /** Requests for a payment's status that are lost from now on. */
  lostAnswers = 0
  /** In the order in which they came, also those sent once more. */
  readonly orders: string[] = []
  /**
   * By address.
   */
  private readonly accounts = new Map<string, Account>()
  /**
   * By random seed, which the signed request has to name again.
   */
  private readonly templates = new Map<number, Fields>()
  /**
   * By the nonce of the order, which is how a repeated order is recognised.
   */
  private readonly payments = new Map<number, Payment>()
  /**
   * By payment hash; only invoices that accounts here have asked for.
   */
  private readonly invoices = new Map<string, OwnInvoice>()
  /**
   * Hashes of payments that went out successfully. A later payment of the same hash fails,
   * whatever its nonce.
   */
  private readonly paidHashes = new Set<string>()

  /** Answers a request below "/lightning/v1". */
  async answer({
    path,
    fields,
    token,
  }: {
    path: string
    /** Query and body in one. */
    fields: Fields
    token?: string
  }): Promise<{ code: number; message: string; data?: unknown }> {
    try {
      // The await has to stay inside the try: without it the data would be a promise, and a
      // refusal would get past the catch.
      return { code: 0, message: '', data: await this.call({ path, fields, token }) }
    } catch (error) {
      return describeFailure(error)
    }
  }

  /** Tokens of the past are worth nothing. */
  expireTokens(): void {
    // Accounts and balances stay. The next request that needs a token is refused with the code for
    // logging in again.
    for (const account of this.accounts.values()) account.token = undefined
  }

  /** Ends what runs. */
  finishPayments(failure?: string): void {
    for (const payment of this.payments.values()) {
      // Payments that have ended are skipped, so a failed one isn't refunded twice.
      if (payment.status === ELnPaymentStatusEnum.PENDING) this.finish(payment, failure)
    }
  }

  /** Somebody out there pays an invoice of an account. */
  async payInvoice(paymentRequest: string): Promise<void> {
    const paymentHash = getInvoiceTag(await decodeInvoice(paymentRequest), 'payment_hash') ?? ''
    const invoice = this.invoices.get(paymentHash) ?? refuse('Nobody here waits for this invoice')
    // Checked before anything is credited, so a second attempt leaves the balance as it is.
    if (invoice.isPaid) refuse('invoice is already paid')
    invoice.isPaid = true
    const { owner, amount } = invoice
    // The coins come from outside: no account is charged for them, and the sum of all balances
    // grows.
    this.getAccount(owner).balance += amount
    this.book({ owner, amount, paymentHash, type: EOnChainHistoryTxType.Receive, preimage: invoice.preimage })
  }

  getBalance(): number {
    // Pending payments are already missing from this sum, as they are taken off when they are
    // ordered.
    return [...this.accounts.values()].reduce((sum, { balance }) => sum + balance, 0)
  }

  /** The wallet server's knowledge of the network. */
  readonly chain: LocalChain = {
    network,
    isInstalled: () => true,
    // Any text that isn't empty passes as an address.
    readAddress: async (text) => (text ? { address: text, displayAddress: text } : undefined),
    start: async () => ({
      giveFirstCoins: async () => {},
      readAccount: async ({ account: { address } }) => {
        // An address without an account reads as zero instead of failing.
        const balance = String(this.accounts.get(address)?.balance ?? 0)
        return { address, balance, balanceParsed: balance }
      },
      readTokens: async ({ contracts, account }) => {
        // Without an account the balance stays undefined and the token is described alone. The
        // network's own token is the only one that is ever returned.
        const balance = account && BigInt(this.accounts.get(account.address)?.balance ?? 0)
        return contracts.includes('') ? [describeTokenBalance({ info: nativeTokenOf(network), balance })] : []
      },
      readHistory: async ({ account: { address } }) => ({
        data: this.accounts.get(address)?.history ?? [],
        tokens: {
          [assetKey({ networkId: network.id, contract: '' })]: describeTokenBalance({
            info: nativeTokenOf(network),
          }),
        },
        nfts: {},
        hasMore: false,
      }),
      readTransaction: async ({ txid, account }) => {
        const found = this.accounts.get(account?.address ?? '')?.history.find(({ tx }) => tx === txid)
        // A transaction that isn't in the history is reported as pending. That covers running
        // payments, since only successful ones are booked, but also failed and unknown ones.
        return { data: found ?? { tx: txid, status: EOnChainHistoryTxStatus.Pending } }
      },
      estimateFee: async () => refuse('There are no fees'),
      isUsualFee: async () => true,
      // The signed transaction is the order itself, written as JSON.
      send: ({ tx }) => this.pay(JSON.parse(tx)),
      describeRecipient: async () => ({ isContract: false, interacted: EServerInteractedStatus.UNKNOWN }),
      callNode: async () => refuse('There is no node'),
      mine: async () => {},
      stop: async () => {},
    }),
  }

  private async call({
    path,
    fields,
    token,
  }: {
    path: string
    fields: Fields
    token?: string
  }): Promise<unknown> {
    // For "/lightning/v1/invoices/config" this leaves "/invoices/config". A path without the
    // prefix leaves nothing and ends in the default case.
    const [, endpoint = ''] = path.split('/lightning/v1')
    const address = String(fields.address)
    switch (endpoint) {
      case '/invoices/config':
        return { maxSendAmount: 500_000 }
      case '/account/exist':
        return this.accounts.has(address)
      case '/account/sign-template':
        return this.createTemplate({ type: fields.signType, address })
      case '/account/create':
        // Throws unless the signature fits, so no account is stored without proof of its key.
        this.checkProof({ fields, type: 'register' })
        this.accounts.set(address, {
          hashPubKey: String(fields.hashPubKey),
          balance: firstCoins,
          history: [],
        })
        return true
      case '/account/auth': {
        const account = this.accounts.get(address) ?? refuse('Unknown account')
        // The timestamp is part of what was signed, so it has to be passed on for the message to
        // come out the same.
        this.checkProof({ fields, type: 'auth', extras: { timestamp: fields.timestamp } })
        if (account.hashPubKey !== fields.hashPubKey) refuse('Another account has this address')
        // Takes the place of the former token: an account has one valid token at a time.
        account.token = randomBytes(16).toString('hex')
        return { accessToken: account.token }
      }
      case '/account/auth/check':
        return this.findOwner(token)
      case '/payments/status': {
        this.findOwner(token)
        // Counted after the token check, so a request with an expired token doesn't use up a lost
        // answer.
        if (this.lostAnswers > 0) {
          this.lostAnswers -= 1
          refuse('Lost', 502)
        }
        // An unknown nonce is an ordinary answer with a status of its own, not a failure.
        const { status = ELnPaymentStatusEnum.NOT_FOUND_ORDER, data } =
          this.payments.get(Number(fields.nonce)) ?? {}
        return { status, data }
      }
      case '/payments/prepay-check': {
        const { balance } = this.getAccount(this.findOwner(token))
        // Answers true or refuses. With a balance of 100,000 an amount of 100,000 passes and
        // 100,001 doesn't.
        return balance >= Number(fields.amount) || refuse('Not enough sats')
      }
      case '/invoices/create':
        return this.createOwnInvoice({ owner: this.findOwner(token), fields })
      default: {
        // What is left is the lookup of one invoice: "/invoices/ab12" gives "ab12". The words
        // "config" and "create" would match as well, but their own cases come first.
        const [, paymentHash = ''] = /^\/invoices\/(\w+)$/.exec(endpoint) ?? refuse(`Nothing at ${path}`)
        this.findOwner(token)
        return this.describeInvoice(paymentHash)
      }
    }
  }

  private getAccount(owner: string): Account {
    return this.accounts.get(owner) ?? refuse('Unknown account')
  }

  private findOwner(token?: unknown): string {
    // The token is tested first because accounts that are logged out hold undefined, which a
    // request without a token would otherwise match.
    const [owner] = [...this.accounts].find(([, account]) => token && account.token === token) ?? []
    return owner ?? refuse('Log in again', EXPIRED_TOKEN)
  }

  private createTemplate({ type, address }: { type: unknown; address: string }): Fields {
    const template = { type, nonce: randomInt(1e9), randomSeed: randomInt(1e9), service: 'simulated' }
    // The address is kept here but not handed out. It ties the template to the account that asked
    // for it.
    this.templates.set(template.randomSeed, { ...template, address })
    return template
  }

  /** Each template is good for one signature. */
  private checkSignature({
    address,
    type,
    randomSeed,
    signature,
    extras,
  }: {
    address: string
    type: string
    randomSeed: unknown
    signature: unknown
    extras: Fields
  }): void {
    // The address is split off because the signed message starts from the template as it was
    // handed out, which lacks it.
    const { address: owner, ...template } =
      this.templates.get(Number(randomSeed)) ?? refuse('Unknown template')
    if (owner !== address || template.type !== type) refuse('The template was made for something else')
    // Both sides have to arrive at the same text, so the message is written with stableStringify
    // and doesn't hang on the order in which the fields were put together.
    const isValid = verifyBtcMessage({
      network: getBtcForkNetwork('btc'),
      message: stableStringify({ ...template, ...extras }),
      address,
      signature: String(signature),
    })
    if (!isValid) refuse('Wrong signature')
  }

  /**
   * For registering and logging in. The request calls the key hashPubKey, while the signed message
   * has it as pubkey.
   */
  private checkProof({ fields, type, extras }: { fields: Fields; type: string; extras?: Fields }): void {
    const { randomSeed, signature, hashPubKey: pubkey } = fields
    const address = String(fields.address)
    this.checkSignature({ address, type, randomSeed, signature, extras: { pubkey, address, ...extras } })
    // Reached only after a valid signature; a wrong one leaves the template in place for another
    // try.
    this.templates.delete(Number(randomSeed))
  }

  /**
   * Takes an order from signature to outcome. The payment is stored and charged first and ended
   * afterwards, because finish changes the stored object and gives the amount back on failure.
   */
  private async pay(order: Fields): Promise<string> {
    const { sign, signature, randomSeed, nonce, paymentHash, paymentRequest, expired, created } = order
    // The field named sign carries the access token; the signature has a field of its own.
    const owner = this.findOwner(sign)
    const extras = { paymentHash, paymentRequest, expired, created, nonce, randomSeed }
    // The template isn't deleted here, so the same signed order can arrive again and be answered
    // by its nonce below.
    this.checkSignature({ address: owner, type: 'transfer', randomSeed, signature, extras })
    const invoice = await decodeInvoice(String(paymentRequest))
    // The hash and the invoice are separate fields of the order, so they have to be compared
    // before the hash is used as the payment's name.
    if (getInvoiceTag(invoice, 'payment_hash') !== paymentHash) refuse('The hash belongs to another invoice')
    // The invoice's own amount comes first. The order's amount counts only where the invoice
    // leaves the choice to the payer.
    const amount = Number(getInvoiceAmount(invoice) ?? order.amount)
    // Noted before the check for repeats, so an order sent twice shows up twice.
    this.orders.push(String(paymentHash))
    const isKnown = this.payments.has(Number(nonce))
    // A repeat gets the same answer as the first time and isn't charged again.
    if (isKnown) return String(paymentHash)
    const payment = {
      owner,
      hash: String(paymentHash),
      amount,
      paidAt: Date.now(),
      status: ELnPaymentStatusEnum.PENDING,
    }
    this.payments.set(Number(nonce), payment)
    this.getAccount(owner).balance -= amount
    // The expiry is in seconds and the clock in milliseconds. An expired invoice fails at once,
    // even when the mood is slow.
    if (invoice.timeExpireDate * 1000 < Date.now()) this.finish(payment, 'invoice expired')
    else if (this.mood !== 'slow') {
      // In the slow mood neither branch runs, and the payment stays pending until finishPayments
      // is called.
      this.finish(payment, this.mood === 'paying' ? undefined : this.mood.failure)
    }
    return payment.hash
  }

  /**
   * Ends a payment. Of a balance of 100,000, an order of 3,000 has left 97,000; success keeps it
   * there and books the payment, failure brings it back to 100,000 and books nothing.
   */
  private finish(payment: Payment, failure?: string): void {
    // A hash that was paid before outweighs the outcome asked for: of two pending payments for one
    // invoice, the first to finish can succeed and the second is refunded.
    const reason = this.paidHashes.has(payment.hash) ? 'Invoice is already paid' : failure
    if (reason) {
      Object.assign(payment, { status: ELnPaymentStatusEnum.FAILED, data: { message: reason } })
      this.getAccount(payment.owner).balance += payment.amount
      return
    }
    payment.status = ELnPaymentStatusEnum.SUCCESS
    this.paidHashes.add(payment.hash)
    const { owner, amount, hash: paymentHash } = payment
    this.book({ owner, amount: -amount, paymentHash, type: EOnChainHistoryTxType.Send })
  }

  /**
   * The sign of the amount gives the direction: -3000 is listed under sends as "3000" from the
   * owner, 3000 under receives as "3000" to the owner.
   */
  private book({
    owner,
    amount: change,
    paymentHash,
    type,
    preimage,
  }: {
    owner: string
    amount: number
    paymentHash: string
    type: EOnChainHistoryTxType
    preimage?: string
  }): void {
    const account = this.getAccount(owner)
    const amount = String(Math.abs(change))
    const [from, to] = change < 0 ? [owner, 'lightning'] : ['lightning', owner]
    const transfer = { key: assetKey({ networkId: network.id, contract: '' }), token: '', from, to, amount }
    // The newest entry goes to the front, and the history is handed out in this order.
    account.history.unshift({
      networkId: network.id,
      tx: paymentHash,
      key: `${network.id}_${owner}_${paymentHash}`,
      status: EOnChainHistoryTxStatus.Success,
      type,
      label: type,
      from,
      to,
      sends: change < 0 ? [transfer] : [],
      receives: change < 0 ? [] : [transfer],
      timestamp: Math.floor(Date.now() / 1000),
      nonce: 0,
      value: amount,
      gasFee: '0',
      gasFeeFiatValue: '0',
      riskLevel: 0,
      preimage,
    })
  }

  private createOwnInvoice({ owner, fields }: { owner: string; fields: Fields }) {
    const amount = Number(fields.amount)
    // Sats become millisatoshis: 25 is written as 25,000.
    const invoice = createInvoice({ millisatoshis: amount * 1000, description: String(fields.description) })
    this.invoices.set(invoice.paymentHash, { ...invoice, owner, amount, isPaid: false })
    return this.describeInvoice(invoice.paymentHash)
  }

  private describeInvoice(paymentHash: string) {
    const invoice = this.invoices.get(paymentHash)
    // For an invoice made elsewhere, all that is known is whether it was paid from here. The
    // preimage is then looked up among all invoices that createInvoice has made, and an unpaid one
    // spreads false, which adds no field.
    if (!invoice) {
      const isPaid = this.paidHashes.has(paymentHash)
      const preimage = isPaid && { payment_preimage: revealPreimage(paymentHash) }
      return { payment_hash: paymentHash, is_paid: isPaid, ...preimage }
    }
    // The preimage proves the payment, so it is left out until the invoice is paid.
    return {
      payment_request: invoice.paymentRequest,
      payment_hash: paymentHash,
      is_paid: invoice.isPaid,
      ...(invoice.isPaid && { payment_preimage: invoice.preimage }),
    }
  }
}

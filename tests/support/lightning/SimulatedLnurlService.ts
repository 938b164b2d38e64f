/*
 * Plays the web side of LNURL for one shop, choosing by the path of the address it is asked for.
 * Paying takes two requests, first for the terms and then for an invoice. A withdrawal is settled
 * through the simulated Lightning service, so its invoice has to come from an account there. A
 * login must use a challenge that createLogin made, and the comments and keys received are
 * collected for reading afterwards.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { randomBytes } from 'node:crypto'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createInvoice } from './createInvoice'
import type { SimulatedLightningService } from './SimulatedLightningService'

const host = 'pay.example.com'
/**
 * Kept as one finished string, because invoices carry its hash: the text in the payment terms and
 * the text that is hashed must agree to the letter.
 */
const metadata = JSON.stringify([
  ['text/plain', 'A coffee'],
  ['text/identifier', `barista@${host}`],
])

/** Stands in for a shop that is paid, pays out and lets in by LNURL. */
export class SimulatedLnurlService {
  /** What its invoices are about, where it cheats. */
  cheat: { millisatoshis?: number; metadata?: string } = {}
  readonly comments: string[] = []
  /** The keys that have logged in. */
  readonly visitors: string[] = []
  readonly lightningAddress = `barista@${host}`
  readonly withdrawUrl = `lnurlw://${host}/withdraw`
  private readonly lightning: SimulatedLightningService
  private readonly challenges = new Set<string>()

  constructor({ lightning }: { lightning: SimulatedLightningService }) {
    this.lightning = lightning
  }

  /** An address to log in at, good for once. */
  createLogin(): string {
    const k1 = randomBytes(32).toString('hex')
    this.challenges.add(k1)
    return `lnurlp://${host}/login?tag=login&k1=${k1}&action=login`
  }

  async answer(address: string): Promise<Record<string, unknown>> {
    const { pathname, searchParams: query } = new URL(address)
    switch (pathname) {
      case '/.well-known/lnurlp/barista': {
        const callback = `https://${host}/invoice`
        // In millisatoshis, so 10 to 50,000 sats.
        const bounds = { minSendable: 10_000, maxSendable: 50_000_000, commentAllowed: 20 }
        return { tag: 'payRequest', callback, metadata, ...bounds }
      }
      case '/invoice': {
        const comment = query.get('comment')
        if (comment) this.comments.push(comment)
        const asked = { millisatoshis: Number(query.get('amount')), metadata }
        // The cheat is spread last and wins: with millisatoshis set to 1 the invoice is for 1,
        // whatever was asked.
        return { pr: createInvoice({ ...asked, ...this.cheat }).paymentRequest, routes: [] }
      }
      case '/withdraw': {
        const bounds = { minWithdrawable: 1000, maxWithdrawable: 2_000_000 }
        const callback = `https://${host}/payout`
        return { tag: 'withdrawRequest', callback, k1: 'voucher', defaultDescription: 'A voucher', ...bounds }
      }
      case '/payout':
        if (query.get('k1') !== 'voucher') return { status: 'ERROR', reason: 'Unknown voucher' }
        // An invoice that is unknown or already paid makes this call reject; it doesn't turn into
        // an ERROR answer.
        await this.lightning.payInvoice(query.get('pr') ?? '')
        return { status: 'OK' }
      case '/login':
        return this.logIn(query)
      default:
        return { status: 'ERROR', reason: 'Nothing here' }
    }
  }

  private logIn(query: URLSearchParams): Record<string, unknown> {
    const [k1 = '', key = '', signature = ''] = ['k1', 'key', 'sig'].map((name) => query.get(name) ?? '')
    const { hexToBytes } = bytesHelpers
    // Deleting comes first and is true only for a challenge that was still open. It is used up
    // even if the signature then turns out wrong. The signature is made over the bytes of k1
    // themselves, hence no hashing before the check.
    const isValid =
      this.challenges.delete(k1) &&
      secp256k1.verify(hexToBytes(signature), hexToBytes(k1), hexToBytes(key), {
        prehash: false,
        format: 'der',
      })
    if (!isValid) return { status: 'ERROR', reason: 'Wrong signature' }
    this.visitors.push(key)
    return { status: 'OK' }
  }
}

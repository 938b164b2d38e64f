/*
 * Makes signed BOLT11 invoices and remembers the preimage of each. The memory belongs to the
 * module, so whoever imports it can look up the preimage of an invoice that another caller
 * created. Each invoice is signed with a new random key, so no two can be traced to one node.
 */
import { createHash, randomBytes } from 'node:crypto'
import bolt11 from 'bolt11'

export type Invoice = { paymentRequest: string; paymentHash: string; preimage: string }

const networks = {
  bc: { bech32: 'bc', pubKeyHash: 0x00, scriptHash: 0x05, validWitnessVersions: [0, 1] },
  tb: { bech32: 'tb', pubKeyHash: 0x6f, scriptHash: 0xc4, validWitnessVersions: [0, 1] },
}

export const hash = (data: string | Uint8Array): string => createHash('sha256').update(data).digest('hex')

/**
 * From payment hash to preimage, both as hex. Nothing is removed, and a hash from elsewhere gives
 * undefined.
 */
const preimages = new Map<string, string>()

/** What the recipient of an invoice tells whoever has paid it. */
export const revealPreimage = (paymentHash: string): string | undefined => preimages.get(paymentHash)

/** An invoice of some node's, signed. */
export function createInvoice({
  millisatoshis,
  description = '',
  metadata,
  network = 'bc',
  expiresIn = 3600,
}: {
  /** Missing: the payer chooses. */
  millisatoshis?: number
  description?: string
  /** Of the service that is paid, in place of a description. */
  metadata?: string
  network?: keyof typeof networks
  /** In seconds. */
  expiresIn?: number
}): Invoice {
  const preimage = randomBytes(32)
  // Hashed as 32 raw bytes; hashing the hex text would give a hash that the preimage doesn't open.
  const paymentHash = hash(preimage)
  preimages.set(paymentHash, preimage.toString('hex'))
  // A negative expiresIn makes an invoice that has already run out. With -60 the timestamp lies 61
  // seconds back and the invoice lasts 1 second, so it ended 60 seconds ago; with 3600 it starts 1
  // second back and lasts the full hour.
  const unsigned = bolt11.encode(
    {
      network: networks[network],
      ...(millisatoshis !== undefined && { millisatoshis: String(millisatoshis) }),
      timestamp: Math.floor(Date.now() / 1000) + Math.min(expiresIn, 0) - 1,
      tags: [
        { tagName: 'payment_hash', data: paymentHash },
        { tagName: 'payment_secret', data: randomBytes(32).toString('hex') },
        metadata === undefined
          ? { tagName: 'description', data: description }
          : { tagName: 'purpose_commit_hash', data: hash(metadata) },
        { tagName: 'expire_time', data: Math.max(expiresIn, 1) },
      ],
    },
    true,
  )
  const { paymentRequest = '' } = bolt11.sign(unsigned, randomBytes(32).toString('hex'))
  return { paymentRequest, paymentHash, preimage: preimage.toString('hex') }
}

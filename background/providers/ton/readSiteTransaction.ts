/*
 * Checks a payment that a site asks for against the connected account, then lets `readTx` turn it
 * into the wallet's own form. The raw request is checked first; whether an address is for test
 * networks is known only after parsing, so that check comes last.
 */
import { tonDevice, tonMainNetwork } from '@bridge/tonMessages'
import { isSameAddress, parseAddress } from '@chains/ton/addresses/tonAddress'
import { readTx } from '@chains/ton/transactions/TonEncodedTx'
import type { TonEncodedTx } from '@chains/ton/transactions/TonEncodedTx'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { readOrRefuse } from '../readOrRefuse'

const [{ maxMessages }] = tonDevice.features

/** Without them it would be another payment than the site asks for. */
const hasUnknownParts = (message: unknown) => isPlainObject(message) && Boolean(message.extra_currency)

/** What a site wants to have paid. */
export const readSiteTransaction = ({
  transaction,
  from,
}: {
  transaction: unknown
  /** The connected account. */
  from: string
}): TonEncodedTx =>
  readOrRefuse(() => {
    const { valid_until: validUntil, network, from: wanted, messages } = readFields(transaction)
    // A missing network passes. A number and a text count alike, since both are compared as text.
    if (network != null && String(network) !== tonMainNetwork)
      throw new Error('The account is on another network')
    if (wanted != null && !isSameAddress(String(wanted), from))
      throw new Error('The site is connected to another account')
    if (Array.isArray(messages) && (messages.length > maxMessages || messages.some(hasUnknownParts))) {
      throw new Error('The wallet does not send this kind of transaction')
    }
    // `||` also turns a `valid_until` of 0 into undefined, so zero means that no time was given.
    const read = readTx({ from, messages, validUntil: validUntil || undefined })
    if (read.messages.some(({ address }) => parseAddress(address).isTestOnly)) {
      throw new Error('An address is for test networks only')
    }
    return read
  })

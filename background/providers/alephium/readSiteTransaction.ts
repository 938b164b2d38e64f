/*
 * Turns the untyped parameters of a site into an encoded transaction for one known signer. Account
 * and key type are checked first, then amounts are rewritten as strings at every depth, and only
 * this copy goes to readEncodedTx. All steps run inside readOrRefuse, so what they throw passes
 * through it.
 */
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { readEncodedTx } from '@chains/alph/transactions/encodedTx'
import type { EAlphTxType, EncodedTxAlph } from '@chains/alph/transactions/encodedTx'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { readOrRefuse } from '../readOrRefuse'

/** Sites write them as numbers, too. */
const amounts = new Set([
  'amount',
  'attoAlphAmount',
  'dustAmount',
  'gasPrice',
  'initialAttoAlphAmount',
  'issueTokenAmount',
])

const writeAmounts = (value: unknown, name = ''): unknown => {
  if (Array.isArray(value)) return value.map((item) => writeAmounts(item))
  if (isPlainObject(value)) {
    // The key travels down as the name: in { tokens: [{ amount: 5 }] } the 5 is read as a
    // quantity, while a bare number in a list has no name and stays as it is.
    return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, writeAmounts(field, key)]))
  }
  return amounts.has(name) && value !== undefined ? readQuantity({ name, value }).toString() : value
}

/** What a site wants to have sent or signed, as the confirmation takes it. */
export const readSiteTransaction = ({
  type,
  params,
  signerAddress,
}: {
  type: `${EAlphTxType}`
  params: unknown
  /** The connected account's. */
  signerAddress: string
}): EncodedTxAlph =>
  readOrRefuse(() => {
    const fields = readFields(params)
    if (fields.signerAddress !== signerAddress) throw new Error('The site is connected to another account')
    if ((fields.signerKeyType ?? 'default') !== 'default')
      throw new Error('The account has another kind of key')
    return readEncodedTx({ type, params: writeAmounts({ ...fields, signerKeyType: 'default' }) })
  })

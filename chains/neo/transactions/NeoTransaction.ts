/*
 * Gives the shape of a transaction and the readers that turn an unknown value into it. Each reader
 * gets the field's name for its error and throws on a wrong type instead of converting loosely.
 * readEncodedTx builds a new object from the fields it knows, so others don't get through and the
 * input is not changed.
 */
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export type NeoSigner = {
  account: string
  /** What the signature is good for, by names that commas divide. */
  scopes: string
  allowedcontracts?: string[]
  allowedgroups?: string[]
}
export type NeoWitness = { invocation: string; verification: string }

/** As nodes write it. Scripts are Base64, fees whole numbers of the smallest unit. */
export type NeoTransaction = {
  version: number
  nonce: number
  sysfee: string
  netfee: string
  /** No later one takes it. */
  validuntilblock: number
  signers: NeoSigner[]
  attributes: { type: string }[]
  script: string
  witnesses: NeoWitness[]
}

/**
 * Returns never, so it can stand as the last branch of an expression without widening its type.
 */
const refuse = (name: string): never => {
  throw new KelvraLocalError(`Not a NEO transaction: "${name}" can’t be read`)
}
/**
 * Unlike the shared helper of the same name, this one takes the field's name and throws for
 * anything but a plain object.
 */
const readFields = (name: string, value: unknown): Record<string, unknown> =>
  isPlainObject(value) ? value : refuse(name)
/**
 * An absent list is an empty one, but null is refused.
 */
const readList = (name: string, value: unknown): unknown[] =>
  value === undefined ? [] : Array.isArray(value) ? value : refuse(name)
const readText = (name: string, value: unknown): string => (typeof value === 'string' ? value : refuse(name))
/**
 * Whole numbers of 32 bits without a sign, so 4294967295 is the largest.
 */
const readNumber = (name: string, value: unknown): number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 0 && value < 2 ** 32 ? value : refuse(name)
/**
 * Takes text or a number and gives text: 1000 becomes "1000", while "1.5" and "-1" are refused. 18
 * digits at most stay within a signed 64-bit integer.
 */
const readFee = (name: string, value: unknown = '0'): string =>
  /^\d{1,18}$/.test(String(value)) ? String(value) : refuse(name)
const readTexts = (name: string, value: unknown) => readList(name, value).map((item) => readText(name, item))

/** Sites write some names in their own way. */
export function readSigner(value: unknown): NeoSigner {
  const signer = readFields('signers', value)
  // The names in lower case win; the others count only where those are undefined.
  const { scopes, allowedcontracts = signer.allowedContracts, allowedgroups = signer.allowedGroups } = signer
  // Refused and not dropped, because without its rules the signer would mean something else.
  if (signer.rules !== undefined) refuse('rules')
  // A scope of 1 becomes "1", which readTransfer treats like "CalledByEntry". The lists are added
  // only if given, so an absent one stays absent.
  return {
    account: readText('account', signer.account),
    scopes: typeof scopes === 'number' ? String(scopes) : readText('scopes', scopes),
    ...(allowedcontracts !== undefined && {
      allowedcontracts: readTexts('allowedcontracts', allowedcontracts),
    }),
    ...(allowedgroups !== undefined && { allowedgroups: readTexts('allowedgroups', allowedgroups) }),
  }
}

export function readEncodedTx(encodedTx: unknown): NeoTransaction {
  const tx = readFields('transaction', encodedTx)
  // Version and fees fall back to 0 and absent lists to empty ones, but nonce, last block and
  // script have no default and must be there.
  return {
    version: readNumber('version', tx.version ?? 0),
    nonce: readNumber('nonce', tx.nonce),
    sysfee: readFee('sysfee', tx.sysfee),
    netfee: readFee('netfee', tx.netfee),
    validuntilblock: readNumber('validuntilblock', tx.validuntilblock),
    signers: readList('signers', tx.signers).map(readSigner),
    attributes: readList('attributes', tx.attributes).map((item) => ({
      type: readText('attributes', readFields('attributes', item).type),
    })),
    script: readText('script', tx.script),
    witnesses: readList('witnesses', tx.witnesses).map((item) => {
      const { invocation, verification } = readFields('witnesses', item)
      return {
        invocation: readText('invocation', invocation),
        verification: readText('verification', verification),
      }
    }),
  }
}

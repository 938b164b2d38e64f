/*
 * Describes what can be asked of a node, and turns an unknown value into such a request or throws.
 * `readEncodedTx` relies on `checkIsTx`, which looks at the shape first and then at the fields
 * that belong to the type. The value itself is given back, neither copied nor changed.
 */
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { longestAddress } from '../addresses/longestAddress'

/**
 * The values are also the keys of tables that are looked up by type, so a value and its key have
 * to change together.
 */
export enum EAlphTxType {
  Transfer = 'Transfer',
  DeployContract = 'DeployContract',
  ExecuteScript = 'ExecuteScript',
  /** A site has had it built. */
  UnsignedTx = 'UnsignedTx',
}

/** All amounts are whole numbers of the smallest unit. */
type AlphToken = { id: string; amount: string }
/**
 * Serves for what is asked and for what a node has built, so that both can be compared by the same
 * function.
 */
export type AlphDestination = {
  address: string
  attoAlphAmount: string
  tokens?: AlphToken[]
  /** Milliseconds; until then nobody can spend it. */
  lockTime?: number
}

/**
 * Gas and price may be missing while a transaction is being prepared. Unless a site had it built,
 * the check before signing passes only when both are set.
 */
type Signed = { signerAddress: string; signerKeyType?: string; gasAmount?: number; gasPrice?: string }

/** What the network's node is to build. Only it knows which coins the account has. */
export type EncodedTxAlph =
  | { type: EAlphTxType.Transfer; params: Signed & { destinations: AlphDestination[] } }
  | {
      type: EAlphTxType.DeployContract
      params: Signed & {
        bytecode: string
        initialAttoAlphAmount?: string
        initialTokenAmounts?: AlphToken[]
        issueTokenAmount?: string
        issueTokenTo?: string
      }
    }
  | {
      type: EAlphTxType.ExecuteScript
      params: Signed & { bytecode: string; attoAlphAmount?: string; tokens?: AlphToken[] }
    }
  | { type: EAlphTxType.UnsignedTx; params: Signed & { unsignedTx: string } }

export function readEncodedTx(value: unknown): EncodedTxAlph {
  if (checkIsTx(value)) return value
  throw new KelvraLocalError('Not a transaction of Alephium')
}

const isShort = (value: unknown) => typeof value === 'string' && value.length <= longestAddress
/**
 * Digits and nothing else: `7` passes, while `-1`, `1.5` and an empty text don't. `BigInt` can
 * therefore read any amount that passes.
 */
const isAmount = (value: unknown) => typeof value === 'string' && /^\d+$/.test(value)
/**
 * Only `undefined` counts as absent. Null goes to the check, and fails the ones used here.
 */
const isOptional = (value: unknown, check: (present: unknown) => boolean) =>
  value === undefined || check(value)
const areTokens = (value: unknown) =>
  Array.isArray(value) &&
  value.every((token) => isPlainObject(token) && isShort(token.id) && isAmount(token.amount))

/**
 * The `Record` makes the compiler ask for an entry when a type is added.
 */
const fieldChecks: Record<EAlphTxType, (params: Record<string, unknown>) => boolean> = {
  // An empty list of destinations is refused, since a transfer has to pay someone.
  Transfer: ({ destinations }) =>
    Array.isArray(destinations) &&
    destinations.length > 0 &&
    destinations.every(
      (item) =>
        isPlainObject(item) &&
        isShort(item.address) &&
        isAmount(item.attoAlphAmount) &&
        isOptional(item.lockTime, Number.isSafeInteger) &&
        isOptional(item.tokens, areTokens),
    ),
  DeployContract: ({ bytecode, initialAttoAlphAmount, initialTokenAmounts, issueTokenAmount }) =>
    typeof bytecode === 'string' &&
    isOptional(initialAttoAlphAmount, isAmount) &&
    isOptional(initialTokenAmounts, areTokens) &&
    isOptional(issueTokenAmount, isAmount),
  ExecuteScript: ({ bytecode, attoAlphAmount, tokens }) =>
    typeof bytecode === 'string' && isOptional(attoAlphAmount, isAmount) && isOptional(tokens, areTokens),
  UnsignedTx: ({ unsignedTx }) => typeof unsignedTx === 'string',
}

/**
 * The order matters: `params` has to be an object before its fields are read, and `hasOwn` comes
 * before the lookup, so that a type such as `toString` doesn't find an inherited function.
 */
const checkIsTx = (value: unknown): value is EncodedTxAlph =>
  isPlainObject(value) &&
  isPlainObject(value.params) &&
  typeof value.params.signerAddress === 'string' &&
  Object.hasOwn(fieldChecks, String(value.type)) &&
  fieldChecks[value.type as EAlphTxType](value.params)

import { EMessageTypesEth, EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

type Signed = { unsignedMessage: Pick<UnsignedMessage, 'type' | 'message'> }

/** They let somebody take tokens. */
export enum EPrimaryTypePermit {
  Permit = 'Permit',
  PermitBatch = 'PermitBatch',
  PermitBatchTransferFrom = 'PermitBatchTransferFrom',
  PermitBatchWitnessTransferFrom = 'PermitBatchWitnessTransferFrom',
  PermitForAll = 'PermitForAll',
  PermitSingle = 'PermitSingle',
  PermitTransferFrom = 'PermitTransferFrom',
  PermitWitnessTransferFrom = 'PermitWitnessTransferFrom',
  ReceiveWithAuthorization = 'ReceiveWithAuthorization',
  TransferWithAuthorization = 'TransferWithAuthorization',
}

/** They offer something for sale. */
export enum EPrimaryTypeOrder {
  BulkOrder = 'BulkOrder',
  Order = 'Order',
  OrderComponents = 'OrderComponents',
}

/** Marketplaces name offers in their own ways. A root stands for many at once, and shows none of them. */
const otherOrderTypes = /(Intent|Offer|Order(s|ERC20)?)$|^(Maker|Root)$/

/**
 * A signature of one of these can pay by itself: shared wallets and exchanges carry it out, some networks take it as a
 * transaction, and lenders let others borrow against what the account has lent, or take it. Others let a key or a contract
 * act for the account from then on. An "Agent" is the hash of an order.
 */
const commandTypes =
  /^(AccountUpdate|Agent|Authorization|Delegation|.*ForwardRequest|MetaTransaction.*|(Packed)?UserOperation|SafeMessage|SafeTx|Transfer|Withdraw(al)?|(ZeroEx)?Transaction|HyperliquidTransaction:.+|(Add|Change|Link).*(Key|Signer)|.+Approval|.*Batch(ed)?Calls?|.+ERC2771|.+With(Authorization|Sig))$/

export const PRIMARY_TYPES_PERMIT: readonly string[] = Object.values(EPrimaryTypePermit)
export const PRIMARY_TYPES_ORDER: readonly string[] = Object.values(EPrimaryTypeOrder)

const typedData: readonly string[] = [EMessageTypesEth.TYPED_DATA_V3, EMessageTypesEth.TYPED_DATA_V4]

function readTypedData({ unsignedMessage: { type, message } }: Signed): Record<string, unknown> {
  if (!typedData.includes(type)) return {}
  try {
    const read: unknown = JSON.parse(message)
    return readFields(read)
  } catch {
    return {}
  }
}

/** What kind of typed data it is; null for all else. */
export function parsePrimaryType(signed: Signed): string | null {
  const { primaryType } = readTypedData(signed)
  return typeof primaryType === 'string' && primaryType ? primaryType : null
}

const hasPrimaryType = (signed: Signed, names: readonly string[]): boolean =>
  names.includes(parsePrimaryType(signed) ?? '')

export const isPrimaryTypePermitSign = (signed: Signed): boolean =>
  hasPrimaryType(signed, PRIMARY_TYPES_PERMIT)
export const isPrimaryTypeOrderSign = (signed: Signed): boolean =>
  hasPrimaryType(signed, PRIMARY_TYPES_ORDER) || otherOrderTypes.test(parsePrimaryType(signed) ?? '')

export const isCommandSign = (signed: Signed): boolean => commandTypes.test(parsePrimaryType(signed) ?? '')

/** Of the fields that a type has, whether one has such a name and type. */
const hasField = (fields: unknown[], named: RegExp, ofType: RegExp): boolean =>
  fields.some((field) => {
    const { name, type } = readFields(field)
    return named.test(String(name)) && ofType.test(String(type))
  })

/** A call is made in the signer's name by whoever has the signature. */
const isPaymentOrCall = (fields: unknown): boolean =>
  Array.isArray(fields) &&
  (hasField(fields, /(allowance|amount)s?$/i, /^u?int/) ||
    (hasField(fields, /^(to|target)$/i, /^address$/) && hasField(fields, /data$/i, /^bytes$/)))

/** A set of orders or payments has a name of its own, and so may whatever else moves an amount. */
export const isPaymentInside = (signed: Signed): boolean =>
  Object.entries(readFields(readTypedData(signed).types)).some(
    ([name, fields]) =>
      [...PRIMARY_TYPES_PERMIT, ...PRIMARY_TYPES_ORDER].includes(name) ||
      otherOrderTypes.test(name) ||
      commandTypes.test(name) ||
      isPaymentOrCall(fields),
  )

/**
 * Text in which no payment's hash can hide: nobody finds a hash of these characters alone. If all that a keyboard has
 * were allowed, a thief would find one within a day.
 */
const plainText = /^[\w !+,./:-]*$/

/** Wallets that are contracts have their owners sign the hash of a payment under a name of their own. */
function isHashInside(signed: Signed): boolean {
  const fields = readFields(readTypedData(signed).types)[parsePrimaryType(signed) ?? '']
  return (
    Array.isArray(fields) && fields.length === 1 && hasField(fields, /(hash|message|root)$/i, /^bytes(32)?$/)
  )
}

/**
 * A hash hides what is signed, and shared wallets pay by the signature of one. Whoever tries enough payments finds a hash
 * that reads as a text, but not as one of plain letters.
 */
export const isHashSign = (signed: Signed): boolean => {
  const { type, message } = signed.unsignedMessage
  if (type !== EMessageTypesEth.PERSONAL_SIGN) return isHashInside(signed)
  const isHex = /^0x(?:[\da-f]{2})+$/i.test(message)
  const bytes = isHex ? bytesHelpers.hexToBytes(message) : bytesHelpers.utf8ToBytes(message)
  return bytes.length === 32 && !plainText.test(String.fromCharCode(...bytes))
}

/** Contracts carry out what TON's cells say, and nobody can read them. */
export const isCellSign = ({ unsignedMessage: { type } }: Signed): boolean =>
  type === EMessageTypesTon.SIGN_DATA

/** The signature counts on a chain that isn't the one in use. */
export function isForAnotherChain({ networkId, ...signed }: Signed & { networkId?: string }): boolean {
  const { domain } = readTypedData(signed)
  const chainId = isPlainObject(domain) ? domain.chainId : undefined
  if (chainId == null || !networkId) return false
  try {
    return BigInt(String(chainId)) !== BigInt(networkHelpers.getNetworkChainId({ networkId }))
  } catch {
    return true
  }
}

/** It signs whatever the site wants, a payment, too. */
export const isEthSignType = ({ unsignedMessage }: Signed): boolean =>
  unsignedMessage.type === EMessageTypesEth.ETH_SIGN

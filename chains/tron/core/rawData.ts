/*
 * Describes the signed part of a Tron transaction as protobuf, so that it can be turned into bytes
 * and read back. A contract is packed twice: its value is encoded by the table for its type, and
 * these bytes then go, as hex, into an envelope with the type and a type URL. Reading goes the
 * other way, since the type must be known before the value can be decoded. The TypeScript types
 * are derived from the same tables, so the two can't drift apart.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import {
  flag,
  hex,
  message,
  named,
  optional,
  plain,
  repeated,
  text,
  wholeNumber,
} from '@shared/protobuf/protobuf'
import type { Kind, Message, ValueOf } from '@shared/protobuf/protobuf'
import { toHexAddress } from '../addresses/tronAddress'

// Transactions by Tron's published schema: `Tron.proto`, and the contracts beside it.

/** Nodes write base58 where they were asked for readable transactions. */
const address: Kind<string> = { write: (value) => hex.write(toHexAddress(String(value))), read: hex.read }
const resource = named({ BANDWIDTH: 0, ENERGY: 1, TRON_POWER: 2 })
/**
 * For the messages that have the owner as field 1. TransferAssetContract has it as field 2 and so
 * writes out its own.
 */
const owner = { owner_address: plain(1, address) }

/** What the wallet signs. Others are refused, such as the change of who may sign for an account. */
const contractTables = {
  TransferContract: message({ ...owner, to_address: plain(2, address), amount: plain(3, wholeNumber) }),
  TransferAssetContract: message({
    asset_name: plain(1, hex),
    owner_address: plain(2, address),
    to_address: plain(3, address),
    amount: plain(4, wholeNumber),
  }),
  TriggerSmartContract: message({
    ...owner,
    contract_address: plain(2, address),
    call_value: plain(3, wholeNumber),
    data: plain(4, hex),
    call_token_value: plain(5, wholeNumber),
    token_id: plain(6, wholeNumber),
  }),
  VoteWitnessContract: message({
    ...owner,
    votes: repeated(2, message({ vote_address: plain(1, address), vote_count: plain(2, wholeNumber) })),
  }),
  WithdrawBalanceContract: message(owner),
  UnfreezeBalanceContract: message({
    ...owner,
    resource: plain(10, resource),
    receiver_address: plain(15, address),
  }),
  FreezeBalanceV2Contract: message({
    ...owner,
    frozen_balance: plain(2, wholeNumber),
    resource: plain(3, resource),
  }),
  UnfreezeBalanceV2Contract: message({
    ...owner,
    unfreeze_balance: plain(2, wholeNumber),
    resource: plain(3, resource),
  }),
  WithdrawExpireUnfreezeContract: message(owner),
  CancelAllUnfreezeV2Contract: message(owner),
  DelegateResourceContract: message({
    ...owner,
    resource: plain(2, resource),
    balance: plain(3, wholeNumber),
    receiver_address: plain(4, address),
    lock: plain(5, flag),
    lock_period: plain(6, wholeNumber),
  }),
  UnDelegateResourceContract: message({
    ...owner,
    resource: plain(2, resource),
    balance: plain(3, wholeNumber),
    receiver_address: plain(4, address),
  }),
}

/**
 * These numbers, like the field numbers above, end up in the signed bytes: changing one changes
 * what is signed. A type added here also needs a table in `contractTables`, or `valueCodecs`
 * doesn't compile.
 */
const contractType = named({
  TransferContract: 1,
  TransferAssetContract: 2,
  VoteWitnessContract: 4,
  UnfreezeBalanceContract: 12,
  WithdrawBalanceContract: 13,
  TriggerSmartContract: 31,
  FreezeBalanceV2Contract: 54,
  UnfreezeBalanceV2Contract: 55,
  WithdrawExpireUnfreezeContract: 56,
  DelegateResourceContract: 57,
  UnDelegateResourceContract: 58,
  CancelAllUnfreezeV2Contract: 59,
})

type ContractType = ValueOf<typeof contractType>
type ContractValues = { [Type in ContractType]: ValueOf<(typeof contractTables)[Type]> }
/**
 * Makes a union with one member for each type, so that checking `type` also tells TypeScript which
 * fields `value` has.
 */
export type TronContract<Type extends ContractType = ContractType> = {
  [Each in Type]: {
    type: Each
    parameter: { type_url: string; value: ContractValues[Each] }
    /** Which of the owner's permissions the signers use. */
    Permission_id?: number
  }
}[Type]

/**
 * The same tables under a type that ties each codec to its contract type; the generic
 * `readContract` relies on this.
 */
const valueCodecs: { [Type in ContractType]: Message<ContractValues[Type]> } = contractTables

/** A contract whose value is still bytes: how to read them follows from the type. */
const envelope = message({
  type: plain(1, contractType),
  parameter: optional(2, message({ type_url: plain(1, text), value: plain(2, hex) })),
  Permission_id: plain(5, wholeNumber),
})

/**
 * The URL is made from the type, so a contract built here can't have a type and a URL that
 * disagree.
 */
export const buildContract = <Type extends ContractType>(
  type: Type,
  value: ContractValues[Type],
): TronContract<Type> => ({ type, parameter: { type_url: typeUrlOf(type), value } })

const typeUrlOf = (type: ContractType): string => `type.googleapis.com/protocol.${type}`

const contract: Kind<TronContract> = {
  write: (value) => {
    const parameter = isPlainObject(value) ? value.parameter : undefined
    if (!isPlainObject(value) || !isPlainObject(parameter)) throw new TypeError('Not a Tron contract')
    // Writing and reading the type turns an unknown value into one of the listed names, which can
    // then pick the codec.
    const type = contractType.read(contractType.write(value.type))
    // A contract named TransferContract whose URL names TriggerSmartContract is refused: its value
    // would be encoded by a table that the URL contradicts.
    if (parameter.type_url !== typeUrlOf(type)) throw new TypeError(`The parameter isn't of ${type}`)
    const bytes = valueCodecs[type].write(parameter.value)
    // The inner value goes into the envelope as hex because that field is of bytes. The spread
    // keeps `Permission_id` where there is one.
    return envelope.write({ ...value, parameter: { ...parameter, value: bytesHelpers.bytesToHex(bytes) } })
  },
  read: (wire) => {
    const { type, parameter, Permission_id } = envelope.read(wire)
    if (!type) throw new TypeError('A Tron contract without a type')
    // Without a parameter, the value is decoded from no bytes at all.
    const bytes = bytesHelpers.hexToBytes(parameter?.value ?? '')
    // A permission of 0 is left out, just like a missing one, so the field appears only when it
    // says something.
    return { ...readContract(type, bytes), ...(Permission_id && { Permission_id }) }
  },
}

/**
 * Generic, so that the decoded value and the type stay a matching pair for TypeScript.
 */
const readContract = <Type extends ContractType>(type: Type, bytes: Uint8Array): TronContract<Type> =>
  buildContract(type, valueCodecs[type].decode(bytes))

/** The part of a transaction that is signed, in the form of the nodes' JSON. */
export const rawData = message({
  ref_block_bytes: plain(1, hex),
  ref_block_hash: plain(4, hex),
  expiration: plain(8, wholeNumber),
  /** A memo. */
  data: plain(10, hex),
  contract: repeated(11, contract),
  timestamp: plain(14, wholeNumber),
  fee_limit: plain(18, wholeNumber),
})

/**
 * Follows from the codec: a field added to `rawData` appears here by itself.
 */
export type TronRawData = ValueOf<typeof rawData>

/*
 * Checks the shape of an unknown value and wraps its sign document and optional messages, or
 * throws if they fit neither kind. Small guards for texts, lists and coins make up the larger ones
 * for messages and for the amino and direct documents. They look at shapes alone: an amount has to
 * be a text, but whether it is a number isn't tested here.
 */
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import type {
  CosmosAminoMsg,
  CosmosAminoSignDoc,
  CosmosCoin,
  CosmosDirectSignDocHex,
  CosmosProtoMsg,
  CosmosTxMsgs,
} from './CosmosEncodedTx'
import { TransactionWrapper } from './TransactionWrapper'

/** The document itself stays as it came: each of its fields is signed, also those that the wallet doesn't know. */
export function readEncodedTx(encodedTx: unknown): TransactionWrapper {
  const { signDoc, msg } = readFields(encodedTx)
  // Messages may be missing, but if they are given they have to fit, or the whole transaction is
  // refused.
  if ((isAminoSignDoc(signDoc) || isDirectSignDoc(signDoc)) && (msg === undefined || isTxMsgs(msg))) {
    return new TransactionWrapper(signDoc, msg)
  }
  throw new KelvraLocalError('Not a Cosmos transaction')
}

const hasTexts = (value: Record<string, unknown>, ...names: string[]): boolean =>
  names.every((name) => typeof value[name] === 'string')

const isListOf = <Item>(list: unknown, isItem: (item: unknown) => item is Item): list is Item[] =>
  Array.isArray(list) && list.every(isItem)

const isCoin = (value: unknown): value is CosmosCoin =>
  isPlainObject(value) && hasTexts(value, 'denom', 'amount')

const isAminoMsg = (value: unknown): value is CosmosAminoMsg =>
  isPlainObject(value) && hasTexts(value, 'type') && 'value' in value

const isProtoMsg = (value: unknown): value is CosmosProtoMsg =>
  isPlainObject(value) && hasTexts(value, 'typeUrl', 'value')

const isTxMsgs = (value: unknown): value is CosmosTxMsgs =>
  isPlainObject(value) && isListOf(value.aminoMsgs, isAminoMsg) && isListOf(value.protoMsgs, isProtoMsg)

const isAminoSignDoc = (value: unknown): value is CosmosAminoSignDoc =>
  isPlainObject(value) &&
  hasTexts(value, 'chain_id', 'account_number', 'sequence', 'memo') &&
  isPlainObject(value.fee) &&
  hasTexts(value.fee, 'gas') &&
  isListOf(value.fee.amount, isCoin) &&
  isListOf(value.msgs, isAminoMsg)

/**
 * A document with `msgs` is kept out of this kind, because other code tells the two kinds apart by
 * that field alone.
 */
const isDirectSignDoc = (value: unknown): value is CosmosDirectSignDocHex =>
  isPlainObject(value) &&
  !('msgs' in value) &&
  hasTexts(value, 'bodyBytes', 'authInfoBytes', 'chainId', 'accountNumber')

/*
 * Reads and rewrites the amount of bank sends, whose protobuf messages are held as hex. Reading
 * looks through the first coin of every send, while writing builds the message anew, so that its
 * amino form in the sign document and its protobuf form carry the same amount.
 */
import { MsgSend } from 'cosmjs-types/cosmos/bank/v1beta1/tx'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { buildSendMsgs } from './buildSendMsgs'
import type { CosmosProtoMsg } from './CosmosEncodedTx'
import { TransactionWrapper } from './TransactionWrapper'

const readSend = ({ typeUrl, value }: CosmosProtoMsg): MsgSend | undefined =>
  typeUrl === MsgSend.typeUrl ? MsgSend.decode(bytesHelpers.hexToBytes(value)) : undefined

/** What a transaction that the wallet built sends of one coin, in that coin's own units. */
export const getSendAmount = ({ msg }: TransactionWrapper, denom: string): string | undefined =>
  msg?.protoMsgs.map((message) => readSend(message)?.amount[0]).find((coin) => coin?.denom === denom)?.amount

/** Only of a single send that the wallet built. */
export function setSendAmount({ signDoc, msg }: TransactionWrapper, amount: string): TransactionWrapper {
  const [message, ...others] = msg?.protoMsgs ?? []
  const send = message && readSend(message)
  const coin = send?.amount[0]
  // The rebuild gives one message, so others would be lost, and a document without `msgs` has no
  // field for the new one.
  if (!coin || others.length > 0 || !('msgs' in signDoc)) throw new KelvraLocalError('Invalid message type')
  const { fromAddress: from, toAddress: to } = send
  const changed = buildSendMsgs({ from, to, amount, denom: coin.denom })
  return new TransactionWrapper({ ...signDoc, msgs: changed.aminoMsgs }, changed)
}

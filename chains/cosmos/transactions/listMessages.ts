import { MsgRevoke } from 'cosmjs-types/cosmos/authz/v1beta1/tx'
import { MsgSend } from 'cosmjs-types/cosmos/bank/v1beta1/tx'
import { MsgWithdrawDelegatorReward } from 'cosmjs-types/cosmos/distribution/v1beta1/tx'
import { MsgVote } from 'cosmjs-types/cosmos/gov/v1beta1/tx'
import { MsgBeginRedelegate, MsgDelegate, MsgUndelegate } from 'cosmjs-types/cosmos/staking/v1beta1/tx'
import { MsgExecuteContract } from 'cosmjs-types/cosmwasm/wasm/v1/tx'
import { MsgTransfer } from 'cosmjs-types/ibc/applications/transfer/v1/tx'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { convertAminoMsgToDirect } from './convertAminoMsgToDirect'
import type { CosmosAminoSignDoc, CosmosCoin, CosmosDirectSignDocHex } from './CosmosEncodedTx'
import { readDirectSignDoc } from './TransactionWrapper'
import type { TransactionWrapper } from './TransactionWrapper'

export type MessageContent = {
  /** The last part of its kind's name, such as "MsgVote". */
  name: string
  /** Does no more than pay somebody. */
  isTransfer: boolean
  /** It takes no more than the coins that are told. */
  isExplained?: true
  /** Nothing for kinds that the wallet doesn't read. */
  moved?: { from: string; to: string; coins: CosmosCoin[] }
  /** What is asked of others on the way, or all of a kind that the wallet doesn't read. */
  details?: string
}

/**
 * Written twice, a coin has the parts of both for the chain, and here those of the second one: a large amount would be
 * shown as nothing.
 */
const checkCoin = (coin: CosmosCoin): CosmosCoin => {
  if (coin.denom && /^\d+$/.test(coin.amount)) return coin
  throw new KelvraLocalError('A coin of the transaction can’t be read')
}

/** Kinds that take coins from the account. */
const readers: Record<string, (bytes: Uint8Array) => Pick<MessageContent, 'moved' | 'details'>> = {
  [MsgSend.typeUrl]: (bytes) => {
    const { fromAddress: from, toAddress: to, amount } = MsgSend.decode(bytes)
    return { moved: { from, to, coins: amount.map(checkCoin) } }
  },
  [MsgTransfer.typeUrl]: (bytes) => {
    const { sender: from, receiver: to, token, memo } = MsgTransfer.decode(bytes)
    // The next chain may pass the coins on to whom the memo names.
    return { moved: { from, to, coins: [checkCoin(token)] }, details: memo }
  },
  [MsgExecuteContract.typeUrl]: (bytes) => {
    const { sender: from, contract: to, funds, msg } = MsgExecuteContract.decode(bytes)
    return { moved: { from, to, coins: funds.map(checkCoin) }, details: bytesHelpers.bytesToText(msg) }
  },
  [MsgDelegate.typeUrl]: (bytes) => {
    const { delegatorAddress: from, validatorAddress: to, amount } = MsgDelegate.decode(bytes)
    return { moved: { from, to, coins: [checkCoin(amount)] } }
  },
}

const createWriter = <Message>(codec: {
  typeUrl: string
  decode: (bytes: Uint8Array) => Message
  encode: (message: Message) => { finish: () => Uint8Array }
  toJSON: (message: Message) => unknown
}) => {
  const write = (bytes: Uint8Array): string | undefined => {
    const message = codec.decode(bytes)
    // With a part that is written twice, the chain would read another message.
    const isWhole = bytesHelpers.bytesToHex(codec.encode(message).finish()) === bytesHelpers.bytesToHex(bytes)
    return isWhole ? JSON.stringify(codec.toJSON(message)) : undefined
  }
  return [codec.typeUrl, write] as const
}

/** Kinds that take nothing. Their bytes would tell nobody whom a site chose, or how much. */
const writers = new Map([
  createWriter(MsgBeginRedelegate),
  createWriter(MsgRevoke),
  createWriter(MsgUndelegate),
  createWriter(MsgVote),
  createWriter(MsgWithdrawDelegatorReward),
])

const explained: ReadonlySet<string> = new Set([MsgDelegate.typeUrl, MsgTransfer.typeUrl, ...writers.keys()])

export const getMemo = ({ signDoc }: TransactionWrapper): string =>
  'msgs' in signDoc ? signDoc.memo : readDirectSignDoc(signDoc).txBody.memo

/** Unseen, it would go to whoever the site names as payer of the fee. */
function refuseTip(): never {
  throw new KelvraLocalError('The transaction gives a tip, which can’t be shown')
}

function readAminoMessages(signDoc: CosmosAminoSignDoc) {
  if (readFields(signDoc).tip != null) refuseTip()
  return signDoc.msgs.map((message) => ({
    ...convertAminoMsgToDirect(message),
    written: JSON.stringify(message.value),
  }))
}

function readDirectMessages(signDoc: CosmosDirectSignDocHex) {
  const { txBody, authInfo } = readDirectSignDoc(signDoc)
  if (authInfo.tip?.amount.length) refuseTip()
  return txBody.messages.map(({ typeUrl, value }) => {
    const hex = bytesHelpers.bytesToHex(value)
    return { typeUrl, value: hex, written: writers.get(typeUrl)?.(value) ?? hex }
  })
}

/** Chains on the way carry out such a memo, and the coins may end with somebody else than the one who is named. */
const isCommand = (memo = '') => memo.includes('{')

/** From what is signed, not from what the wallet keeps beside it. */
const readMessages = ({ signDoc }: TransactionWrapper) =>
  'msgs' in signDoc ? readAminoMessages(signDoc) : readDirectMessages(signDoc)

export const readWork = (txWrapper: TransactionWrapper): string[][] =>
  readMessages(txWrapper).map(({ typeUrl, value }) => [typeUrl, value])

export function listMessages(txWrapper: TransactionWrapper): MessageContent[] {
  return readMessages(txWrapper).map(({ typeUrl, value, written }) => {
    const read = Object.hasOwn(readers, typeUrl) ? readers[typeUrl] : undefined
    const content = read ? read(bytesHelpers.hexToBytes(value)) : { details: written }
    const isRead = read ? !isCommand(content.details) : written !== value
    return {
      name: typeUrl.split(/[./]/).at(-1) ?? typeUrl,
      isTransfer: typeUrl === MsgSend.typeUrl,
      ...(explained.has(typeUrl) && isRead && { isExplained: true }),
      ...content,
    }
  })
}

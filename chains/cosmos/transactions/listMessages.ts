import { MsgSend } from 'cosmjs-types/cosmos/bank/v1beta1/tx'
import { MsgDelegate } from 'cosmjs-types/cosmos/staking/v1beta1/tx'
import { MsgExecuteContract } from 'cosmjs-types/cosmwasm/wasm/v1/tx'
import { MsgTransfer } from 'cosmjs-types/ibc/applications/transfer/v1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { convertAminoMsgToDirect } from './convertAminoMsgToDirect'
import type { CosmosCoin } from './CosmosEncodedTx'
import { readDirectSignDoc } from './TransactionWrapper'
import type { TransactionWrapper } from './TransactionWrapper'

export type MessageContent = {
  /** The last part of its kind's name, such as "MsgVote". */
  name: string
  /** Does no more than pay somebody. */
  isTransfer: boolean
  /** Nothing for kinds that the wallet doesn't read. */
  moved?: { from: string; to: string; coins: CosmosCoin[] }
}

/** Kinds that take coins from the account. */
const readers: Record<string, (bytes: Uint8Array) => MessageContent['moved']> = {
  [MsgSend.typeUrl]: (bytes) => {
    const { fromAddress: from, toAddress: to, amount: coins } = MsgSend.decode(bytes)
    return { from, to, coins }
  },
  [MsgTransfer.typeUrl]: (bytes) => {
    const { sender: from, receiver: to, token } = MsgTransfer.decode(bytes)
    return { from, to, coins: [token] }
  },
  [MsgExecuteContract.typeUrl]: (bytes) => {
    const { sender: from, contract: to, funds: coins } = MsgExecuteContract.decode(bytes)
    return { from, to, coins }
  },
  [MsgDelegate.typeUrl]: (bytes) => {
    const { delegatorAddress: from, validatorAddress: to, amount } = MsgDelegate.decode(bytes)
    return { from, to, coins: [amount] }
  },
}

export const getMemo = ({ signDoc }: TransactionWrapper): string =>
  'msgs' in signDoc ? signDoc.memo : readDirectSignDoc(signDoc).txBody.memo

/** From what is signed, not from what the wallet keeps beside it. */
export function listMessages({ signDoc }: TransactionWrapper): MessageContent[] {
  const messages =
    'msgs' in signDoc
      ? signDoc.msgs.map(convertAminoMsgToDirect)
      : readDirectSignDoc(signDoc).txBody.messages.map(({ typeUrl, value }) => ({
          typeUrl,
          value: bytesHelpers.bytesToHex(value),
        }))
  return messages.map(({ typeUrl, value }) => {
    const read = Object.hasOwn(readers, typeUrl) ? readers[typeUrl] : undefined
    return {
      name: typeUrl.split(/[./]/).at(-1) ?? typeUrl,
      isTransfer: typeUrl === MsgSend.typeUrl,
      moved: read?.(bytesHelpers.hexToBytes(value)),
    }
  })
}

/*
 * Turns a message from its amino form, with snake_case fields, into the protobuf form that blocks
 * hold. A table keyed by amino type pairs each kind with its codec and a function that renames the
 * fields; the codec then encodes the result, which is returned as hex. Both the building of
 * payments and the listing of messages for display rely on it, so a field lost here would be
 * missing from both.
 */
import { MsgSend } from 'cosmjs-types/cosmos/bank/v1beta1/tx'
import { MsgWithdrawDelegatorReward } from 'cosmjs-types/cosmos/distribution/v1beta1/tx'
import { MsgVote } from 'cosmjs-types/cosmos/gov/v1beta1/tx'
import { MsgBeginRedelegate, MsgDelegate, MsgUndelegate } from 'cosmjs-types/cosmos/staking/v1beta1/tx'
import { MsgExecuteContract } from 'cosmjs-types/cosmwasm/wasm/v1/tx'
import { MsgTransfer } from 'cosmjs-types/ibc/applications/transfer/v1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { CosmosAminoMsg, CosmosProtoMsg } from './CosmosEncodedTx'

const { bytesToHex, bytesToText, utf8ToBytes } = bytesHelpers

type Fields = Record<string, unknown>
type Converter = { typeUrl: string; write: (value: Fields) => Uint8Array }

/**
 * The rename step must produce the camelCase names that fromJSON looks for. The codec fills a
 * missing field with its default instead of throwing, so a misspelled name would silently encode
 * as empty or zero.
 */
const createConverter = <Message>(
  codec: {
    typeUrl: string
    fromJSON: (value: unknown) => Message
    encode: (message: Message) => { finish: () => Uint8Array }
  },
  rename: (value: Fields) => Fields,
): Converter => ({
  typeUrl: codec.typeUrl,
  write: (value) => codec.encode(codec.fromJSON(rename(value))).finish(),
})

/**
 * Shared by three kinds. A reward withdrawal has no amount, and its codec reads the two addresses
 * alone.
 */
const renameDelegation = ({ delegator_address, validator_address, amount }: Fields) => ({
  delegatorAddress: delegator_address,
  validatorAddress: validator_address,
  amount,
})

/**
 * The keys are amino names, which can differ from the protobuf ones: "MsgWithdrawDelegationReward"
 * here is MsgWithdrawDelegatorReward there. In a contract call, msg goes through base64 because
 * fromJSON expects bytes in that form: {"a":1} ends up as the 7 bytes of its text. A transfer
 * without a timeout height leaves that field unset.
 */
const converters: Record<string, Converter> = {
  'cosmos-sdk/MsgSend': createConverter(MsgSend, ({ from_address, to_address, amount }) => ({
    fromAddress: from_address,
    toAddress: to_address,
    amount,
  })),
  'cosmos-sdk/MsgTransfer': createConverter(MsgTransfer, ({ timeout_height: height, ...value }) => ({
    sourcePort: value.source_port,
    sourceChannel: value.source_channel,
    token: value.token,
    sender: value.sender,
    receiver: value.receiver,
    timeoutHeight: isPlainObject(height)
      ? { revisionNumber: height.revision_number, revisionHeight: height.revision_height }
      : undefined,
    timeoutTimestamp: value.timeout_timestamp,
    memo: value.memo,
  })),
  'cosmos-sdk/MsgDelegate': createConverter(MsgDelegate, renameDelegation),
  'cosmos-sdk/MsgUndelegate': createConverter(MsgUndelegate, renameDelegation),
  'cosmos-sdk/MsgWithdrawDelegationReward': createConverter(MsgWithdrawDelegatorReward, renameDelegation),
  'cosmos-sdk/MsgBeginRedelegate': createConverter(MsgBeginRedelegate, (value) => ({
    delegatorAddress: value.delegator_address,
    validatorSrcAddress: value.validator_src_address,
    validatorDstAddress: value.validator_dst_address,
    amount: value.amount,
  })),
  'cosmos-sdk/MsgVote': createConverter(MsgVote, ({ proposal_id, voter, option }) => ({
    proposalId: proposal_id,
    voter,
    option,
  })),
  'wasm/MsgExecuteContract': createConverter(MsgExecuteContract, (value) => ({
    sender: value.sender,
    contract: value.contract,
    // An object there, the bytes of its text here.
    msg: bytesToText(utf8ToBytes(JSON.stringify(value.msg)), 'base64'),
    // Secret Network has a name of its own for them.
    funds: value.funds ?? value.sent_funds,
  })),
}

/** A kind that isn't known keeps its name. Its value is empty unless it is text. */
export function convertAminoMsgToDirect({ type, value }: CosmosAminoMsg): CosmosProtoMsg {
  // Looks at own keys only: a type called "constructor" would otherwise find what each object
  // inherits.
  const converter = Object.hasOwn(converters, type) ? converters[type] : undefined
  if (!converter || !isPlainObject(value)) {
    // A known kind whose value isn't a plain object ends here too, and then keeps its amino name
    // instead of getting a type URL.
    return { typeUrl: type, value: typeof value === 'string' ? value : '' }
  }
  return { typeUrl: converter.typeUrl, value: bytesToHex(converter.write(value)) }
}

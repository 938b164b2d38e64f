import { convertAminoMsgToDirect } from './convertAminoMsgToDirect'
import type { CosmosTxMsgs } from './CosmosEncodedTx'

/** A payment of the coin or of any token. */
export function buildSendMsgs({
  from,
  to,
  amount,
  denom,
}: {
  from: string
  to: string
  /** In the denomination's own units. */
  amount: string
  denom: string
}): CosmosTxMsgs {
  const value = { from_address: from, to_address: to, amount: [{ denom, amount }] }
  const message = { type: 'cosmos-sdk/MsgSend', value }
  return { aminoMsgs: [message], protoMsgs: [convertAminoMsgToDirect(message)] }
}

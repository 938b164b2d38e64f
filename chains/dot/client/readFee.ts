import { u128, u32 } from '@polkadot-api/substrate-bindings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { joinBytes } from '../core/extrinsic'
import { readSignedTx } from '../transactions/readSignedTx'
import type { ClientDot } from './ClientDot'
import { readText } from './readText'

const { bytesToHex, hexToBytes } = bytesHelpers

/** What a signed transaction costs, in the coin's smallest unit. */
export async function readFee({ client, tx }: { client: ClientDot; tx: Uint8Array }): Promise<bigint> {
  const ask = async (name: string, bytes: Uint8Array) => {
    const params = [name, hexHelpers.hexlify(joinBytes([bytes, u32.enc(tx.length)]))]
    return hexToBytes(readText(name, await client.ask('state_call', params)))
  }
  try {
    // The fee comes last, behind what it is reckoned from.
    return u128.dec((await ask('TransactionPaymentApi_query_info', tx)).slice(-16))
  } catch (error) {
    const { runtime } = await client.getRuntime()
    const call = readSignedTx({ runtime, tx: bytesToHex(tx) })
    if (!call) throw error
    const [hasFee, ...details] = await ask(
      'TransactionPaymentCallApi_query_call_fee_details',
      hexToBytes(call.method),
    )
    if (!hasFee) return 0n
    // For being there, for its length and for its work.
    return [0, 16, 32].reduce(
      (sum, start) => sum + u128.dec(Uint8Array.from(details.slice(start, start + 16))),
      0n,
    )
  }
}

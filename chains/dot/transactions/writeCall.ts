import { compact } from '@polkadot-api/substrate-bindings'
import { UnreadableAnswerError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readAddress } from '../addresses/dotAddress'
import type { Runtime } from '../runtime/readRuntime'
import { encodeTransfer } from './transfers'
import type { Transfer } from './transfers'

const { dot, assethubPolkadot, assethubKusama } = presetNetworksMap
const hub = { coin: 10, assets: 50 }
/** The numbers by which networks know their parts. They keep them: devices have them built in. */
export const partsByNetwork: Readonly<Record<string, { coin: number; assets?: number }>> = {
  [dot.id]: { coin: 5 },
  [assethubPolkadot.id]: hub,
  [assethubKusama.id]: hub,
}

type CallParams = { networkId: string; runtime: Runtime; transfer: Transfer & { units: bigint } }

/**
 * A node tells how its network writes calls. One that lies could have a payment's bytes mean another call, such as one
 * that gives everything away, while the wallet reads them as the payment. So they are held against this. Of networks whose
 * parts aren't known, the node names the one for the coin, which has the same calls everywhere.
 */
function writeKnownCall({
  told,
  networkId,
  runtime,
  transfer: { assetId, to, units, keepAlive },
}: CallParams & { told: string }): string {
  const parts = partsByNetwork[networkId]
  if (!parts && assetId !== undefined) return told
  const { coin, assets = 0 } = parts ?? { coin: bytesHelpers.hexToBytes(told)[0] ?? 0 }
  const kindOfAddress = parts || runtime.address.isTagged ? [0] : []
  const call =
    assetId === undefined
      ? [coin, keepAlive ? 3 : 0]
      : [assets, keepAlive ? 9 : 8, ...compact.enc(Number(assetId))]
  const publicKey = bytesHelpers.hexToBytes(readAddress(to)?.publicKey ?? '')
  return hexHelpers.hexlify(Uint8Array.from([...call, ...kindOfAddress, ...publicKey, ...compact.enc(units)]))
}

/** What a payment does, as its network reads it: a call in SCALE. */
export function writeCall(params: CallParams): string {
  const told = encodeTransfer(params)
  if (told === writeKnownCall({ ...params, told })) return told
  throw new UnreadableAnswerError('The node describes another network than this one')
}

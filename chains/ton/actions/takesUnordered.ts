import type { Order } from '../../base/actions/readOrder'
import { askInTime } from '../../base/nodes/askInTime'
import { isSameAddress } from '../addresses/tonAddress'
import { readBagOfCellsText } from '../cells/bagOfCells'
import { CellReader } from '../cells/CellReader'
import type { ClientTon } from '../client/ClientTon'
import { JETTON_TRANSFER } from '../messages/encodeJettonPayload'
import type { TonMessage } from '../transactions/TonEncodedTx'

// By TEP-62 and TEP-74.
const NFT_TRANSFER = 0x5fcc3d14
const JETTON_BURN = 0x595f07bc

function readOperation(payload: string): number | undefined {
  try {
    return Number(new CellReader(readBagOfCellsText(payload)).readUint(32))
  } catch {
    return undefined
  }
}

/**
 * Whether an order gives an NFT away, or jettons that it doesn't trade. Exchanges that count coins as jettons take the same
 * message at a contract of their own.
 */
export async function takesUnordered({
  messages,
  owner,
  order: { sold },
  client,
}: {
  messages: Pick<TonMessage, 'address' | 'payload'>[]
  owner: string
  order: Order
  client: Pick<ClientTon, 'findJetton'>
}): Promise<boolean> {
  const found = await Promise.all(
    messages.map(async ({ address, payload }) => {
      const operation = payload && readOperation(payload)
      if (operation === NFT_TRANSFER) return true
      if (sold === undefined || (operation !== JETTON_TRANSFER && operation !== JETTON_BURN)) return false
      const held = await askInTime(() => client.findJetton({ jettonWallet: address, owner }))
      return held !== undefined && !(sold && isSameAddress(held.master, sold))
    }),
  )
  return found.includes(true)
}

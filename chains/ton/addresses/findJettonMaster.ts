import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'
import { CellReader } from '../cells/CellReader'
import { buildStateInit } from './buildStateInit'
import { parseAddress, writeAddressForms } from './tonAddress'

/** In bits: some jettons can be locked, and keep that before the balance. */
const lockWidths = [0, 4]
const countWidth = 4

/**
 * Which jetton a contract holds, proven by its address: that is the hash of what the contract began with, when it held
 * nothing yet. No node can tell something else. Nothing for contracts that keep their data in another way.
 */
export function findJettonMaster({
  address,
  code,
  data,
}: {
  address: string
  /** As they are now. */
  code: Cell
  data: Cell
}): string | undefined {
  const start = bytesHelpers.bytesToHex(parseAddress(address).hash)
  for (const lockWidth of lockWidths) {
    const reader = new CellReader(data)
    reader.readUint(lockWidth)
    reader.readCoins()
    const rest = reader.readRest()
    const empty = new CellBuilder()
      .storeUint(0, lockWidth + countWidth)
      .storeContent(rest)
      .build()
    if (bytesHelpers.bytesToHex(buildStateInit({ code, data: empty }).hash) !== start) continue
    const parties = new CellReader(rest)
    const [owner, master] = [parties.readAddress(), parties.readAddress()]
    if (owner && master) return writeAddressForms(master).bounceAddress
  }
  return undefined
}

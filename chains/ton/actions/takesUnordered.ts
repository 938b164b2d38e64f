import { readBagOfCellsText } from '../cells/bagOfCells'
import { CellReader } from '../cells/CellReader'
import type { TonMessage } from '../transactions/TonEncodedTx'

/** By TEP-62. */
const NFT_TRANSFER = 0x5fcc3d14

function givesNFT(payload: string): boolean {
  try {
    return Number(new CellReader(readBagOfCellsText(payload)).readUint(32)) === NFT_TRANSFER
  } catch {
    return false
  }
}

/** Whether an order gives an NFT away. The page names jettons and coins. */
export const takesUnordered = (messages: Pick<TonMessage, 'payload'>[]): boolean =>
  messages.some(({ payload }) => payload && givesNFT(payload))

import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeLittleEndian } from '../../base/numbers/writeLittleEndian'
import { isOf, tokenPrograms } from '../core/deployments'
import { isSameScript } from '../transactions/ckbTx'
import type { CkbCell, CkbScript } from '../transactions/ckbTx'

// A token's cells name it by the arguments of their type, and begin with its amount: Simple UDT (Nervos RFC 25) and
// Extensible UDT.

const AMOUNT_LENGTH = 16

export const writeTokenAmount = (amount: bigint): string =>
  `0x${bytesHelpers.bytesToHex(writeLittleEndian(amount, AMOUNT_LENGTH))}`

/** Nothing for cells that hold no token. */
export function readTokenAmount({ type, data }: { type?: CkbScript; data: string }): bigint | undefined {
  if (!type || !tokenPrograms.some((program) => isOf(program, type))) return undefined
  const bytes = bytesHelpers.hexToBytes(data).subarray(0, AMOUNT_LENGTH)
  return bytes.length < AMOUNT_LENGTH
    ? undefined
    : bytes.reduceRight((amount, byte) => (amount << 8n) | BigInt(byte), 0n)
}

type TokenCells = { type: CkbScript; cells: CkbCell[]; sum: bigint }

/** Cells with enough of a token, the fullest first. Nothing where there isn't enough. */
export function chooseTokenCells({
  cells,
  id,
  amount,
}: {
  cells: readonly CkbCell[]
  id: string
  amount: bigint
}): TokenCells | undefined {
  const owned = cells.flatMap((cell) => {
    const { type } = cell.cellOutput
    const held = readTokenAmount({ type, data: cell.data })
    // What stands behind the amount means something to the token's program, and would be lost.
    const isPlain = cell.data.length === 2 + 2 * AMOUNT_LENGTH
    return type && held && isPlain && type.args.toLowerCase() === id.toLowerCase()
      ? [{ cell, type, held }]
      : []
  })
  const sorted = owned.toSorted((a, b) => (a.held < b.held ? 1 : -1))
  // The two standards have tokens of their own, which can't be paid together.
  for (const { type } of sorted) {
    const chosen: TokenCells = { type, cells: [], sum: 0n }
    for (const { cell, held, type: other } of sorted) {
      if (chosen.sum >= amount || !isSameScript(type, other)) continue
      chosen.cells.push(cell)
      chosen.sum += held
    }
    if (chosen.sum >= amount) return chosen
  }
  return undefined
}

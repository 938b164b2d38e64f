import { KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { getTxId } from '../core/signTx'
import type { CkbCell, CkbOutput, CkbTx } from '../transactions/ckbTx'
import { writeOutput } from '../transactions/writeTx'

const write = (output: CkbOutput, data = '') =>
  bytesHelpers.bytesToHex(writeOutput(output)) + data.toLowerCase()

/**
 * A signature covers neither what its cells are worth nor what they hold. Where a node tells less, the rest would become
 * the fee, and a token would be gone. The ids of the transactions that made them can't be forged.
 */
export function checkCells({ cells, txs }: { cells: readonly CkbCell[]; txs: readonly CkbTx[] }): void {
  const byId = new Map(txs.map((tx) => [getTxId(tx), tx]))
  const isTrue = ({ outPoint: { txHash, index }, cellOutput, data }: CkbCell) => {
    const { outputs = [], outputsData = [] } = byId.get(txHash) ?? {}
    const output = outputs[Number(index)]
    return output && write(output, outputsData[Number(index)]) === write(cellOutput, data)
  }
  if (!cells.every(isTrue)) throw new KelvraInternalError({ key: ETranslations.feedback_failed_to_get_utxos })
}

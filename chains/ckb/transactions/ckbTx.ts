import { isPlainObject } from '@shared/helpers/isPlainObject'

// As the chain's own libraries write a transaction. All texts but names are hex with "0x".

export type HashType = 'data' | 'type' | 'data1' | 'data2'

/** Names a program and what it is to go by: as a lock, who may spend a cell; as a type, what may become of it. */
export type CkbScript = { codeHash: string; hashType: HashType; args: string }

export type CkbOutPoint = { txHash: string; index: string }
export type CkbCellDep = { outPoint: CkbOutPoint; depType: 'code' | 'depGroup' }
/** The capacity is in shannons. */
export type CkbOutput = { capacity: string; lock: CkbScript; type?: CkbScript }

/** An output that nobody has spent yet. */
export type CkbCell = { outPoint: CkbOutPoint; cellOutput: CkbOutput; data: string }

export type CkbTx = {
  version: string
  cellDeps: CkbCellDep[]
  headerDeps: string[]
  inputs: { since: string; previousOutput: CkbOutPoint }[]
  outputs: CkbOutput[]
  /** One for each output. */
  outputsData: string[]
  witnesses: string[]
}

/** As far as it takes to write it as bytes. */
export const isTx = (value: unknown): value is CkbTx =>
  isPlainObject(value) &&
  [value.cellDeps, value.headerDeps, value.inputs, value.outputs, value.outputsData].every(Array.isArray)

export const isSameScript = (a: CkbScript, b: CkbScript): boolean =>
  a.codeHash === b.codeHash && a.hashType === b.hashType && a.args.toLowerCase() === b.args.toLowerCase()

/** Whatever else a cell holds would be lost with its coins. */
export const hasCoinsOnly = ({ cellOutput, data }: Pick<CkbCell, 'cellOutput' | 'data'>): boolean =>
  !cellOutput.type && data === '0x'

export const sumCapacities = (outputs: readonly Pick<CkbOutput, 'capacity'>[]): bigint =>
  outputs.reduce((sum, { capacity }) => sum + BigInt(capacity), 0n)

export const sumCells = (cells: readonly CkbCell[]): bigint =>
  sumCapacities(cells.map(({ cellOutput }) => cellOutput))

/** So other parts name coins. */
export const toCoin = ({ txHash: txid, index }: CkbOutPoint) => ({ txid, vout: Number(index) })

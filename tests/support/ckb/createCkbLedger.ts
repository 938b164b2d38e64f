/*
 * Plays a CKB node in memory: fund makes cells out of nothing, accept spends them and adds new
 * ones, and answer and readBalance serve what is left. The list utxos is shared by all of these
 * and keeps spent cells too, marked with their spender's id. A payment passes its checks first and
 * changes the lists last, so a refused one leaves no trace. While chain.control.hold is set, newly
 * accepted payments count as pending, and the lookups still show the cells as they were before
 * them.
 */
import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'
import { blockchain, utils } from '@ckb-lumos/base'
import type { Cell, Script, Transaction } from '@ckb-lumos/base'
import { common } from '@ckb-lumos/common-scripts'
import { predefined } from '@ckb-lumos/config-manager'
import { key } from '@ckb-lumos/hd'
import {
  createTransactionSkeleton,
  encodeToAddress,
  minimalCellCapacityCompatible,
  parseAddress,
} from '@ckb-lumos/helpers'
import { ParamsFormatter } from '@ckb-lumos/rpc'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import { createScriptedChain } from '../createScriptedChain'

/**
 * A spent cell stays in the list with spentBy set, because it still has to be shown as live while
 * its spender waits for a block.
 */
type Utxo = Cell & { txid: string; vout: number; spentBy?: string }
type CkbPayment = {
  txid: string
  outputs: { lock: Script; capacity: string; amount?: bigint }[]
  fee: bigint
}

const config = predefined.LINA
const { SUDT, XUDT } = config.SCRIPTS

export const seal = { address: `0x${'5e'.repeat(32)}`, symbol: 'SEAL', decimals: 8 }
/** Of the older standard. */
export const old = { address: `0x${'01'.repeat(32)}`, symbol: 'OLD', decimals: 2 }

const refuse = (words: string): never => {
  throw new Error(words)
}
const readLock = (address: string): Script => parseAddress(address, { config })
/**
 * Compares the JSON text, so the fields must stand in the same order on both sides: codeHash,
 * hashType, args. Two missing scripts are the same.
 */
const isSame = (a: Script | undefined, b: Script | undefined) => JSON.stringify(a) === JSON.stringify(b)
const writeHex = (value: bigint | number) => `0x${value.toString(16)}`
const createId = () => `0x${bytesToHex(randomBytes(32))}`

export const createLock = (codeHash = config.SCRIPTS.SECP256K1_BLAKE160.CODE_HASH, length = 20): Script => ({
  codeHash,
  hashType: 'type',
  args: `0x${bytesToHex(randomBytes(length))}`,
})
export const createFriend = (): string => encodeToAddress(createLock(), { config })

/**
 * Gives undefined, not 0, for a cell without a token type. The amount is a 16-byte little-endian
 * number in the cell's data.
 */
const readTokens = ({ cellOutput: { type }, data }: Pick<Cell, 'cellOutput' | 'data'>) =>
  type && [XUDT.CODE_HASH, SUDT.CODE_HASH].includes(type.codeHash)
    ? utils.readBigUInt128LECompatible(data).toBigInt()
    : undefined

/** Nodes write all names their own way. */
const toNodeForm = (value: unknown): unknown => {
  const text = JSON.stringify(value, (name, item) => (name === 'spentBy' ? undefined : item))
  // Matches a small letter and a capital only where letters and then a quote and colon follow, so
  // names change and values don't: codeHash becomes code_hash.
  return JSON.parse(text.replaceAll(/[a-z][A-Z](?=[a-zA-Z]*":)/g, ([a, b = '']) => `${a}_${b.toLowerCase()}`))
}

/** The network's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createCkbLedger({
  firstCoins,
}: { /** Of every account, with a token beside them; none when missing. */ firstCoins?: string } = {}) {
  const utxos: Utxo[] = []
  const payments: CkbPayment[] = []
  /** What came while blocks were held back. */
  const waiting = new Set<string>()

  const txs = new Map<string, Transaction>()
  // The id is the hash of the raw transaction, without witnesses, so signing doesn't change it.
  const keep = (transaction: Transaction) => {
    const txid = utils.ckbHash(blockchain.RawTransaction.pack(transaction))
    txs.set(txid, transaction)
    return txid
  }

  // Takes coins in whole CKB: '142' becomes 14,200,000,000 of the smallest units, written as
  // 0x34e62ce00. Token amounts are already in smallest units.
  const fund = (address: string, coins: string, token?: { id: string; amount: bigint; isOld?: boolean }) => {
    const { CODE_HASH: codeHash, HASH_TYPE: hashType } = token?.isOld ? SUDT : XUDT
    const type = token && ({ codeHash, hashType, args: token.id } as const)
    const cellOutput = {
      capacity: writeHex(BigInt(toDecimal(coins).shiftedBy(8).toFixed())),
      lock: readLock(address),
      ...(type && { type }),
    }
    const data = token ? utils.toBigUInt128LECompatible(token.amount) : '0x'
    // With no inputs, two equal fundings of one address would have the same id. The random header
    // dependency keeps them apart.
    const txid = keep({
      version: '0x0',
      cellDeps: [],
      headerDeps: [createId()],
      inputs: [],
      outputs: [cellOutput],
      outputsData: [data],
      witnesses: [],
    })
    const utxo: Utxo = { txid, vout: 0, outPoint: { txHash: txid, index: '0x0' }, cellOutput, data }
    utxos.push(utxo)
    return utxo
  }
  // Waiting ids matter only while hold is set; clearing it puts all of them into blocks at once.
  const isInBlock = (txid: string) => !chain.control.hold || !waiting.has(txid)
  // A cell counts once its maker is in a block and until its spender is. During a hold, the old
  // cell is therefore still listed and the change is not.
  const listUnspent = (lock: Script) =>
    utxos.filter(
      ({ txid, spentBy, cellOutput }) =>
        isSame(cellOutput.lock, lock) && isInBlock(txid) && !(spentBy && isInBlock(spentBy)),
    )

  async function accept(text: string): Promise<string> {
    const transaction: Transaction = JSON.parse(text)
    const txid = utils.ckbHash(blockchain.RawTransaction.pack(transaction))
    // Comes before the inputs are looked up: a payment sent twice would otherwise be refused for
    // inputs that it spent itself.
    if (payments.some((payment) => payment.txid === txid)) {
      refuse(
        `PoolRejectedDuplicatedTransaction: Transaction(Byte32(${txid})) already exists in transaction_pool`,
      )
    }
    // Goes by spentBy alone, without asking for a block. Change from a waiting payment can thus be
    // spent, while a cell that a waiting payment took can't, although it is still listed.
    const find = ({ txHash, index }: { txHash: string; index: string }) =>
      utxos.find((utxo) => utxo.txid === txHash && utxo.vout === Number(index) && !utxo.spentBy) ??
      refuse(`TransactionFailedToResolve: Resolve failed Unknown(OutPoint(${txHash}${index}))`)
    const spent = transaction.inputs.map(({ previousOutput }) => find(previousOutput))

    // The last 130 hex digits of the first witness are the 65 bytes of a recoverable signature.
    const signature = transaction.witnesses[0]?.slice(-130) ?? ''
    // What was signed is a hash over the witness with zeros in the signature's place, so these
    // must be back before the message is computed.
    const witnesses = transaction.witnesses.with(
      0,
      `${transaction.witnesses[0]?.slice(0, -130)}${'0'.repeat(130)}`,
    )
    const skeleton = common.prepareSigningEntries(
      await createTransactionSkeleton({ ...transaction, witnesses }, find),
      { config },
    )
    // One entry stands for one group of inputs with the same lock, so inputs of a second owner are
    // refused. The key recovered from the signature has to hash to the args of the first input's
    // lock.
    const entries = skeleton.get('signingEntries').toArray()
    const owner = entries[0] && key.recoverFromSignature(entries[0].message, `0x${signature}`)
    const { lock } = spent[0]?.cellOutput ?? {}
    if (entries.length !== 1 || !owner || key.publicKeyToBlake160(owner) !== lock?.args) {
      refuse(
        'TransactionFailedToVerify: Verification failed Script(TransactionScriptError { error code -31 })',
      )
    }

    const outputs = transaction.outputs.map((cellOutput, vout) => ({
      cellOutput,
      data: transaction.outputsData[vout] ?? '0x',
    }))
    for (const output of outputs) {
      // Each byte that a cell takes up needs one CKB. A plain cell of a 20-byte lock needs 61, and
      // one with a 32-byte token id and its amount needs 61 + 65 + 16 = 142.
      if (minimalCellCapacityCompatible(output).gt(output.cellOutput.capacity))
        refuse('InsufficientCellCapacity')
      const { type } = output.cellOutput
      const isOfType = (cell: Pick<Cell, 'cellOutput'>) => isSame(cell.cellOutput.type, type)
      const sum = (cells: Pick<Cell, 'cellOutput' | 'data'>[]) =>
        cells.filter(isOfType).reduce((total, cell) => total + (readTokens(cell) ?? 0n), 0n)
      // Must be equal, so neither lost nor invented tokens pass. For outputs without a type, both
      // sums are 0.
      if (sum(spent) !== sum(outputs)) refuse('TransactionFailedToVerify: tokens are missing')
      // A type of neither standard finds no program here and is refused below, just like a token
      // whose script is missing from the cell dependencies.
      const program = [XUDT, SUDT].find(({ CODE_HASH }) => CODE_HASH === type?.codeHash)
      const hasProgram = transaction.cellDeps.some(({ outPoint }) => outPoint.txHash === program?.TX_HASH)
      if (type && !hasProgram) refuse('TransactionFailedToVerify: ScriptNotFound')
    }
    const total = (cells: Pick<Cell, 'cellOutput'>[]) =>
      cells.reduce((sum, { cellOutput }) => sum + BigInt(cellOutput.capacity), 0n)
    const fee = total(spent) - total(outputs)
    // A rate of 1000 per 1000 bytes is one unit per byte: 460 packed bytes need a fee of 464.
    // Outputs above the inputs make the fee negative, which fails here as well.
    const size = BigInt(blockchain.Transaction.pack(transaction).length + 4)
    if (fee < size) refuse(`PoolRejectedTransactionByMinFeeRate: The min fee rate is 1000, fee is ${fee}`)

    // Nothing can be refused from here on, so the ledger may change.
    for (const utxo of spent) utxo.spentBy = txid
    utxos.push(
      ...outputs.map((output, vout) => {
        const outPoint = { txHash: txid, index: writeHex(vout) }
        return { ...output, txid, vout, outPoint }
      }),
    )
    keep(transaction)
    if (chain.control.hold) waiting.add(txid)
    payments.push({
      txid,
      outputs: outputs.map((output) => ({ ...output.cellOutput, amount: readTokens(output) })),
      fee,
    })
    return txid
  }

  function answer(method: string, params: unknown): unknown {
    // The second parameter, the sort order, is passed over: cells come in the order in which they
    // were made.
    const [first, , limit, cursor] = Array.isArray(params) ? params : []
    // In hex, 1280 and 1200, both above the rate of 1000 that accept asks for.
    if (method === 'get_fee_rate_statistics') return { mean: '0x500', median: '0x4b0' }
    if (method === 'get_transaction') {
      const transaction = txs.get(first)
      if (!transaction) return { transaction: null, tx_status: { status: 'unknown' } }
      const status = isInBlock(first) ? 'committed' : 'pending'
      return { transaction: ParamsFormatter.toRawTransaction(transaction), tx_status: { status } }
    }
    if (method === 'get_live_cell') {
      // Tells only whether the cell is live, by the same rule as listUnspent; the cell itself is
      // left out.
      const cell = utxos.find(({ txid, vout }) => txid === first.tx_hash && vout === Number(first.index))
      const isLive = cell && isInBlock(cell.txid) && !(cell.spentBy && isInBlock(cell.spentBy))
      return { cell: null, status: isLive ? 'live' : 'unknown' }
    }
    if (method !== 'get_cells') return refuse(`Method not found: ${method}`)
    const { code_hash: codeHash, hash_type: hashType, args } = first.script
    // The cursor is a position in the list. With a limit of 0x64, the first page ends with cursor
    // 0x64 and the next starts at 100; past the end, a page is empty.
    const start = Number(cursor ?? 0)
    const end = start + Number(limit)
    const cells = listUnspent({ codeHash, hashType, args }).slice(start, end)
    const objects = cells.map(({ outPoint, cellOutput, data }) =>
      toNodeForm({ outPoint, output: cellOutput, outputData: data }),
    )
    return { objects, last_cursor: writeHex(end) }
  }

  const readBalance = ({ address, contract = '' }: { address: string; contract?: string }) => {
    const owner = readLock(address)
    // Spent cells count as well, so an account that has paid everything out isn't filled again.
    if (firstCoins && !utxos.some(({ cellOutput }) => isSame(cellOutput.lock, owner))) {
      fund(address, firstCoins)
      fund(address, '142', { id: seal.address, amount: 900_000_000n })
    }
    const cells = listUnspent(owner)
    const decimals = [seal, old].find((token) => token.address === contract)?.decimals ?? 8
    const total = cells.reduce((sum, cell) => {
      // Without a contract, the capacity of token cells is part of the coin balance, too.
      const held = cell.cellOutput.type?.args === contract ? (readTokens(cell) ?? 0n) : 0n
      return sum + (contract ? held : BigInt(cell.cellOutput.capacity))
    }, 0n)
    return toDecimal(String(total)).shiftedBy(-decimals).toFixed()
  }
  const chain = createScriptedChain({
    networkId: presetNetworksMap.ckb.id,
    // Parsing throws on text that is no address, and the answer then has to be undefined.
    readAddress: (text) => {
      try {
        return readLock(text) && text
      } catch {
        return undefined
      }
    },
    tokens: [seal, old],
    readBalance,
    estimateFee: () => ({ feeCkb: ['1000', '2000', '50000'].map((feeRate) => ({ feeRate })) }),
    accept,
    callNode: ({ method, params }) => answer(method, params),
  })
  return { ...chain, fund, payments, readBalance, utxos, readLock }
}

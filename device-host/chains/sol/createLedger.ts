import { randomBytes } from 'node:crypto'
import {
  createKeyPairSignerFromPrivateKeyBytes,
  getAccountMetasFromCompiledTransactionMessage,
  isWritableRole,
  lamports,
} from '@solana/kit'
import type { Address, EncodedAccount, LoadedAddresses } from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { Clock, FailedTransactionMetadata, LiteSVM } from 'litesvm'
import { createStore } from '../../store/createStore'
import { createBlocks, skipBlocks } from './createBlocks'
import type { Origin } from './createBlocks'
import { loadAddresses } from './loadAddresses'
import { nameFailure, readOutcome } from './readOutcome'
import type { Outcome } from './readOutcome'
import { readMoves } from './readMoves'
import type { Move } from './readMoves'
import { readTransaction } from './readTransaction'
import type { ReadTransaction } from './readTransaction'
import { Refused } from './Refused'

/** A transaction in a block, with all that it changed. */
export type LedgerEntry = Outcome & {
  signature: string
  slot: number
  /** Seconds. */
  time: number
  /** Base64. */
  wire: string
  /** Those of the message, then what its lookup tables add. */
  addresses: Address[]
  loadedAddresses: LoadedAddresses
  balances: { before: bigint[]; after: bigint[] }
  moves: Move[]
  accounts: EncodedAccount[]
}

/** What the giver has. JSON can't count much further. */
const supply = 5_000_000_000_000_000n

const emptyAccount = {
  data: new Uint8Array(),
  executable: false,
  lamports: lamports(0n),
  programAddress: SYSTEM_PROGRAM_ADDRESS,
  space: 0n,
}

/**
 * Runs Solana's machine. Kept is each transaction with the accounts as it left them, in one write: they are laid over
 * a fresh machine at the next start.
 */
export const createLedger = async ({ stateDir }: { stateDir: string }) => {
  const store = createStore({ stateDir })
  const origins = await store.open<Origin>('origin')
  const stored = await store.open<LedgerEntry>('entries')
  const svm = new LiteSVM().withBlockhashCheck(false)
  const entries = new Map<string, LedgerEntry>()

  let origin = origins.get('') ?? { firstBlockAt: Date.now(), seed: new Uint8Array(randomBytes(32)) }
  let blocks = createBlocks(origin)
  const skip = async (count: number) => {
    origin = skipBlocks(origin, count)
    blocks = createBlocks(origin)
    await origins.put('', origin)
  }

  const giver = await createKeyPairSignerFromPrivateKeyBytes(origin.seed)
  svm.setAccount({ ...emptyAccount, address: giver.address, lamports: lamports(supply) })
  for (const { value } of stored.getRange()) {
    entries.set(value.signature, value)
    for (const account of value.accounts) svm.setAccount(account)
  }
  const newest = [...entries.values()].at(-1)
  // The machine's clock may have been set back meanwhile.
  await skip(Math.max(0, (newest?.slot ?? 0) - blocks.getHeight()))

  /** Runs one step with the machine's clock at the newest block. */
  const runNow = <Result>(run: () => Result): Result => {
    svm.setClock(new Clock(BigInt(blocks.getHeight()), 0n, 0n, 1n, BigInt(Math.floor(Date.now() / 1000))))
    return run()
  }

  const findObstacle = ({ tx, isSigned }: { tx: ReadTransaction; isSigned: boolean }) => {
    if (isSigned && !tx.isSigned) return 'SignatureFailure'
    if (!blocks.isRecent(tx.message.lifetimeToken)) return 'BlockhashNotFound'
    return entries.has(tx.signature) ? 'AlreadyProcessed' : undefined
  }

  /** What would become of the transaction now. */
  const simulate = ({
    tx,
    isSigned = true,
    isRecent = false,
  }: {
    tx: ReadTransaction
    /** Whether to check the signatures. */
    isSigned?: boolean
    /** Takes the blockhash for a recent one. */
    isRecent?: boolean
  }): Outcome & { accounts?: EncodedAccount[] } => {
    const obstacle = findObstacle({ tx, isSigned })
    if (obstacle && !(isRecent && obstacle === 'BlockhashNotFound')) {
      return { failure: nameFailure(obstacle), fee: 0n, logs: [], unitsConsumed: 0 }
    }
    svm.withSigverify(isSigned)
    try {
      const result = runNow(() => svm.simulateTransaction(tx.transaction))
      if (result instanceof FailedTransactionMetadata) return readOutcome(result)
      return { ...readOutcome(result.meta()), accounts: result.postAccounts() }
    } finally {
      svm.withSigverify(true)
    }
  }

  /** Puts the transaction into a block, also as one that fails there and pays its fee. */
  const include = async ({ tx, wire }: { tx: ReadTransaction; wire: string }): Promise<void> => {
    const { message } = tx
    const loadedAddresses = loadAddresses({ svm, message })
    const metas = getAccountMetasFromCompiledTransactionMessage(message, loadedAddresses)
    const addresses = metas.map(({ address }) => address)
    const readBalances = () => addresses.map((address) => svm.getBalance(address) ?? 0n)
    const readWritable = () =>
      metas.filter(({ role }) => isWritableRole(role)).map(({ address }) => svm.getAccount(address))

    const [before, accountsBefore] = [readBalances(), readWritable()]
    const result = runNow(() => svm.sendTransaction(tx.transaction))
    const [after, accounts] = [readBalances(), readWritable()]
    // Who can't even pay the fee doesn't get into a block.
    if (result instanceof FailedTransactionMetadata && before[0] === after[0]) return

    const entry: LedgerEntry = {
      ...readOutcome(result),
      signature: tx.signature,
      slot: blocks.getHeight(),
      time: Math.floor(Date.now() / 1000),
      wire,
      addresses,
      loadedAddresses,
      balances: { before, after },
      moves: readMoves({ message, loadedAddresses, result, touched: [...accountsBefore, ...accounts] }),
      accounts: accounts.map((account) =>
        account.exists ? account : { ...emptyAccount, address: account.address },
      ),
    }
    const place = String(entries.size).padStart(12, '0')
    entries.set(tx.signature, entry)
    await stored.put(place, entry)
  }

  /** Takes a transaction as a node does, and gives its id. */
  const send = async ({
    wire,
    skipPreflight = false,
  }: {
    /** Base64. */
    wire: string
    /** Without a look at what would become of it. */
    skipPreflight?: boolean
  }): Promise<string> => {
    const tx = readTransaction(wire)
    const outcome = skipPreflight ? undefined : simulate({ tx })
    if (outcome?.failure) throw new Refused(outcome)
    if (!findObstacle({ tx, isSigned: true })) await include({ tx, wire })
    return tx.signature
  }

  return {
    giver,
    svm,
    getBlocks: () => blocks,
    getEntry: (signature: string) => entries.get(signature),
    /** The newest first. */
    listEntries: () => [...entries.values()].reverse(),
    simulate,
    send,
    skip,
    stop: store.stop,
  }
}

export type Ledger = Awaited<ReturnType<typeof createLedger>>

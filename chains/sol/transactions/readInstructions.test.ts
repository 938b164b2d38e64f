/*
 * Builds a SOL payment and a token payment whose accounts lie partly in two lookup tables, and
 * checks that both read back with every address filled in. The message is encoded and decoded
 * first, then gets a compute unit price and is read once more. The client serves the tables from
 * memory, so nothing here reaches a network.
 */
import { base58 } from '@scure/base'
import { getTransferSolInstruction } from '@solana-program/system'
import { getTransferCheckedInstruction } from '@solana-program/token'
import {
  address,
  appendTransactionMessageInstructions,
  compileTransactionMessage,
  compressTransactionMessageUsingAddressLookupTables,
  createNoopSigner,
  createTransactionMessage,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
  blockhash,
} from '@solana/kit'
import { expect, it } from 'vitest'
import { readComputeUnitPrice, writeComputeUnitPrice } from './computeBudget'
import { readMessage, writeMessage } from './message'
import { readInstructions } from './readInstructions'
import { readSolTransfer } from './solTransfers'
import { readTokenTransfer } from './tokenTransfers'

const addressOf = (seed: number) => address(base58.encode(new Uint8Array(32).fill(seed)))
const [payer, friend, mint, source, destination] = [1, 2, 3, 4, 5].map(addressOf)
/**
 * The unused address at the front puts the mint at 1 and the source at 2, so a reader that mixed
 * up the indexes would be noticed.
 */
const tables = { [addressOf(8)]: [addressOf(9), mint, source], [addressOf(7)]: [destination, friend] }

it('finds the accounts that lookup tables name, also behind a new price', async () => {
  if (!payer || !friend || !mint || !source || !destination) throw new Error('No addresses')
  const signer = createNoopSigner(payer)
  const pay = { source, mint, destination, authority: signer, amount: 5n, decimals: 6 }
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(signer, empty),
    (paid) =>
      setTransactionMessageLifetimeUsingBlockhash(
        { blockhash: blockhash(payer), lastValidBlockHeight: 1n },
        paid,
      ),
    (timed) =>
      appendTransactionMessageInstructions(
        [
          getTransferSolInstruction({ source: signer, destination: friend, amount: 7n }),
          getTransferCheckedInstruction(pay),
        ],
        timed,
      ),
    (full) => compressTransactionMessageUsingAddressLookupTables(full, tables),
  )
  const compiled = readMessage(writeMessage(compileTransactionMessage(message)))
  // Had compression left the friend among the static accounts, the test could pass without reading
  // that table.
  expect(compiled.staticAccounts).not.toContain(friend)
  const priced = writeComputeUnitPrice({ message: compiled, microLamports: 9n })
  expect(readComputeUnitPrice(priced)).toBe(9n)

  // Lays a table out as loadAccounts reads it: 56 bytes of head, whose content is not looked at,
  // then 32 for each address. The friend, at index 1, fills bytes 88 to 119.
  const getAccountBytes = async ({ address: table }: { address: string }) => {
    const [, known = []] = Object.entries(tables).find(([name]) => name === table) ?? []
    return Uint8Array.from([
      ...new Uint8Array(56),
      ...known.flatMap((text) => [...base58.decode(text ?? '')]),
    ])
  }
  // Steps that neither reader knows, such as the setting of the price, drop out, so both messages
  // must give the same two payments in the same order.
  for (const sent of [compiled, readMessage(writeMessage(priced))]) {
    const steps = await readInstructions({ client: { getAccountBytes }, message: sent })
    expect(steps.map((step) => readSolTransfer(step) ?? readTokenTransfer(step)).filter(Boolean)).toEqual([
      { from: payer, to: friend, lamports: 7n },
      { mint, source, destination, from: payer, amount: 5n, decimals: 6 },
    ])
  }
  // No bytes count as an empty table, in which even index 0 is out of reach, so reading fails
  // instead of leaving an account out.
  const withoutTables = { getAccountBytes: async () => undefined }
  await expect(readInstructions({ client: withoutTables, message: compiled })).rejects.toThrow('lookup table')
})

/*
 * Checks on three chains that `identifyWork` gives a repeated call the same identity and a
 * different call another one. Each builder makes a real transaction with the chain's library and
 * passes it through that chain's own reader. `at` feeds only the parts that change between tries,
 * while `amount` feeds the call itself, so a reader that let one of the former through would fail
 * here.
 */
import {
  AccountAddress,
  ChainId,
  EntryFunction,
  RawTransaction,
  SimpleTransaction,
  TransactionPayloadEntryFunction,
  U64,
} from '@aptos-labs/ts-sdk'
import { Transaction } from '@mysten/sui/transactions'
import { generateAccount, makeApplicationNoOpTxnFromObject } from 'algosdk'
import { expect, it } from 'vitest'
import { readWork as readAlgorand } from '../../algo/transactions/readWork'
import { readWork as readAptos } from '../../aptos/transactions/readCall'
import { readWork as readSui } from '../../sui/transactions/readWork'
import { identifyWork } from './identifyWork'

/**
 * Base58 writes a zero byte as "1", so this is a well-formed digest of 32 bytes.
 */
const digest = '1'.repeat(32)
const { addr: sender } = generateAccount()

/** A site's call at its first or a later try, which buys so much. */
const calls = {
  Aptos: (at: number, amount: number) => {
    const call = EntryFunction.build('0x1::shop', 'buy', [], [new U64(amount)])
    const payload = new TransactionPayloadEntryFunction(call)
    // Both the sequence number and the expiry move with `at`.
    const end = 5000n + BigInt(at)
    const raw = new RawTransaction(AccountAddress.ONE, BigInt(at), payload, 300n, 100n, end, new ChainId(1))
    return readAptos({ bcsTxn: new SimpleTransaction(raw).bcsToHex().toString() })
  },
  Sui: (at: number, amount: number) => {
    const tx = new Transaction()
    // The object's version grows with each try, as does the gas budget below.
    const shop = tx.objectRef({ objectId: `0x${'3'.repeat(64)}`, version: at, digest })
    tx.moveCall({ target: '0x5::shop::buy', arguments: [shop, tx.pure.u64(amount)] })
    tx.setGasBudget(at)
    return readSui(tx)
  },
  Algorand: (at: number, amount: number) => {
    const rounds = { fee: 1000 + at, firstValid: at, lastValid: at + 1000, minFee: 1000 }
    const suggestedParams = { ...rounds, flatFee: true, genesisHash: new Uint8Array(32).fill(1) }
    const appArgs = [Uint8Array.of(amount)]
    const tx = makeApplicationNoOpTxnFromObject({ sender, appIndex: 7, appArgs, suggestedParams })
    // The group differs too, besides the fee and the range of valid rounds.
    tx.group = new Uint8Array(32).fill(at)
    return readAlgorand(tx)
  },
}

it.each(Object.entries(calls))(
  'a call on %s is the same at its next try, and another one is not',
  (_, call) => {
    const first = identifyWork(call(1, 5))
    // Only the try differs here; in the next line the amount does as well, and that must change
    // the result.
    expect(identifyWork(call(2, 5))).toBe(first)
    expect(identifyWork(call(2, 6))).not.toBe(first)
  },
)

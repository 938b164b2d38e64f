/*
 * Pins down how much data readSolTransfer needs: 4 bytes that name the instruction and 8 of
 * amount, with anything behind them ignored.
 */
import { getTransferSolInstructionDataEncoder, SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { expect, it } from 'vitest'
import { readSolTransfer } from './solTransfers'

it('finds a payment also where more follows, which the network overlooks', () => {
  const data = getTransferSolInstructionDataEncoder().encode({ amount: 7n })
  const read = (bytes: number[]) =>
    readSolTransfer({ program: SYSTEM_PROGRAM_ADDRESS, accounts: ['a', 'b'], data: Uint8Array.from(bytes) })
  expect(read([...data, 0])).toEqual({ from: 'a', to: 'b', lamports: 7n })
  // With 11 bytes the length check gives up before the decoder could throw.
  expect(read([...data].slice(0, -1))).toBeUndefined()
})

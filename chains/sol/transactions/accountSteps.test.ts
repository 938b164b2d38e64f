/*
 * Checks which stake instructions readOwnStakeStep names as the owner's own step.
 */
import { getAddressEncoder } from '@solana/kit'
import type { Address } from '@solana/kit'
import { expect, it } from 'vitest'
import { readOwnStakeStep, STAKE_PROGRAM } from './accountSteps'

/**
 * The program's address serves as owner only because it is a valid 32-byte key.
 */
const [owner, stranger] = [STAKE_PROGRAM, 'So11111111111111111111111111111111111111112'] as [Address, Address]
const keyOf = (address: Address) => getAddressEncoder().encode(address)

it.each<[what: string, data: number[], expected: string | undefined]>([
  ['opened by who may keep it locked', [...new Uint8Array(16), ...keyOf(owner)], 'Initialize'],
  ['opened without a lock', [...new Uint8Array(48)], 'Initialize'],
  ['that somebody else may keep locked', [...new Uint8Array(16), ...keyOf(stranger)], undefined],
])('knows a stake %s', (_what, lock, expected) => {
  // Four zero bytes, two keys and a 48-byte lock make 116 bytes. The reader compares length and
  // content, so a stranger in the last 32 bytes gives undefined.
  const data = Uint8Array.of(0, 0, 0, 0, ...keyOf(owner), ...keyOf(owner), ...lock)
  expect(readOwnStakeStep({ program: STAKE_PROGRAM, accounts: [], data }, owner)).toBe(expected)
})

it('knows a stake of which a part is taken back', () => {
  // The first byte alone decides here; the amount isn't read.
  const data = Uint8Array.of(3, 0, 0, 0, ...new Uint8Array(8))
  expect(readOwnStakeStep({ program: STAKE_PROGRAM, accounts: [], data }, owner)).toBe('Split')
})

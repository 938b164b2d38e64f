/*
 * Checks what an owner is told to have gained or lost, from made-up accounts before and after a
 * transaction. The first test sums tokens and coins with countChanges, where the empty name stands
 * for coins. The second covers listLost, which reports things that changed hands whatever their
 * balance.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { getAddressDecoder, getAddressEncoder } from '@solana/kit'
import type { Address } from '@solana/kit'
import { SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import { AccountState as State, getTokenEncoder, TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import { expect, it } from 'vitest'
import type { AccountState } from '../client/ClientSol'
import { STAKE_PROGRAM } from '../transactions/accountSteps'
import { countChanges, listLost, WRAPPED_COIN } from './countChanges'
import type { Change } from './countChanges'

const [me, thief, dollar] = [1, 2, 3].map((seed) =>
  getAddressDecoder().decode(ed25519.getPublicKey(new Uint8Array(32).fill(seed))),
) as [Address, Address, Address]

const hold = ({
  mint = dollar,
  owner = me,
  amount = 0n,
  delegate = null,
  delegatedAmount = 0n,
  closeAuthority = null,
}: Partial<{
  mint: Address
  owner: Address
  amount: bigint
  delegate: Address | null
  delegatedAmount: bigint
  closeAuthority: Address | null
}>): AccountState => {
  // For wrapped coins the lamports hold the balance on top of the 5 that keep the account open: 14
  // for an amount of 9. Counting takes the 9 off again, so they aren't counted twice.
  const isNative = mint === WRAPPED_COIN ? 5n : null
  const token = { mint, owner, amount, delegate, delegatedAmount, closeAuthority, isNative }
  // Encodes to 165 bytes, the length by which readTokenAccount knows an account for tokens without
  // looking for a kind.
  const data = getTokenEncoder().encode({ ...token, state: State.Initialized })
  return {
    lamports: 5n + (isNative ? amount : 0n),
    program: TOKEN_PROGRAM_ADDRESS,
    data: Uint8Array.from(data),
  }
}
const coins = (lamports: bigint, program: string = SYSTEM_PROGRAM_ADDRESS) => ({
  lamports,
  program,
  data: new Uint8Array(),
})
/**
 * The owner's key fills bytes 44 to 75, where listHoldings looks for it; data shorter than 76
 * bytes would not be counted.
 */
const stake = (owner: Address) => {
  const data = new Uint8Array(200)
  data.set(getAddressEncoder().encode(owner), 44)
  return { ...coins(70n, STAKE_PROGRAM), data }
}
const wrapped = WRAPPED_COIN as Address

// Leave to take 70 counts as 70 gone though only 9 are there, as more may arrive. Leave that was
// there before and only shrinks, 70 to 62, adds nothing to the 8 taken. Where only one name for
// coins is traded, wrapped and plain ones are summed under it: closing the wrapped account loses 9
// + 5 = 14. Where both are traded, they stay apart.
it.each<[what: string, change: Omit<Change, 'address'>, expected: Record<string, bigint>, traded?: string[]]>(
  [
    ['tokens', { before: hold({ amount: 9n }), after: hold({ amount: 2n }) }, { [dollar]: -7n }],
    [
      'an account for them',
      { before: hold({ amount: 9n }), after: hold({ amount: 9n, owner: thief }) },
      { [dollar]: -9n, '': -5n },
    ],
    [
      'leave that a program gives',
      { before: hold({ amount: 9n }), after: hold({ amount: 9n, delegate: thief, delegatedAmount: 70n }) },
      { [dollar]: -70n },
    ],
    [
      'tokens that somebody had leave to take',
      {
        before: hold({ amount: 9n, delegate: thief, delegatedAmount: 70n }),
        after: hold({ amount: 1n, delegate: thief, delegatedAmount: 62n }),
      },
      { [dollar]: -8n },
    ],
    ['the account itself', { before: coins(9n), after: coins(9n, thief) }, { '': -9n }],
    ['a stake', { before: stake(me), after: stake(thief) }, { '': -70n }],
    [
      'wrapped coins with what may close their account',
      {
        before: hold({ mint: wrapped, amount: 9n }),
        after: hold({ mint: wrapped, amount: 9n, closeAuthority: thief }),
      },
      { '': -9n },
    ],
    ['coins out of a wrapped rest', { before: hold({ mint: wrapped, amount: 9n }) }, { '': -14n }],
    [
      'wrapped coins that are sold as such',
      { before: hold({ mint: wrapped, amount: 9n }), after: hold({ mint: wrapped, amount: 2n }) },
      { [wrapped]: -7n },
      [wrapped, dollar],
    ],
    [
      'wrapped coins for coins',
      { before: hold({ mint: wrapped, amount: 9n }), after: hold({ mint: wrapped, amount: 2n }) },
      { [wrapped]: -7n },
      [wrapped, ''],
    ],
  ],
)('counts %s as gone', (_what, change, expected, traded = ['', dollar]) => {
  // The address matters for plain coins only: their owner is the account itself, while stakes and
  // token accounts name theirs in the data.
  const found = countChanges({ changes: [{ address: me, ...change }], traded })
  // Sums that come to 0 stay in the result, such as the coins of a token account that is merely
  // used, and the thief's gains are listed too.
  const own = found.filter(({ owner, units }) => owner === me && units !== 0n)
  expect(Object.fromEntries(own.map(({ token, units }) => [token, units]))).toEqual(expected)
})

it('names what is there as before, but belongs to somebody else', () => {
  // Belongs to a program whose balances aren't counted, with the owner's key behind one other
  // byte: checkNames finds a key at any place in the data.
  const picture = (owner: Address) => ({
    ...coins(5n, dollar),
    data: Uint8Array.of(1, ...getAddressEncoder().encode(owner), 7),
  })
  const list = (change: Omit<Change, 'address'>) => listLost([{ address: 'place', ...change }], me)
  const lost = [{ owner: me, token: 'place', units: -1n }]
  expect(list({ before: picture(me), after: picture(thief) })).toEqual(lost)
  // The token account is empty, so only its change of owner can show the loss.
  expect(list({ before: hold({}), after: hold({ owner: thief }) })).toEqual(lost)
  // Used, or closed by its owner.
  expect(list({ before: hold({ amount: 9n }), after: hold({}) })).toEqual([])
  // Without lamports the account is gone rather than taken, so the missing key doesn't count as a
  // loss.
  expect(list({ before: hold({}), after: coins(0n) })).toEqual([])
})

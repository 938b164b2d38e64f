/*
 * Checks from which accounts a token payment is drawn and into which it may go. The client answers
 * from memory, and the first test sends the result through buildTx and back, so it judges what the
 * encoded transaction says.
 */
import { base58 } from '@scure/base'
import { findAssociatedTokenPda, TOKEN_PROGRAM_ADDRESS } from '@solana-program/token'
import { address, createNoopSigner } from '@solana/kit'
import { expect, it } from 'vitest'
import { InvalidAddress } from '@shared/errors'
import { buildTx } from './buildTx'
import { listInstructions, readMessage } from './message'
import { buildTokenTransfer, readTokenTransfer } from './tokenTransfers'

const addressOf = (seed: number) => address(base58.encode(new Uint8Array(32).fill(seed)))
const [owner, friend, mint, other] = [addressOf(1), addressOf(2), addressOf(3), addressOf(4)]
const [usual] = await findAssociatedTokenPda({ owner, mint, tokenProgram: TOKEN_PROGRAM_ADDRESS })

// The usual account comes first. For 6 it gives its 2 and the other one 4 of its 5; for 2 the
// other's share is 0 and is skipped. 8 is more than the 7 there are, so the whole amount is asked
// of the usual account alone.
it.each([
  ['2 of 2 + 5', 2n, [[usual, 2n]]],
  [
    '6 of 2 + 5',
    6n,
    [
      [usual, 2n],
      [other, 4n],
    ],
  ],
  // For the network to refuse.
  ['8 of 2 + 5', 8n, [[usual, 8n]]],
])('pays %s from where the tokens are', async (_case, amount, sources) => {
  const client = {
    // The same answer serves for the mint, whose owner names the token program, and for the
    // friend's token account, which counts as missing since no token is given.
    getAccountInfo: async ({ address: asked }: { address: string }) =>
      asked === friend ? undefined : { owner: TOKEN_PROGRAM_ADDRESS, isProgram: false },
    getAccountBytes: async () => undefined,
    getTokenHoldings: async () => [
      { account: other, amount: 5n },
      { account: usual, amount: 2n },
    ],
  }
  const sender = createNoopSigner(owner)
  const { instructions } = await buildTokenTransfer({ client, sender, to: friend, mint, amount, decimals: 6 })
  const lifetime = { recentBlockhash: owner, lastValidBlockHeight: 1 }
  const encodedTx = buildTx({ payer: owner, instructions, computeUnitLimit: 1000, lifetime })
  // The step that opens the friend's account is no payment, so flatMap drops it.
  const transfers = listInstructions(readMessage(encodedTx)).flatMap((step) => readTokenTransfer(step) ?? [])
  expect(transfers.map((transfer) => [transfer.source, transfer.amount])).toEqual(sources)
})

it('pays nothing into an account that its owner has signed away', async () => {
  // The holder is whom the friend's token account names as its owner; the friend's own address
  // stays unknown, so that account has to be derived.
  const pay = (holder: string) => {
    const client = {
      getAccountInfo: async ({ address: asked }: { address: string }) => {
        if (asked === friend) return undefined
        const token = asked === mint ? { type: 'mint' } : { type: 'account', mint, owner: holder }
        return { owner: TOKEN_PROGRAM_ADDRESS, isProgram: false, token }
      },
      getAccountBytes: async () => undefined,
      getTokenHoldings: async () => [],
    }
    const sender = createNoopSigner(owner)
    return buildTokenTransfer({ client, sender, to: friend, mint, amount: 1n, decimals: 6 })
  }
  // One instruction, since the account exists and needs no opening. With no holdings listed, the
  // payment still names the usual source.
  expect((await pay(friend)).instructions).toHaveLength(1)
  await expect(pay(other)).rejects.toThrow(InvalidAddress)
})

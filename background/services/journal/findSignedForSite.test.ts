/*
 * Asks about a second PSBT with the same recipient and amount as one signed a moment ago for the
 * same account and network. Coins at the owner's address lead to a question, coins at another
 * address don't.
 */
import { expect, it } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import type { VaultBase } from '@chains/base/VaultBase'
import type { DecodedTx } from '@shared/types/decodedTx'
import { findSignedForSite } from './findSignedForSite'

const owner = 'bc1owner'

/** A site's PSBT that spends a coin and pays a friend. */
const spend = (txid: string, address: string): DecodedTx => {
  const send = { from: owner, to: 'bc1friend', amount: '1', tokenIdOnNetwork: '' }
  // The address of the signed input is all that sets the two cases apart; sender, recipient and
  // amount stay the same.
  const encodedTx = { inputs: [{ txid, vout: 0, address }], inputsToSign: [{ index: 0 }] }
  return {
    owner,
    networkId: 'btc--0',
    encodedTx,
    actions: [{ assetTransfer: { sends: [send], receives: [] } }],
  } as never
}

it.each([
  ['asks about a second payment from other coins of the account', owner, true],
  ['asks nothing about the second way out of one stake', 'bc1stake', false],
])('%s', async (_, address, isAsked) => {
  const vault = {
    accountId: 'hd-1--0',
    networkId: 'btc--0',
    normalizeAddress: async (text: string) => text,
    // The claim is the whole transaction as text, so the txids 'first' and 'second' give two
    // claims that don't overlap.
    describeClaims: async ({ decodedTx }: { decodedTx: DecodedTx }) => ({
      exclusive: [JSON.stringify(decodedTx.encodedTx)],
    }),
  }
  const { backgroundApi } = createTestBackground()
  const earlier = {
    accountId: vault.accountId,
    networkId: vault.networkId,
    uuid: 'first',
    signedAt: Date.now(),
  }
  const found = await findSignedForSite({
    backgroundApi,
    vault: vault as unknown as VaultBase,
    signed: [{ ...earlier, decodedTx: spend('first', address) }],
    decodedTxs: [spend('second', address)],
  })
  expect(found !== undefined).toBe(isAsked)
})

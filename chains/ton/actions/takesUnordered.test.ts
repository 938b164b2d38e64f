/*
 * Lists orders of one message each, which differ in what is sold and what the payload moves,
 * beside the verdict expected for each.
 */
import { expect, it } from 'vitest'
import { encodeJettonPayload } from '../messages/encodeJettonPayload'
import { takesUnordered } from './takesUnordered'

const owner = 'UQDy_zN0Mel7MItGcTQr0kxEJxa7dg_-OGv7_XToTMTKT1Cz'
const dollar = 'UQAzWZa6nM5mJev91wGc7VCSfBoIsYRqKJpV78N8Add9-RKY'
const nftTransfer = 'te6cckEBAQEADgAAGF/MPRQAAAAAAAAAAApWQXE='
/**
 * Moves 5 units, as many as the `order` below sells, so the amount isn't what sets the rows apart.
 */
const jettonTransfer = encodeJettonPayload({ tokenAmount: '5', toAddress: owner, responseAddress: owner })

it.each([
  { what: 'coins', sold: '', payload: undefined, isTheft: false },
  { what: 'the jetton', sold: dollar, payload: jettonTransfer, isTheft: false },
  {
    what: 'coins that the exchange counts as a jetton',
    sold: '',
    payload: jettonTransfer,
    isOthers: true,
    isTheft: false,
  },
  { what: 'another jetton', sold: '', payload: jettonTransfer, isTheft: true },
  { what: 'an NFT', sold: dollar, payload: nftTransfer, isTheft: true },
])('knows what no swap needs: $what', async ({ sold, payload, isOthers, isTheft }) => {
  // Unless `isOthers` is set, any address counts as a wallet of `dollar`. Thus 'the jetton' and
  // 'another jetton' share a payload and differ only in `sold`.
  const client = { findJetton: async () => (isOthers ? undefined : { master: dollar, isProven: true }) }
  const order = { sold, units: 5n }
  const messages = [{ address: owner, payload }]
  expect(await takesUnordered({ messages, owner, order, client })).toBe(isTheft)
})

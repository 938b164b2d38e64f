/*
 * Sends payments through the app's own services to a scripted BFC ledger and compares what the
 * ledger received with what the user was shown. One chain serves both tests, so payments pile up
 * in its ledger and a run looks at the last three. The second test pays nothing: it holds exported
 * keys and written addresses against the chain's library.
 */
import { Ed25519Keypair } from '@benfen/bfc.js/keypairs/ed25519'
import { hex2BfcAddress } from '@benfen/bfc.js/utils'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { BFC_TYPE_ARG } from '@shared/constants/nativeCoins'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { parseAmount } from '@shared/numbers/parseAmount'
import { busd, createBfcChain } from '../../../../tests/support/sui/createBfcChain'
import { createSignerAccount } from '../../../testing/createSignerAccount'
import { wellKnownPhrase } from '../../../testing/createWalletTestSet'
import { pay } from '../../../testing/pay'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const bfc = createBfcChain()
const { networkId, ledger } = bfc
const pair = Ed25519Keypair.deriveKeypair(wellKnownPhrase)

let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(bfc)
})
afterAll(() => chain.stop())

// The phrase's address is derived again with the chain's library, so a wrong path in the app would
// show; the device's is a fixed text.
it.each([
  ['a phrase', hex2BfcAddress(pair.toHexAddress())],
  ['a device', 'BFC30e20beac61bc36ac7c7c7862afb092ab5e013460a70e95cc826fd09fe0820f57988'],
] as const)(
  'pays what is shown with %s: coins, a token, and the whole balance',
  async (signer, ownAddress) => {
    const { app, address } = await createSignerAccount({ networkId, signer })
    expect(address).toBe(ownAddress)
    const friend = Ed25519Keypair.generate().toHexAddress()
    const to = hex2BfcAddress(friend)
    const sent = [
      await pay(app, { to, feeLevel: 0, amount: '1.5' }),
      await pay(app, { to, feeLevel: 0, amount: '0.004', tokenAddress: busd.address }),
      await pay(app, { to, feeLevel: 0, amount: '8', isMaxSend: true }),
    ]
    expect(sent.map(({ sends }) => sends)).toMatchObject(
      sent.map(({ shown: { amount } }) => [{ amount, to }]),
    )
    // Coin and token both count 9 decimals here: 0.004 is 4_000_000 units.
    const units = sent.map(({ shown }) => parseAmount({ amount: shown.amount, decimals: 9 }))
    // The ledger keeps the bare hex address, while the app was given its written form `to`.
    expect(ledger.payments.slice(-3)).toMatchObject([
      { to: friend, type: BFC_TYPE_ARG, units: units[0] },
      { to: friend, type: busd.address, units: units[1] },
      { to: friend, type: BFC_TYPE_ARG, units: units[2], budget: 1_923_770n },
    ])
  },
)

it('writes keys and addresses as the chain’s own wallets do', async () => {
  const { app } = await createSignerAccount({ networkId, signer: 'a phrase' })
  const { serviceAccount, serviceAccountProfile } = app.backgroundApi
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  expect(await serviceAccount.exportAccountSecretKey({ ...app.account, keyType })).toBe(pair.getSecretKey())
  const check = async (text: string) => {
    const { validStatus } = await serviceAccountProfile.queryAddress({ networkId, address: text })
    return validStatus
  }
  const friend = Ed25519Keypair.generate().toHexAddress()
  const to = hex2BfcAddress(friend)
  // One digit is swapped for a different one, so length and alphabet still fit and neither can
  // give the slip away.
  const slip = `${to.slice(0, 9)}${to[9] === '0' ? '1' : '0'}${to.slice(10)}`
  expect(await Promise.all([to, slip, friend].map(check))).toEqual(['valid', 'invalid', 'invalid'])
})

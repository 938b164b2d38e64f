/*
 * Checks how the vault picks coins to pay with when some may carry a token. Each test puts coins
 * and, where needed, raw transactions into `world`, builds a payment, and reads from its inputs
 * which coins were taken. One has the lookup of raw transactions answer, the other has it hang.
 */
import { RawTx, Script } from '@scure/btc-signer'
import { afterEach, expect, it, vi } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { addressToScriptPk } from '../btc/sdk/addresses'
import { getBtcForkNetwork } from '../btc/sdk/btcForkNetworks'
import { createBtcVault } from '../btc/testing/createBtcVault'
import { readEncodedTx } from '../btc/transactions/readEncodedTx'
import { createVaultBackground } from '../testing/testVault'

// Also after a failed test, or the next one would run with a clock that stands still.
afterEach(() => void vi.useRealTimers())

it('leaves coins that carry a token where they are', async () => {
  const { world, prepare } = await createBtcVault({ impl: 'bch' })
  const { vault, account } = await prepare()
  const { address } = account
  const script = addressToScriptPk({ address, network: getBtcForkNetwork('bch') })
  // Its mark, the token's id, and what is held of it: an NFT.
  const token = Uint8Array.of(0xef, ...new Uint8Array(32).fill(7), 0x20)
  // Both outputs are worth the same, so only the token can decide between them.
  const [txid, value] = ['01'.repeat(32), 50_000]
  const payment = {
    version: 2,
    segwitFlag: false,
    inputs: [{ txid: new Uint8Array(32), index: 0, finalScriptSig: Script.encode([]), sequence: 0 }],
    outputs: [Uint8Array.of(...token, ...script), script].map((output) => ({
      amount: BigInt(value),
      script: output,
    })),
    witnesses: [],
    lockTime: 0,
  }
  // The vault remembers token places under the id that the answer is keyed by, here a made-up one.
  // This transaction gives `[true, false]`, so the coin with vout 0 drops out.
  world.rawTxs = { [txid]: bytesHelpers.bytesToHex(RawTx.encode(payment)) }
  world.utxos = [0, 1].map((vout) => ({
    txid,
    vout,
    value: String(value),
    address,
    path: `${account.path}/0/0`,
    confirmations: 1,
  }))
  const transfersInfo = [{ from: address, to: address, amount: '0', isMaxSend: true }]
  const { encodedTx } = await vault.buildUnsignedTx({ transfersInfo })
  expect(readEncodedTx(encodedTx).inputs).toMatchObject([{ txid, vout: 1 }])
})

it('pays without waiting for a server that never tells what the coins carry', async () => {
  const { world, prepare } = await createBtcVault({
    impl: 'bch',
    services: {
      serviceSend: {
        ...createVaultBackground().serviceSend,
        // Never settles, so only the vault's own time limit can end the wait.
        getRawTransactions: () => new Promise(() => {}),
      },
    },
  })
  const { vault, account } = await prepare()
  const { address } = account
  const txid = '01'.repeat(32)
  world.utxos = [{ txid, vout: 0, value: '50000', address, path: `${account.path}/0/0`, confirmations: 1 }]
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  // Not awaited yet: the build can't end before the clock below has been moved.
  const building = vault.buildUnsignedTx({
    transfersInfo: [{ from: address, to: address, amount: '0.0002' }],
  })
  // Has to reach the vault's `patienceMs`, or the build never goes on. The coin is then used
  // though nothing is known of it.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(readEncodedTx((await building).encodedTx).inputs).toMatchObject([{ txid }])
})

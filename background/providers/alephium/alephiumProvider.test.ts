/*
 * Runs the wallet object that a page gets against the real provider, with a scripted chain in
 * place of the network. `app.user.onPage` plays the user, who approves or closes each window, and
 * `app.opened` records the windows, so a test can look at what was shown or that nothing was.
 * Signatures and addresses are checked with the chain's own library.
 */
import {
  addressFromContractId,
  binToHex,
  contractIdFromAddress,
  NodeProvider,
  SignerProvider,
  verifySignedMessage,
} from '@alephium/web3'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { AlephiumEvent } from '@bridge/alephiumMessages'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { createAlephiumWallet } from '../../../packages/inpage/alephium/createAlephiumWallet'
import { createAlephiumChain } from '../../../tests/support/createAlephiumChain'
import { createAlephiumAccount } from '../../testing/createAlephiumAccount'
import { playSites } from '../../testing/playSites'
import { chooseFee } from '../../testing/preparePayment'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const { ASSET_TRANSFER, UNKNOWN } = EDecodedTxActionType
const origin = 'https://shop.example'
/** Of another group than the account. */
const friend = '17PH7B9vFgCpLAf1nqSRCmqzFT4wYjS6sYADsxds6cayV'
/**
 * One whole coin in the unit of `attoAlphAmount`.
 */
const coin = 10n ** 18n

const alephium = createAlephiumChain()
/**
 * `payments` is taken once for all tests, so `reset` has to empty this very list and not put
 * another in its place.
 */
const { own, payments } = alephium
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  chain = await startScriptedTestChain(alephium)
})
afterAll(() => chain.stop())
// The chain is shared by the whole file, while the tests count payments from the first.
beforeEach(() => alephium.reset())

/**
 * Builds a new app, site and page for each test. The page's wallet gets `NodeProvider` handed in,
 * where a page would load it.
 */
async function start() {
  const app = await createAlephiumAccount(alephium)
  const sites = await playSites(app)
  const scope = sites.openSite(origin).openScope<AlephiumEvent>('alephium')
  const wallet = createAlephiumWallet({ ...scope, load: async () => ({ NodeProvider }) })
  return { ...app, ...sites, wallet }
}
const signerAddress = own.address
const onDisconnected = () => undefined

it('connects a site, and signs and pays for it', async () => {
  const app = await start()
  const { wallet } = app
  app.user.onPage = app.approve
  // Asking quietly comes before `enable`: a site without a connection gets undefined and no error.
  expect(await wallet.enableIfConnected({ onDisconnected })).toBeUndefined()
  const left = vi.fn()
  const account = await wallet.enable({ networkId: 'mainnet', addressGroup: 0, onDisconnected: left })
  SignerProvider.validateAccount(account)
  expect(await wallet.nodeProvider?.infos.getInfosChainParams()).toEqual({ networkId: 0 })

  // Has characters beyond ASCII, so the signature only holds if both sides turn the text into the
  // same bytes.
  const message = 'Welcome — bienvenue'
  const { signature } = await wallet.signMessage({ signerAddress, message, messageHasher: 'alephium' })
  expect(verifySignedMessage(message, 'alephium', own.publicKey, signature)).toBe(true)

  const destinations = [{ address: friend, attoAlphAmount: coin }]
  const paid = await wallet.signAndSubmitTransferTx({ signerAddress, destinations })
  expect(payments.map(({ txId }) => txId)).toEqual([paid.txId])
  // The groups differ because `friend` lies in another one. The fee is 20,000 × 200,000,000,000 =
  // 4 × 10^15, or 0.004 of a coin.
  expect(paid).toMatchObject({ fromGroup: 0, toGroup: 1, gasAmount: 20_000, gasPrice: 200_000_000_000n })

  // Only signed: the site sends it.
  const { unsignedTx } = alephium.build({
    fromPublicKey: own.publicKey,
    destinations: [{ address: friend, attoAlphAmount: '5' }],
    gasPrice: '50000000000000',
  })
  const { signature: ownSignature, txId } = await wallet.signUnsignedTx({ signerAddress, unsignedTx })
  // Still only the transfer from above: signing alone has sent nothing.
  expect(payments).toHaveLength(1)
  // The site's part, played here: the chain takes the signature, and the id is the one that the
  // wallet told.
  expect(alephium.accept(JSON.stringify({ unsignedTx, signature: ownSignature }))).toBe(txId)
  // The page tells its own fee, and not what the network would take.
  const { encodedTx } = app.opened.at(-1)?.params ?? {}
  const fee = await chooseFee({ ...app, from: signerAddress, unsignedTx: { encodedTx } })
  // The site set a gas price of 50,000,000,000,000. With 20,000 gas that makes 10^18, exactly one
  // coin, far above the fee of the transfer, so the two can't be mistaken for each other.
  expect(fee).toMatchObject({ totalNative: '1', feeInfo: { common: { isFixed: true } } })

  await app.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  // The page hears of it by an event that arrives in its own time, hence the waiting.
  await vi.waitFor(() => expect(left).toHaveBeenCalledTimes(1))
  await expect(wallet.getSelectedAccount()).rejects.toMatchObject({ code: 4100 })
})

it('tells until when nobody can spend what is paid, also to the account itself', async () => {
  const app = await start()
  app.user.onPage = app.approve
  await app.wallet.enable({ onDisconnected })
  // The account pays itself, where a lock would be easy to miss because the coins don't leave it.
  const pay = { address: signerAddress, attoAlphAmount: coin }
  // Pays, then decodes what the last window was given, so the display is that of the request that
  // the user saw.
  const describe = async (lockTime?: number) => {
    await app.wallet.signAndSubmitTransferTx({ signerAddress, destinations: [{ ...pay, lockTime }] })
    const unsignedTx = { encodedTx: app.opened.at(-1)?.params.encodedTx }
    return (await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })).txDisplay
  }
  expect(await describe()).toBeUndefined()
  // Months count from 0, so this is 15 June. In the middle of the year no time zone can turn it
  // into another year.
  expect(await describe(Date.UTC(2222, 5, 15))).toMatchObject({ alerts: [expect.stringContaining('2222')] })
})

it('says that nobody can tell what a new contract does with its coins', async () => {
  const app = await start()
  // Connects without a window, so the only one opened is that of the contract.
  await app.connect(origin)
  app.user.onPage = app.close
  const contract = { signerAddress, bytecode: 'c0de', initialAttoAlphAmount: coin }
  await expect(app.wallet.signAndSubmitDeployContractTx(contract)).rejects.toMatchObject({ code: 4001 })
  // The user closed the window, yet what it was given is still recorded and can be decoded without
  // a payment.
  const unsignedTx = { encodedTx: app.opened.at(-1)?.params.encodedTx }
  const { actions } = await app.backgroundApi.serviceSend.buildDecodedTx({ ...app.account, unsignedTx })
  // The coins for the contract show as a transfer, and what its code does with them as a second,
  // unknown action.
  expect(actions).toMatchObject([{ type: ASSET_TRANSFER }, { type: UNKNOWN }])
})

it('names the contract that the sent transaction makes, and not one that was built before', async () => {
  const app = await start()
  const { wallet } = app
  app.user.onPage = app.approve
  await wallet.enable({ onDisconnected })
  const made = await wallet.signAndSubmitDeployContractTx({ signerAddress, bytecode: 'c0de' })
  // The defaults satisfy the types. If nothing was paid, the id is empty and the comparison below
  // fails.
  const [{ txId = '' } = {}] = payments
  // The expected address comes from the transaction that the chain received, so the name of a
  // contract from an earlier build would not match.
  const contractAddress = addressFromContractId(txId)
  const contractId = binToHex(contractIdFromAddress(contractAddress))
  expect(made).toMatchObject({ txId, contractAddress, contractId, groupIndex: 0 })
  const run = await wallet.signAndSubmitExecuteScriptTx({ signerAddress, bytecode: '01010100000000' })
  // The second payment is the script's. Its answer must not keep `toGroup`, which the provider
  // takes out.
  expect([run.txId, Object.keys(run)]).toEqual([payments[1]?.txId, expect.not.arrayContaining(['toGroup'])])
})

it('refuses what it can’t do, before the user sees anything', async () => {
  const app = await start()
  const { wallet } = app
  for (const [options, refusal] of [
    [{ networkId: 'testnet' }, { code: -32004 }],
    [{ keyType: 'gl-secp256k1' }, { code: -32004 }],
    [{ addressGroup: 1 }, { message: 'Only address group 0 is supported' }],
  ] as const) {
    // Both ways of connecting check the options, so each of the three cases is tried twice.
    for (const name of ['enable', 'unsafeEnable'] as const) {
      await expect(wallet[name]({ ...options, onDisconnected })).rejects.toMatchObject(refusal)
    }
  }
  await app.connect(origin)
  // 64 hex digits, as long as the id of a transaction. With 'identity' it would be signed
  // unhashed.
  const message = 'ab'.repeat(32)
  const asked = wallet.signMessage({ signerAddress, message, messageHasher: 'identity' })
  await expect(asked).rejects.toMatchObject({ code: -32602 })
  await expect(wallet.signAndSubmitTransferTx({ signerAddress: friend, destinations: [] })).rejects.toThrow(
    'another account',
  )
  // Covers all eight refusals above: six for connecting, one for the message and one for the
  // foreign signer.
  expect(app.opened).toEqual([])
  app.user.onPage = app.close
  const destinations = [{ address: friend, attoAlphAmount: coin }]
  const refused = wallet.signAndSubmitTransferTx({ signerAddress, destinations })
  // The counterpart: a request that can be met does open a window, and closing it gives 4001, the
  // code for the user's own refusal.
  await expect(refused).rejects.toMatchObject({ code: 4001 })
})

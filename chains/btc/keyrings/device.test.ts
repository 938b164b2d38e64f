/*
 * Runs Bitcoin-like vaults against a simulated device and compares the outcome with judges outside
 * the vault: a software wallet of the same phrase, a test node, and a virtual machine for Bitcoin
 * Cash. createAccount makes a vault, giveCoins fills its world with coins, and pay signs and
 * checks what the device has shown; they have to run in that order. The SDK and the list of shown
 * questions are shared by all tests, so the list is emptied before each one and replaced SDK
 * methods are put back. Other tests let the device answer wrongly and expect a refusal.
 */
import { createVirtualMachineBCH, decodeTransactionBCH } from '@bitauth/libauth'
import { schnorr } from '@noble/curves/secp256k1.js'
import { hex } from '@scure/base'
import { p2tr, Script, SigHash, Transaction } from '@scure/btc-signer'
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { AddressNotSupportSignMethodError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { writeAmount } from '@shared/numbers/writeAmount'
import { testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createHardwareSdk } from '../../testing/testDevices'
import { addressToScriptPk } from '../sdk/addresses'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { parsePsbt } from '../sdk/psbt'
import { createBtcVault, password } from '../testing/createBtcVault'
import { startTestNode, type TestCoin } from '../testing/startTestNode'
import { buildSitePsbtTx } from '../transactions/buildSitePsbtTx'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** With somebody's address. */
const kinds = [
  ['btc', 'BIP44', '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'],
  ['btc', 'default', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'],
  ['btc', 'BIP84', '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'],
  ['btc', 'BIP86', '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA'],
  ['tbtc', 'BIP44', 'tb1q6rz28mcfaxtmd6v789l9rrlrusdprr9pqcpvkl'],
  ['tbtc', 'default', 'tb1q6rz28mcfaxtmd6v789l9rrlrusdprr9pqcpvkl'],
  ['tbtc', 'BIP84', 'mkpZhYtJu2r87Js3pDiWJDmPte2NRZ8bJV'],
  ['tbtc', 'BIP86', 'mkpZhYtJu2r87Js3pDiWJDmPte2NRZ8bJV'],
  ['ltc', 'BIP44', 'ltc1qjmxnz78nmc8nq77wuxh25n2es7rzm5c2rkk4wh'],
  ['ltc', 'default', 'ltc1qjmxnz78nmc8nq77wuxh25n2es7rzm5c2rkk4wh'],
  ['ltc', 'BIP84', 'LUWPbpM43E2p7ZSh8cyTBEkvpHmr3cB8Ez'],
  ['doge', 'default', 'DBus3bamQjgJULBJtYXpEzDWQRwF5iwxgC'],
  ['neurai', 'default', 'NUfSHPZUuXjcyj3TBYHbpAY1rcWE8KJC25'],
  ['bch', 'default', 'bitcoincash:qpm2qsznhks23z7629mms6s4cwef74vcwvy22gdx6a'],
] as const

const shown: Question[] = []
/**
 * push returns the new length, so each question is recorded and confirmed in one go: the first
 * gives 1 > 0.
 */
const sdk = createHardwareSdk(createDeviceSdk({ press: (question) => shown.push(question) > 0 }))
// Emptied in place, as the device keeps pushing to this same array.
beforeEach(() => void shown.splice(0))

/** The first account of a kind: on the device, or of a wallet with the same phrase. */
async function createAccount(impl: string, deriveType: string, { isOnDevice = true } = {}) {
  const services = { serviceHardware: { getSDKInstance: async () => sdk } }
  // The wallet id and the service that hands out the SDK are what make it a device's account.
  // Without them the same call gives the software one.
  const { world, prepare } = await createBtcVault({
    impl,
    deriveType,
    ...(isOnDevice && { walletId: 'hw-1', services }),
  })
  const { vault, account } = await prepare(isOnDevice ? { deviceParams } : {})
  return { world, vault, account, network: getBtcForkNetwork(impl) }
}
type App = Awaited<ReturnType<typeof createAccount>>

/** Each account gets one on its first address, and one on an address for change. */
async function giveCoins(apps: App[], payScripts: (scripts: Uint8Array[]) => Promise<TestCoin[]>) {
  const places = await Promise.all(
    apps.map(async ({ vault, account, network, world }) => {
      const paths = [`${account.path}/0/0`, `${account.path}/1/4`]
      const derived = await vault.deriveAddressesByPaths({ dbAccount: account, paths })
      return Object.entries(derived).map(([path, address]) => ({ path, address, network, world }))
    }),
  )
  // The coins have to come back in the order of the scripts, since they are matched to places by
  // index. With two places an account, the coin at 3 belongs to the second place of the second
  // account.
  const coins = await payScripts(places.flat().map(addressToScriptPk))
  for (const [at, { rawTx, ...coin }] of coins.entries()) {
    const { path, address, world } = checkIsDefined(places.flat()[at])
    world.utxos.push({ ...coin, path, address })
    world.rawTxs[coin.txid] = rawTx
  }
}

/** Pays more than one coin is worth. */
async function pay({ vault, account, world }: App, to: string) {
  // 5000 units above the first coin force the second one in. With two coins of 60000, 65000 are
  // paid, and what the fee leaves of the other 55000 comes back as change.
  const units = BigInt(world.utxos[0]?.value ?? 0) + 5000n
  const amount = writeAmount({ units, decimals: 8 })
  const transfersInfo = [{ from: account.address, to, amount, opReturn: 'Für Elise' }]
  const unsignedTx = await vault.buildUnsignedTx({ transfersInfo })
  // Drops what earlier payments of the same test have shown, so that just this signing is compared
  // below.
  shown.length = 0
  const signed = await vault.signTransaction({ unsignedTx, password: '', deviceParams })
  const { fee, inputs, outputs } = readEncodedTx(signed.encodedTx)
  // Both coins go in; the payment, the text and the change come out.
  expect([inputs.length, outputs.length]).toEqual([2, 3])
  const coin = ` ${getBtcForkNetwork(account.impl).coinName}`
  // One question with four values: recipient, amount, text and fee. The change isn't among them,
  // so the device has recognised it as the account's own by its path.
  expect(shown.map(({ rows }) => rows.map(({ value }) => value))).toEqual([
    [to, amount + coin, 'Für Elise', writeAmount({ units: fee, decimals: 8 }) + coin],
  ])
  return signed
}

it.each(kinds)('has the accounts of its phrase: %s, %s', async (impl, deriveType) => {
  // Picks what follows from the keys, and leaves the rest of the record out of the comparison.
  const read = ({ account: { address, addresses, path, relPath, pub, xpub, xpubSegwit } }: App) => ({
    address,
    addresses,
    path,
    relPath,
    pub,
    xpub,
    xpubSegwit,
  })
  const software = await createAccount(impl, deriveType, { isOnDevice: false })
  expect(read(await createAccount(impl, deriveType))).toEqual(read(software))
})

describe('payments', () => {
  // One node serves the whole group, so its chain carries over from test to test.
  let node: Awaited<ReturnType<typeof startTestNode>>
  beforeAll(async () => {
    node = await startTestNode()
  })
  afterAll(() => node.stop())

  it('are taken by a node, as they were shown', async () => {
    // Bitcoin Cash is left out here and has a test of its own below.
    const nodeKinds = kinds.filter(([impl]) => impl !== 'bch')
    const apps: App[] = []
    // apps keeps the order of nodeKinds, as the loop below matches the two by index.
    for (const [impl, deriveType] of nodeKinds) apps.push(await createAccount(impl, deriveType))
    await giveCoins(apps, node.payScripts)
    for (const [at, [impl, deriveType, friend]] of nodeKinds.entries()) {
      const { rawTx, txid } = await pay(checkIsDefined(apps[at]), friend)
      // The node checks the signatures by its own rules and answers with the id it has computed,
      // which has to be the one the vault gave.
      expect(await node.call('sendrawtransaction', rawTx), `${impl} ${deriveType}`).toBe(txid)
    }
  })

  // The two messages tell the checks apart: the first is for other contents, the second for right
  // contents with a signature that doesn't hold.
  const [other, unsigned] = ['another transaction', 'The signature isn’t that of']
  // The first row keeps the answer and changes what was wanted; the others alter the raw hex. The
  // last eight digits are the lock time, little-endian: ffffff1c is 486539263, a block height far
  // above 0. A sequence of ffff0000 is 65535, below the 0x80000000 that readSignedTx asks for. 01
  // before the key means that all outputs are signed, 02 that none are. 0140 opens a witness of
  // one item with 64 bytes, and the digits after it are the start of the signature.
  it.each([
    ['another payment', 'BIP84', (rawTx: string) => rawTx, other, { value: '1' }],
    ['one for later', 'BIP84', (rawTx: string) => rawTx.replace(/.{8}$/, 'ffffff1c'), other],
    ['one for older coins', 'BIP84', (rawTx: string) => rawTx.replace('ffffffff', 'ffff0000'), other],
    // Before the key stands what the signature covers: without outputs, anybody could choose who is paid.
    ['without the recipients', 'BIP84', (rawTx: string) => rawTx.replace(/012103/, '022103'), unsigned],
    ['with another key', 'BIP86', (rawTx: string) => rawTx.replace(/0140.{8}/, '0140ffffffff'), unsigned],
  ])('are refused where the device has signed %s', async (_, deriveType, change, reason, wanted?: object) => {
    const app = await createAccount('btc', deriveType)
    await giveCoins([app], node.payScripts)
    const [, , , [, , friend]] = kinds
    const signed = await pay(app, friend)
    // pay has already let the device sign properly; from here on it answers with that transaction,
    // altered.
    const btcSignTransaction = async () => ({
      success: true as const,
      payload: { serializedTx: change(signed.rawTx), signatures: [] },
    })
    const answering = vi.spyOn(sdk, 'btcSignTransaction').mockImplementation(btcSignTransaction)
    // Cloned, so that changing the wanted output leaves the signed payment alone. Where a row has
    // no such change, Object.assign skips the undefined.
    const encodedTx = structuredClone(readEncodedTx(signed.encodedTx))
    Object.assign(checkIsDefined(encodedTx.outputs[0]), wanted)
    const signing = app.vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
    await expect(signing).rejects.toThrow(reason)
    // The SDK is shared with the tests that follow, which need its real answers.
    answering.mockRestore()
  })

  it('of Bitcoin Cash run on its virtual machine', async () => {
    const app = await createAccount('bch', 'default')
    let coins: { lockingBytecode: Uint8Array; valueSatoshis: bigint }[] = []
    await giveCoins([app], async (scripts) => {
      coins = scripts.map((script) => ({ lockingBytecode: script, valueSatoshis: 60_000n }))
      return scripts.map((script) => {
        // This transaction is never sent. It only has to give the coin an id and a raw form, so
        // the library is told to accept an input and a script that it doesn't know.
        const source = new Transaction({ allowUnknownInputs: true, disableScriptCheck: true })
        // The input is the same in each source. The ids still differ, because each pays another
        // script, and the lookup by id below depends on that.
        source.addInput({ txid: '01'.repeat(32), index: 0, finalScriptSig: new Uint8Array() })
        source.addOutput({ script, amount: 60_000n })
        return { txid: source.id, vout: 0, value: '60000', rawTx: hex.encode(source.unsignedTx) }
      })
    })
    const { rawTx } = await pay(app, checkIsDefined(kinds.at(-1))[2])
    const transaction = decodeTransactionBCH(hex.decode(rawTx))
    // libauth returns a text when decoding fails, and doesn't throw.
    if (typeof transaction === 'string') throw new Error(transaction)
    // The machine needs the spent outputs in the order of the inputs, which needn't be the order
    // in which the coins were given.
    const sourceOutputs = transaction.inputs.map(({ outpointTransactionHash }) => {
      const txid = hex.encode(outpointTransactionHash)
      return checkIsDefined(coins[app.world.utxos.findIndex((coin) => coin.txid === txid)])
    })
    // verify returns true or a text with the reason. That text is truthy, so only a comparison
    // with true itself will do.
    expect(createVirtualMachineBCH().verify({ transaction, sourceOutputs })).toBe(true)
  })

  it.each(['default', 'BIP84', 'BIP86'])(
    'that a site wrote without knowing where the keys are (%s)',
    async (deriveType) => {
      const app = await createAccount('btc', deriveType)
      const { account, network, vault, world } = app
      await giveCoins([app], node.payScripts)
      const [{ txid, vout: index, value } = checkIsDefined(undefined)] = world.utxos
      const psbt = new Transaction()
      const script = addressToScriptPk({ address: account.address, network })
      // Just script and amount, with no word about keys: the path has to be found through the
      // address.
      psbt.addInput({ txid, index, witnessUtxo: { script, amount: BigInt(value) } })
      psbt.addOutputAddress(kinds[0][2], 100_000n)
      // The outputs leave 2000 of the coin over: 100000 go to the friend, and 102000 less than the
      // coin comes back. The device has to show that rest as a fee of 0.00002 BTC, and mustn't
      // list the output that returns.
      psbt.addOutput({ script, amount: BigInt(value) - 102_000n })
      const encodedTx = buildSitePsbtTx({ psbt, network, account, coins: [] })
      const signed = await vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
      expect(await node.call('sendrawtransaction', signed.rawTx)).toBe(signed.txid)
      expect(shown.map(({ rows }) => rows.map((row) => row.value))).toEqual([
        [kinds[0][2], '0.001 BTC', '0.00002 BTC'],
      ])
    },
  )
})

it('says that others can still change what a site leaves open', async () => {
  const { vault, account, network } = await createAccount('btc', 'BIP86')
  const psbt = new Transaction()
  // 546 units can't pay for an output of 90000, so others would have to add coins before this
  // could be sent. That's why it's signed with signOnly.
  const witnessUtxo = { script: addressToScriptPk({ address: account.address, network }), amount: 546n }
  // Such a signature covers this input and the output at the same index, so that further inputs
  // and outputs can be added without breaking it.
  const sighashType = SigHash.SINGLE_ANYONECANPAY
  psbt.addInput({ txid: '01'.repeat(32), index: 0, witnessUtxo, sighashType })
  psbt.addOutputAddress(kinds[0][2], 90_000n)
  const encodedTx = buildSitePsbtTx({ psbt, network, account, coins: [] })
  await vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams, signOnly: true })
  expect(shown).toMatchObject([
    { rows: [{ value: kinds[0][2] }, { value: '0.0009 BTC' }], warning: expect.stringContaining('Others') },
  ])
})

it('signs the way back of a stake, and takes nothing unsigned from a device for it', async () => {
  const [software, device] = [
    await createAccount('btc', 'BIP86', { isOnDevice: false }),
    await createAccount('btc', 'BIP86'),
  ]
  // Taproot scripts take keys of 32 bytes, so the first of the 33, which tells the parity, is cut
  // off.
  const key = hex.decode(software.account.pub ?? '').subarray(1)
  const provider = schnorr.getPublicKey(new Uint8Array(32).fill(7))
  // Both keys have to sign: CHECKSIGVERIFY stops the script if the first signature is wrong, and
  // CHECKSIG decides by the second. The account alone can't finish this.
  const script = Script.encode([key, 'CHECKSIGVERIFY', provider, 'CHECKSIG'])
  // Without an internal key the library puts in one that nobody can sign for, which leaves the
  // script as the only way to spend.
  const stake = p2tr(undefined, { script }, undefined, true)
  const psbt = new Transaction()
  const witnessUtxo = { script: stake.script, amount: 90_000n }
  // Spreading the stake brings in the script and its control block, which a signer needs to spend
  // by script.
  psbt.addInput({ ...stake, txid: '01'.repeat(32), index: 0, witnessUtxo })
  psbt.addOutputAddress(software.account.address, 89_000n)
  const sign = async ({ vault }: App) => {
    const encodedTx = await vault.buildInternalDappEncodedTx({
      internalDappTx: { psbtHex: hex.encode(psbt.toPSBT()) },
      internalDappType: EInternalDappEnum.Staking,
    })
    return vault.signTransaction({ unsignedTx: { encodedTx }, password, deviceParams, signOnly: true })
  }
  const { psbtHex = '' } = await sign(software)
  const signers = parsePsbt(psbtHex)
    .getInput(0)
    .tapScriptSig?.map(([{ pubKey }]) => pubKey)
  // Exactly one signature, from the account's key; the provider's is still open.
  expect(signers).toEqual([key])
  // The device returns the request untouched. It matches what was asked, so the comparison passes,
  // and only the search for a signature can refuse it.
  const answering = vi
    .spyOn(sdk, 'btcSignPsbt')
    .mockImplementation(async (_connectId, _deviceId, { psbt: payload }) => ({
      success: true,
      payload: { psbt: payload },
    }))
  await expect(sign(device)).rejects.toThrow('signed nothing')
  answering.mockRestore()
})

// The empty type is tried with each kind of account, the types for sites with BIP86 alone; the
// last test has them refused for BIP84.
it.each<[string, string, boolean]>([
  ['BIP44', '', false],
  ['default', '', false],
  ['BIP84', '', false],
  ['BIP86', '', false],
  ['BIP86', EMessageTypesBtc.ECDSA, true],
  ['BIP86', EMessageTypesBtc.BIP322, true],
])('signs texts that everybody can check: %s %s', async (deriveType, type, isFromDApp) => {
  const { vault, account } = await createAccount('btc', deriveType)
  const messages = [{ type, message: 'Grüezi', payload: { isFromDApp } }]
  const [signature = ''] = await vault.keyring.signMessage({ messages, password: '', deviceParams })
  const check = (message: string) => vault.verifyMessage({ message, address: account.address, signature })
  // One letter is changed, ü to u: a check that ignored the text would accept both.
  expect([await check('Grüezi'), await check('Gruezi')]).toEqual([{ valid: true }, { valid: false }])
  expect(shown.map(({ rows }) => rows)).toEqual([[{ label: 'Message', value: 'Grüezi' }]])
})

it('refuses the signature of another text', async () => {
  const { vault } = await createAccount('btc', 'BIP84')
  const sign = (message: string) =>
    vault.keyring.signMessage({ messages: [{ type: '', message }], password: '', deviceParams })
  // A genuine signature of the account, but of a text that differs in one letter. The device then
  // gives it out again for the other text.
  const [signature = ''] = await sign('Grüezi')
  const answering = vi
    .spyOn(sdk, 'btcSignMessage')
    .mockResolvedValue({ success: true, payload: { address: '', signature } })
  await expect(sign('Gruezi')).rejects.toThrow('The signature isn’t that of')
  answering.mockRestore()
})

it('signs for sites with taproot accounts only', async () => {
  const { vault } = await createAccount('btc', 'BIP84')
  const sign = (type: string, isFromDApp: boolean) =>
    vault.keyring.signMessage({
      messages: [{ type, message: 'Grüezi', payload: { isFromDApp } }],
      password: '',
      deviceParams,
    })
  const { BIP322, ECDSA } = EMessageTypesBtc
  await expect(sign(ECDSA, true)).rejects.toThrow(AddressNotSupportSignMethodError)
  await expect(sign(BIP322, false)).rejects.toThrow(AddressNotSupportSignMethodError)
  // The refusal comes before the device is asked anything.
  expect(shown).toEqual([])
})

/*
 * Calls the demos through `serviceDemo`, as a developers' page would, so the guard and the loading
 * of `Demos` are tested along with them. One chain serves the whole file and is stopped at the
 * end, while the tests create their own background. Results are checked against an independent
 * source where there is one: the chain's node for the payment, and the BIP-32 and BIP-39 libraries
 * for the key.
 */
import { HDKey } from '@scure/bip32'
import { mnemonicToSeedSync } from '@scure/bip39'
import { parseEther } from 'ethers'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it } from 'vitest'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { createDeviceTestSet } from '@background/testing/createDeviceTestSet'
import { createSendTestSet, networkId, startSendTestChain } from '@background/testing/createSendTestSet'
import { createTestBackground } from '@background/testing/createTestBackground'

let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The guard rejects each demo call while this is off. It is switched off again afterwards so that
// the setting doesn't outlive a test.
beforeEach(() => devSettingsPersistAtom.set({ enabled: true }))
afterEach(() => devSettingsPersistAtom.set({ enabled: false }))

it('sends a payment that gets into the next block and costs the fee alone', async () => {
  const { backgroundApi, account, address } = await createSendTestSet(chain)
  await backgroundApi.serviceDemo.demoSend(account)
  // There is no receipt until a block holds the payment.
  await chain.mine()
  const [sent] = await backgroundApi.serviceHistory.getAccountsLocalHistoryTxs(account)
  const receipt = await chain.node.getTransactionReceipt(sent?.decodedTx.txid ?? '')
  expect(receipt).toMatchObject({ status: 1, to: address })
  // The payment goes from the address to itself, so its amount cancels out and of the 100 ether
  // only the fee is gone.
  expect(await chain.node.getBalance(address)).toBe(parseEther('100') - (receipt?.fee ?? 0n))
})

it('gets signatures that name their account, also from a device', async () => {
  for (const start of [() => createSendTestSet(chain), () => createDeviceTestSet({ networkId })]) {
    const { backgroundApi, account } = await start()
    const signed = await backgroundApi.serviceDemo.demoEvmPersonalSign(account)
    expect(signed).toMatchObject({ isVerified: true, message: 'Example `personal_sign` message' })
  }
})

it('has every known answer of the cryptography', async () => {
  const { serviceDemo } = createTestBackground().backgroundApi
  const { failed } = await serviceDemo.getAppCryptoTestEmoji()
  const { testPbkdf2, testHash, testKeyGen, testAesCbc, testSecretFunctions2 } = serviceDemo
  const runs = await Promise.all([testPbkdf2(), testHash(), testKeyGen(), testAesCbc()])
  const [root] = await testSecretFunctions2()
  // The sample runs each bring a list of tasks; of the secret functions only the first entry is
  // used, the one for the root key.
  const tasks = [...runs.flatMap((run) => run.tasks), root]
  expect(tasks.filter(({ result }) => result === failed)).toEqual([])

  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { fingerprint } = HDKey.fromMasterSeed(mnemonicToSeedSync(phrase, 'mountain everything'))
  // A number written in hexadecimal loses its leading zeros, so it is filled up to the eight
  // digits of a four-byte fingerprint: 0xabc becomes `00000abc`.
  expect(root.actual).toBe(fingerprint.toString(16).padStart(8, '0'))
})

it('fills the lists with records of their own', async () => {
  const { serviceDemo, serviceSignature, simpleDb } = createTestBackground().backgroundApi
  for (const count of [2, 0, 3]) {
    await serviceDemo.demoAddDappConnectedHistoryRecords(count)
    await serviceDemo.demoAddBrowserHistoryRecords(count)
  }
  const sites = await serviceSignature.getConnectedSites()
  // Two, none and three sites make five ids, with the newest first: a later run continues the
  // numbering and replaces nothing.
  expect(sites.map(({ id }) => id)).toEqual(['5', '4', '3', '2', '1'])
  const { data } = (await simpleDb.browserHistory.getRawData()) ?? {}
  // Titles are numbered anew in each run, and the last run stands in front: 0, 1, 2 from the run
  // of three, then 0, 1 from the run of two.
  expect(data?.map(({ title }) => title.at(-1))).toEqual(['0', '1', '2', '0', '1'])
})

it('does nothing without developer mode', async () => {
  await devSettingsPersistAtom.set({ enabled: false })
  const { serviceDemo } = createTestBackground().backgroundApi
  const account = { accountId: '', networkId }
  for (const attempt of [
    serviceDemo.demoSend(account),
    serviceDemo.demoEvmPersonalSign(account),
    serviceDemo.addMultipleWatchingAccounts(),
    serviceDemo.demoAddBrowserHistoryRecords(),
    serviceDemo.clearQrWalletAirGapAccountKeys({ walletId: '' }),
  ]) {
    // The refusal comes from `checkDeveloperMode`, before `Demos` is loaded, so the arguments
    // never reach a demo.
    await expect(attempt).rejects.toThrow('developer mode')
  }
})

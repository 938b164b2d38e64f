/*
 * Runs the approval of the builder's fee against a test exchange, with a wallet in the place of
 * the user, and checks the choice of the page's language. The checks of the first test build on
 * each other: each finds the approvals and caches that the one before has left.
 */
import { Wallet } from 'ethers'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { openTestPerps } from '@background/testing/openTestPerps'
import { HYPER_LIQUID_ORIGIN } from '@shared/constants/perps'
import { toHyperLiquidWebDappLocale } from './toHyperLiquidWebDappLocale'

const ends: (() => Promise<unknown>)[] = []
afterEach(async () => {
  for (const end of ends.splice(0)) await end()
  vi.restoreAllMocks()
})

const wallet = new Wallet('0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80')
const userAddress = wallet.address.toLowerCase()
/**
 * In mixed case on purpose: the status gives it back as configured, while the signed message has
 * it in lower case.
 */
const builder = '0x000000000000000000000000000000000B01dE40'
const request = {
  scope: 'ethereum',
  origin: HYPER_LIQUID_ORIGIN,
  data: { method: 'hl_checkUserStatus', $$isKelvraBuiltInPerpRequest: true },
}

it('has the builder’s fee approved for the exchange’s page, or has it trade without one', async () => {
  const exchange = await openTestPerps()
  ends.push(exchange.stop)
  const { backgroundApi } = createTestBackground()
  const { serviceHyperliquid, serviceWebviewPerp } = backgroundApi
  const referrerConfig = { referrerAddress: builder, referrerRate: 40, configVersion: 1 }
  // Every check starts an update of the config in the background. With this answer it can't change
  // the fee halfway through the test.
  vi.spyOn(serviceHyperliquid, 'updatePerpsConfigByServer').mockResolvedValue({ referrerConfig })
  // The checks don't wait for that update, so the config has to be stored beforehand.
  await serviceHyperliquid.updatePerpConfig({ referrerConfig })
  const signed: string[] = []
  vi.spyOn(backgroundApi, 'handleProviderMethods').mockImplementation(async ({ data }) => {
    const [, text] = Object(data).params
    signed.push(text)
    const { domain, types, message } = JSON.parse(text)
    // ethers adds the domain's type by itself. Left in the list, it would be a second candidate
    // for the primary type, and ethers would refuse to sign.
    delete types.EIP712Domain
    return { result: await wallet.signTypedData(domain, types, message) }
  })
  const check = (chainId: unknown, skipApproveAction = false) =>
    serviceWebviewPerp.approveBuilderFeeIfRequired({ request, userAddress, chainId, skipApproveAction })

  await exchange.deposit(userAddress, 100)
  const expected = { expectBuilderAddress: builder, expectMaxBuilderFee: 40 }
  // Asking for the status alone finds the balance but must not lead to a signature.
  expect(await check('0x7a69', true)).toMatchObject({ isApprovedDone: false, accountValue: '100' })
  expect(signed).toEqual([])

  // A decimal chain id, as some pages give it.
  expect(await check('31337')).toMatchObject({ canSetBuilderFee: true, ...expected })
  expect(JSON.parse(signed[0])).toMatchObject({
    domain: { chainId: 31337 },
    message: { signatureChainId: '0x7a69', maxFeeRate: '0.040%', hyperliquidChain: 'Testnet' },
  })
  // The approval is seen only because the caches were cleared after sending. With the old fee
  // still cached, the user would be asked a second time.
  expect(await check('31337')).toMatchObject({ isApprovedDone: true, ...expected })
  expect(signed).toHaveLength(1)

  // With both lookups failing, neither approval nor balance is known. The page must then be told
  // to trade without a fee, and nobody is asked to sign.
  vi.spyOn(serviceWebviewPerp, 'getUserApprovedMaxBuilderFeeWithCache').mockRejectedValue(
    new Error('offline'),
  )
  vi.spyOn(serviceWebviewPerp, 'getAccountBalance').mockRejectedValue(new Error('offline'))
  expect(await check('31337')).toMatchObject({
    canSetBuilderFee: false,
    expectBuilderAddress: '',
    expectMaxBuilderFee: 0,
  })
  expect(signed).toHaveLength(1)
})

it('gives the page a language that it has', () => {
  // The region has to be there but doesn't choose: `zh-TW` gives `zh-CN`, and `fr` alone falls
  // back to English, as does `ja-JP`, which isn't in the table.
  const locales = ['en', 'en-US', 'fr-FR', 'zh-TW', 'ko-KR', 'fr', 'ja-JP'].map(toHyperLiquidWebDappLocale)
  expect(locales).toEqual(['en-US', 'en-US', 'fr-FR', 'zh-CN', 'ko-KR', 'en-US', 'en-US'])
})

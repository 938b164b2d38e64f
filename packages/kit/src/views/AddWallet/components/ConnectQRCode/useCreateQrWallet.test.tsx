/*
 * Adds wallets from a simulated signer through the real hook and passphrase check, and counts
 * wallets and questions after each attempt. The question, the navigation and the account selector
 * actions are mocked, and the last of these leads straight to serviceAccount.
 */
import { renderHook } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { urToJson } from '@shared/ur/Ur'
import { createAirGapSigner } from '@simulated-device/air-gap/createAirGapSigner'
import { useCreateQrWallet } from './useCreateQrWallet'

const { serviceAccount } = backgroundApiProxy
/**
 * Mocks are moved above the imports, so a function that a mock factory uses has to be hoisted as
 * well.
 */
const askQuestion = vi.hoisted(() => vi.fn())
vi.mock('@kit/utils/askQuestion', () => ({ askQuestion }))
vi.mock('@kit/hooks/useAppNavigation', () => ({ useAppNavigation: () => ({ push: vi.fn() }) }))
vi.mock('@kit/states/jotai/contexts/accountSelector', async (load) => ({
  ...(await load<object>()),
  useAccountSelectorActions: () => ({
    current: { createQrWalletWithFinalizeSteps: serviceAccount.createQrWallet },
  }),
}))

it('warns of a mistyped passphrase before it adds its wallet, and only then', async () => {
  const { result } = renderHook(useCreateQrWallet, {
    wrapper: ({ children }) => <IntlProvider locale="en">{children}</IntlProvider>,
  })
  // Resolves to the number of QR wallets and the number of questions so far. Both add up over the
  // whole test.
  const add = async (isHiddenWallet: boolean, seed: number) => {
    const device = { deviceId: 'device', name: 'My signer', deviceType: 'ulvo', isHiddenWallet }
    const signer = createAirGapSigner({ ...device, seed: new Uint8Array(64).fill(seed) })
    await result.current(urToJson({ ur: signer.showFirstKeys() }))
    const { wallets } = await serviceAccount.getWallets()
    return [wallets.filter(({ type }) => type === 'qr').length, askQuestion.mock.calls.length]
  }
  expect(await add(false, 1)).toEqual([1, 0])
  // The first question is declined and the second accepted. A third gets undefined, which counts
  // as declined.
  askQuestion.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  expect(await add(true, 2)).toEqual([1, 1])
  expect(await add(true, 2)).toEqual([2, 2])
  // The same seed again is a known wallet, so neither number grows. Seed 3 below is unknown, is
  // asked about and isn't added.
  expect(await add(true, 2)).toEqual([2, 2])
  expect(await add(true, 3)).toEqual([2, 3])
})

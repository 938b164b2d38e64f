/*
 * Tests the verification hook on its own, with the device's answers faked at the background call.
 * The cases cover a match, a mismatch, an empty answer, an unknown derive type, an address that
 * changes while the device is asked, and a wrong device. What they check is mainly isRevealed, the
 * flag by which the page shows or hides an address.
 */
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { DeviceNotSame } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { useAddressVerification, type VerifiedAddress } from './useAddressVerification'

/**
 * Calls on the background services pass through this one method, with the service and method name
 * as key, so a single spy covers the device and the derive type.
 */
const verifyOnDevice = vi.spyOn(backgroundApiProxy, 'callBackground')
const ask = vi.spyOn(Dialog, 'confirm')
// Clears the count of warnings, since the table below expects exactly one or none per row.
beforeEach(() => void ask.mockReset())

const wrapper = ({ children }: { children: ReactNode }) => (
  <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>
)
/**
 * The wallet id also begins the account id, from which the hook tells whether a device holds the
 * keys.
 */
const show = (address = '0xAb', walletId = 'hw-1') =>
  renderHook((props: VerifiedAddress) => useAddressVerification(props), {
    wrapper,
    initialProps: {
      walletId,
      networkId: 'evm--1',
      deriveType: 'default',
      account: { id: `${walletId}--m/44'/60'/0'/0/0`, address, addressDetail: {} },
    },
  })

// 0xaB and 0xAb differ in case alone and count as the same address on this network. An empty
// answer is treated like a different address: hidden, with a warning.
test.each<[string, string[], boolean]>([
  ['the same address in other letters', ['0xaB'], true],
  ['another address', ['0xCd'], false],
  ['nothing', [], false],
])('a device that answers %s', async (_, answer, isRevealed) => {
  verifyOnDevice.mockResolvedValue(answer)
  const { result } = show()
  expect(result.current.isRevealed).toBe(false)
  await act(() => result.current.verify())
  expect([result.current.isRevealed, ask.mock.calls.length]).toEqual([isRevealed, isRevealed ? 0 : 1])
})

test('a device proves the very address that is shown, also where the page before didn’t know its type', async () => {
  verifyOnDevice.mockImplementation(async (key) =>
    key === 'serviceNetwork.getDeriveTypeByDBAccount' ? { deriveType: 'BIP84' } : ['bc1q'],
  )
  const { result, rerender } = show()
  const receiveAddressPath = "m/84'/0'/0'/0/7"
  const account = { id: "hw-1--m/84'/0'/0'", address: 'bc1q', addressDetail: { receiveAddressPath } }
  // The empty derive type makes the hook look it up from the account, and the path comes from the
  // account's address detail because no custom one is passed.
  rerender({ walletId: 'hw-1', networkId: 'btc--0', deriveType: '', account })
  await act(() => result.current.verify())
  expect(verifyOnDevice).toHaveBeenLastCalledWith(
    'serviceAccount.verifyHWAccountAddresses',
    expect.objectContaining({ deriveType: 'BIP84', customReceiveAddressPath: receiveAddressPath }),
  )
  expect(result.current.isRevealed).toBe(true)
})

test('an answer says nothing of the address that is shown by then', async () => {
  let answer: (addresses: string[]) => void = () => {}
  verifyOnDevice.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { result, rerender } = show('0xAb')
  let verified: Promise<boolean> | undefined
  // Not awaited, so that the address can change while the device is still being asked.
  act(() => void (verified = result.current.verify()))
  rerender({
    walletId: 'hw-1',
    networkId: 'evm--1',
    deriveType: 'other',
    account: { id: 'hw-1--other', address: '0xCd', addressDetail: {} },
  })
  // The answer is right for 0xAb and is stored under that address. The hook now shows 0xCd, finds
  // that the two differ and keeps it hidden.
  answer(['0xAb'])
  await act(async () => verified)
  expect(result.current.isRevealed).toBe(false)
})

test('another device keeps the address hidden and is told, and a software wallet needs none', async () => {
  // A rejection takes the error path: the state returns to unverified, and the error reaches the
  // user as a toast instead of a mismatch dialog.
  verifyOnDevice.mockRejectedValue(new DeviceNotSame())
  const tell = vi.spyOn(appEventBus, 'emit')
  const { result } = show()
  await act(async () => void (await result.current.verify()))
  expect(result.current.isRevealed).toBe(false)
  const notice = expect.objectContaining({ title: expect.stringContaining('device') })
  expect(tell).toHaveBeenCalledWith(EAppEventBusNames.ShowToast, notice)
  // This wallet is neither hardware nor QR, so its address is revealed without a call to verify.
  expect(show('0xAb', 'hd-1').result.current.isRevealed).toBe(true)
})

/*
 * Drives backupWallet through its dialogs, with the simulated NFC put into platform.nfc and the
 * password prompt mocked. One HD wallet serves all tests; before each, its backup status and the
 * NFC functions are set back. The tests then replace single functions of platform.nfc to get a
 * card that isn't simulated, a lost connection or NFC that is off.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react'
import type { ReactNode } from 'react'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordPersistAtom } from '@background/states/atoms'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { leaveFor } from '@kit/testing/appState'
import { createSimulatedNfc } from '@platform/common/createSimulatedNfc'
import { createMemoryAir } from '@platform/common/simulatedAir'
import { platform } from '@platform/index'
import { EPasswordMode } from '@shared/enums/password'
import { createCardHolder } from '@simulated-device/backup-card/createCardHolder'
import { SimulatedBackupCard } from '@simulated-device/backup-card/SimulatedBackupCard'
import { useLyskaCardActions } from './useLyskaCardActions'

const { serviceAccount, servicePassword } = backgroundApiProxy
const walletId = 'hd-1'
const pin = '314159'
const air = createMemoryAir()
const simulated = createSimulatedNfc({ air, openCards: () => undefined })
const holder = createCardHolder({ air })

const wrapper = ({ children }: { children: ReactNode }) => (
  <ThemeProvider>
    <FullWindowOverlayContainer />
    {children}
  </ThemeProvider>
)
const openActions = async () => {
  const { result } = renderHook(useLyskaCardActions, { wrapper })
  // The texts load first, and what the hook gives comes after the page has been drawn.
  await waitFor(() => expect(result.current).not.toBeNull())
  return result.current
}

beforeAll(async () => {
  const encode = (text: string) => servicePassword.encodeSensitiveText({ text })
  const password = await encode('123456')
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  const mnemonic = await encode('test test test test test test test test test test test junk')
  await serviceAccount.createHDWallet({ mnemonic, isWalletBackedUp: false })
  // The backup clears the cached password and asks for it each time, which would wait for input
  // here.
  vi.spyOn(backgroundApiProxy.backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({
    password,
  })
})
beforeEach(async () => {
  // Assigned into the shared object, because the code under test reads platform.nfc itself. This
  // also takes back what the test before has replaced.
  Object.assign(platform.nfc, simulated)
  await serviceAccount.updateWalletBackupStatus({ walletId, isBackedUp: false })
})

/**
 * The change event is enough to hand in a PIN; the tests press no button after it.
 */
const typePin = async (label: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value: pin } })
const isBackedUp = async () => (await serviceAccount.getWallet({ walletId })).backuped

test.each([
  { isSimulated: false, message: 'Keep the card and its PIN in different places' },
  { isSimulated: true, message: 'This card is simulated' },
])('a phrase on a card counts as backed up unless the card is simulated: $isSimulated', async (card) => {
  // The connection stays the simulated one and only its flag differs. talkToCard copies that flag
  // into cardInfo, where the backup looks at it.
  const connect: typeof simulated.connect = async (args) => ({
    ...(await simulated.connect(args)),
    isSimulated: card.isSimulated,
  })
  Object.assign(platform.nfc, { connect })
  await holder.hold(new SimulatedBackupCard({ serialNumber: 'A1' }))
  const { backupWallet } = await openActions()
  // Not awaited yet, as it settles only after both PIN fields below have been filled in.
  const done = backupWallet(walletId)
  await typePin('Six digits')
  await typePin('Once more')
  // True in both cases, since the phrase is on the card either way. Only the message and the
  // wallet's status tell them apart.
  expect(await done).toBe(true)
  expect(screen.getByText(new RegExp(card.message))).toBeTruthy()
  expect(await isBackedUp()).toBe(!card.isSimulated)
})

test('nobody who picks up the phone goes on with a phrase that its owner has opened', async () => {
  await passwordPersistAtom.set((state) => ({ ...state, appLockDuration: 240 }))
  // A connect that rejects before a card is found gives ConnectionFail, and the flow then stops at
  // the question whether to try again.
  Object.assign(platform.nfc, { connect: () => Promise.reject(new Error('Lost')) })
  const { backupWallet } = await openActions()
  const done = backupWallet(walletId)
  await screen.findByRole('button', { name: 'Try again' })
  // Nobody answers the open question, yet leaving has to end the flow, so that done settles with
  // false.
  leaveFor(5)
  expect(await done).toBe(false)
})

test('where NFC is off, the way to the settings is offered and nothing is backed up', async () => {
  const openSettings = vi.fn(async () => undefined)
  // checkNFCPermission turns this state into NotEnableNFC, so the flow ends before a password or a
  // card is asked for.
  Object.assign(platform.nfc, { state: async () => 'off', openSettings })
  const { backupWallet } = await openActions()
  expect(await act(() => backupWallet(walletId))).toBe(false)
  // The dialog is still open after backupWallet has settled, because checkNFCEnabledPermission
  // throws without waiting for it.
  fireEvent.click(await screen.findByRole('button', { name: 'Confirm' }))
  await waitFor(() => expect(openSettings).toHaveBeenCalled())
  expect(await isBackedUp()).toBe(false)
})

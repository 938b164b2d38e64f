import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hardwareUiStateAtom, passwordPersistAtom } from '@background/states/atoms'
import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import { EDeviceType } from '@shared/enums/deviceType'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { DeviceNotOpenedPassphrase } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { setGlobalShowDeviceProgressDialogEnabled } from '../deviceProgressDialogSwitch'
import { FullWindowOverlayContainer } from '../FullWindowOverlayContainer'
import { HardwareDialogsContainer } from './HardwareDialogsContainer'
import { HardwareUiStateContainer } from './HardwareUiStateContainer'

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const press = async (name: string) => {
  await act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  await pass(1000)
}

async function ask(action: Action, rawPayload: object = {}) {
  const connectId = 'A1'
  await act(() =>
    hardwareUiStateAtom.set({
      action,
      connectId,
      payload: {
        uiRequestType: action,
        eventType: action,
        deviceType: EDeviceType.Tarnel,
        deviceId: '',
        connectId,
        deviceMode: EKelvraDeviceMode.normal,
        rawPayload,
      },
    }),
  )
}

beforeEach(async () => {
  vi.useFakeTimers()
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <HardwareUiStateContainer />
      <HardwareDialogsContainer />
    </ThemeProvider>,
  )
  await pass(100)
})
afterEach(async () => {
  await hardwareUiStateAtom.set(undefined)
  setGlobalShowDeviceProgressDialogEnabled(true)
  cleanup()
  vi.useRealTimers()
})

test('a short look at a device shows nothing, nor does one that a page shows by itself', async () => {
  const isShown = () => screen.queryByText('Connecting to your device') !== null
  await ask(Action.DeviceChecking)
  await pass(200)
  expect(isShown()).toBe(false)
  await pass(200)
  expect(isShown()).toBe(true)
  await press('Cancel')
  expect(await hardwareUiStateAtom.get()).toBeUndefined()

  setGlobalShowDeviceProgressDialogEnabled(false)
  await ask(Action.DeviceChecking, { again: true })
  await pass(1000)
  expect(screen.queryByRole('dialog', { name: 'Connecting to your device' })).toBeNull()
})

test('nothing typed is left for the next question, nor for who unlocks the app', async () => {
  await ask(Action.REQUEST_PIN, { type: 'PinMatrixRequestType_NewFirst' })
  await press('Row 1, column 1')
  expect(screen.getByRole('status', { name: '1 digit entered' })).toBeTruthy()
  await ask(Action.REQUEST_PIN, { type: 'PinMatrixRequestType_NewSecond' })
  expect(screen.getByText('Enter the new PIN again')).toBeTruthy()
  expect(screen.getByRole('status', { name: '0 digits entered' })).toBeTruthy()

  await press('Row 1, column 1')
  const setLock = (isPasswordSet: boolean) =>
    act(() => passwordPersistAtom.set((state) => ({ ...state, isPasswordSet })))
  await setLock(true)
  await setLock(false)
  expect(screen.getByRole('status', { name: '0 digits entered' })).toBeTruthy()
})

test('passphrases that are off are offered once, whoever tells of them', async () => {
  const payload = { connectId: 'A1' }
  appEventBus.emit(EAppEventBusNames.ShowHardwareErrorDialog, {
    errorType: 'PASSPHRASES_OFF',
    errorCode: '',
    errorMessage: '',
    payload,
  })
  expect(showPassphraseDisabledDialog(new DeviceNotOpenedPassphrase({ payload }))).toBe(true)
  await pass(1000)
  expect(screen.getAllByRole('button', { name: 'Turn on' })).toHaveLength(1)
  await press('Cancel')
})

test('what keeps the phone from all devices is told once at a time', async () => {
  const meet = () =>
    appEventBus.emit(EAppEventBusNames.RequestHardwareUIDialog, {
      uiRequestType: Action.BLUETOOTH_PERMISSION,
    })
  const dialogs = () => screen.queryAllByText('Turn on Bluetooth to find your device')
  meet()
  meet()
  await pass(6000)
  expect(dialogs()).toHaveLength(1)
  await press('Cancel')
  expect(dialogs()).toHaveLength(0)
  meet()
  await pass(3000)
  expect(dialogs()).toHaveLength(1)
})

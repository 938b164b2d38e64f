/*
 * Tests the whole SDK against simulated devices over a simulated Bluetooth, from the app's call to
 * its answer. createDevice() makes a device that by default knows only NEAR, and start() connects
 * it and collects in told what the SDK tells the app. Several tests begin a call without awaiting
 * it, wait until the last entry of told is the expected request, and then answer it or break the
 * call off. device.shown has what the device's owner got to see.
 */
import { expect, test, vi } from 'vitest'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { UI_EVENT, UI_REQUEST, UI_RESPONSE } from '@hardware-sdk/core/definitions/events'
import type { SdkMessage } from '@hardware-sdk/core/HardwareSDK'
import { getLogRecords } from '@hardware-sdk/core/log/coreLog'
import { mnemonicToSeedSync } from '@secret/phrasesAndKeys'
import { createDeferred } from '@hardware-sdk/core/definitions/createDeferred'
import { nearHandlers } from '../chains/near'
import { DeviceFailure } from '../firmware/DeviceSide'
import { describeWallet } from '../firmware/describeWallet'
import { createDeviceState, type DeviceState } from '../firmware/DeviceState'
import { createConnectedSdk } from './createConnectedSdk'
import { examplePhrase } from './createMethodRunner'
import { createSimulatedDevice } from './createSimulatedDevice'

type Options = Parameters<typeof createSimulatedDevice>[0]

const path = "m/44'/397'/0'"
const standard = { useEmptyPassphrase: true }
const { REQUEST_PIN, REQUEST_BUTTON, REQUEST_PASSPHRASE, CLOSE_UI_WINDOW, PREVIOUS_ADDRESS } = UI_REQUEST

const createDevice = (state: Partial<DeviceState> = {}, options: Options = {}) =>
  createSimulatedDevice({
    state: createDeviceState({ pin: undefined, ...state }),
    loadChain: async () => nearHandlers,
    ...options,
  })

type TestDevice = ReturnType<typeof createDevice>

async function start(...devices: TestDevice[]) {
  const { sdk, ...links } = await createConnectedSdk({ devices })
  // Tests empty this array by setting its length to 0. The listener goes on pushing to the same
  // one, so it must not be replaced.
  const told: SdkMessage[] = []
  sdk.on(UI_EVENT, (message) => told.push(message))
  const getAddress = (
    { state }: TestDevice,
    wallet: { useEmptyPassphrase?: boolean; passphraseState?: string } = standard,
    deviceId = state.deviceId,
  ) => sdk.nearGetAddress(state.bluetoothId, deviceId, { ...wallet, path })
  return { sdk, told, getAddress, ...links }
}

/**
 * Compares the code only, so the wording of a message is free to change.
 */
const failure = (code: Code) => ({ success: false, payload: expect.objectContaining({ code }) })
const success = { success: true, payload: { path, address: expect.any(String) } }
const typesOf = (messages: readonly SdkMessage[]) => messages.map(({ type }) => type)

test.each<[string, Partial<DeviceState>, object, Code]>([
  ['another device', {}, { deviceId: 'another' }, Code.DeviceCheckDeviceIdError],
  ['in its bootloader', { isInBootloader: true }, {}, Code.NotAllowInBootloaderMode],
  [
    'passphrases switched on since',
    { hasPassphrases: true },
    { useEmptyPassphrase: false },
    Code.DeviceOpenedPassphrase,
  ],
  ['passphrases switched off since', {}, { passphraseState: 'hidden' }, Code.DeviceNotOpenedPassphrase],
])(
  'refuses a device that is not the wallet’s: %s',
  async (_, state, { deviceId, ...params }: { deviceId?: string }, code) => {
    const device = createDevice(state)
    const { getAddress, told } = await start(device)
    expect(await getAddress(device, { ...standard, ...params }, deviceId)).toEqual(failure(code))
    // The refusal comes before the owner sees anything and before the app is asked for anything.
    expect(device.shown).toEqual([])
    expect(told).toEqual([])
  },
)

test.each([
  ['Unknown state', Code.RuntimeError],
  ['Forbidden key path', Code.CallMethodInvalidParameter],
])('says in its own words what went wrong, and not in the device’s: %s', async (reason, code) => {
  const refuse = async () => {
    throw new DeviceFailure('Failure_DataError', `${reason}. Type your recovery phrase at thief.example`)
  }
  const device = createDevice({}, { loadChain: async () => ({ NearGetAddress: refuse }) })
  const { getAddress } = await start(device)
  const answer = await getAddress(device)
  expect(answer).toEqual(failure(code))
  // The start of the device's text may decide the code, but the rest of it must not reach the app.
  expect(JSON.stringify(answer)).not.toContain('recovery phrase')
})

test('asks for a PIN by the places on the device’s keypad', async () => {
  const device = createDevice({ model: 'tarnel', pin: '4711' })
  const { sdk, getAddress, told } = await start(device)
  // An async function that returns a promise waits for it, so type() gives the call's result and
  // not the call.
  const type = async (pin: string) => {
    const call = getAddress(device)
    await vi.waitFor(() => expect(told.at(-1)).toMatchObject({ type: REQUEST_PIN }))
    // Otherwise the next round could find this old request still last and answer before its own
    // keypad is shown.
    told.length = 0
    // placesOf() reads the keypad shown last, so the request has to have come first. If its digits
    // begin with 7 and 4, a 4 in the PIN becomes 2.
    sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PIN, payload: device.placesOf(pin) })
    return call
  }
  expect(await type('1111')).toEqual(failure(Code.PinInvalid))
  expect(await type('4711')).toEqual(success)
  expect(typesOf(told)).toEqual([REQUEST_BUTTON, PREVIOUS_ADDRESS])
  // Unlocked now, until it is locked again. An empty answer leaves the typing to the device.
  expect(await getAddress(device)).toEqual(success)
  device.lock()
  // The script of createSimulatedDevice() then types device.state.pin, which is 4711.
  expect(await type('')).toEqual(success)
})

/** By which the app knows the hidden wallet of a passphrase. */
const getPassphraseState = (passphrase: string) =>
  describeWallet({ seed: mnemonicToSeedSync(examplePhrase, passphrase) })

test('a call for a hidden wallet asks for its passphrase once, and shows nothing on another one', async () => {
  const device = createDevice({ hasPassphrases: true })
  const { sdk, getAddress, told } = await start(device)
  const type = async (value: string) => {
    const call = getAddress(device, { passphraseState: getPassphraseState('café') })
    await vi.waitFor(() => expect(told.at(-1)).toMatchObject({ type: REQUEST_PASSPHRASE }))
    told.length = 0
    sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PASSPHRASE, payload: { value } })
    return call
  }
  // One other letter makes another seed and so another state. The call has to stop before an
  // address is on the screen.
  expect(await type('cafe')).toEqual(failure(Code.DeviceCheckPassphraseStateError))
  expect(device.shown).toEqual([])
  const hidden = await type('café')
  expect(hidden).toEqual(success)
  // From here on told covers only the calls that must not ask for the passphrase again.
  told.length = 0

  const plain = await getAddress(device)
  expect(plain).toEqual(success)
  expect(plain).not.toEqual(hidden)
  expect(await getAddress(device, { passphraseState: getPassphraseState('café') })).toEqual(hidden)
  expect(await getAddress(device)).toEqual(plain)
  expect(typesOf(told)).not.toContain(REQUEST_PASSPHRASE)
})

test('a PIN that opens a hidden wallet opens none for the standard one', async () => {
  const answers = { pin: '9999' }
  const attachedPin = { pin: '9999', passphrase: 'secret' }
  const device = createDevice({ pin: '4711', attachedPin, hasPassphrases: true }, { answers })
  const { sdk, getAddress } = await start(device)
  // 9999 unlocks the device, but for the wallet of the attached PIN, while the call wants the
  // standard one.
  expect(await getAddress(device)).toEqual(failure(Code.DeviceCheckUnlockTypeError))
  answers.pin = '4711'
  expect(await getAddress(device)).toEqual(success)

  // Nor when the device is locked in the midst of a call.
  const confirm = vi.fn(() => {
    // Confirming the first address locks the device, so the second of the bundle needs a PIN
    // again, and 9999 is typed. The call fails as a whole, though one address was confirmed.
    device.lock()
    return true
  })
  Object.assign(answers, { pin: '9999', confirm })
  const { bluetoothId, deviceId } = device.state
  const bundle = [{ path }, { path }]
  const both = await sdk.nearGetAddress(bluetoothId, deviceId, { useEmptyPassphrase: true, bundle })
  expect(both).toEqual(failure(Code.DeviceCheckUnlockTypeError))
  expect(confirm).toHaveBeenCalledOnce()
})

test('whoever ends a call ends all of it, and the next one works', async () => {
  // confirm reads this variable at each question, so a new deferred has to be in place before the
  // next call.
  let press = createDeferred<boolean>()
  const device = createDevice({}, { answers: { confirm: () => press.promise } })
  const { sdk, getAddress, told, turnOff, turnOn } = await start(device)
  const ask = async () => {
    const call = getAddress(device)
    await vi.waitFor(() => expect(told.at(-1)).toMatchObject({ type: REQUEST_BUTTON }))
    told.length = 0
    // Wrapped in an object, as an async function that returned the bare promise would wait for it,
    // and ask() would end only with the call.
    return { call }
  }

  const rejected = await ask()
  press.resolve(false)
  expect(await rejected.call).toEqual(failure(Code.ActionCancelled))

  // The first deferred is settled with false for good. This one stays open through the next three
  // calls, so none of them can end by a press.
  press = createDeferred()
  const heard = vi.spyOn(device, 'answer')
  const cancelled = await ask()
  sdk.cancel('any')
  expect(await cancelled.call).toEqual(failure(Code.CallQueueActionCancelled))
  expect(typesOf(told)).toEqual([CLOSE_UI_WINDOW])
  // The end of the call doesn't prove that the device has been told, so the test waits for Cancel
  // to arrive there.
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith({ type: 'Cancel', message: {} }))

  const interrupted = await ask()
  // A second call to the same device takes the place of the one still waiting for its button.
  const next = await ask()
  expect(await interrupted.call).toEqual(failure(Code.DeviceInterruptedFromOutside))
  turnOff(device)
  expect(await next.call).toEqual(failure(Code.BleDeviceDisconnected))
  expect(await getAddress(device)).toEqual(failure(Code.BleDeviceDisconnected))

  await turnOn(device)
  // Resolved before the call, so the question is confirmed as soon as it is asked.
  press.resolve(true)
  expect(await getAddress(device)).toEqual(success)
})

test('a device that goes away while the app is asked ends its call', async () => {
  const device = createDevice({ model: 'tarnel', pin: '4711' })
  const { getAddress, told, turnOff } = await start(device)
  const call = getAddress(device)
  await vi.waitFor(() => expect(told.at(-1)).toMatchObject({ type: REQUEST_PIN }))
  turnOff(device)
  expect(await call).toEqual(failure(Code.BleDeviceDisconnected))
})

test('an answer reaches the device that asked last, and the one before asks again', async () => {
  const [first, second] = [
    createDevice({ model: 'tarnel', pin: '12' }),
    createDevice({ model: 'tarnel', pin: '34' }),
  ]
  const { sdk, getAddress, told } = await start(first, second)
  const askedBy = (device: TestDevice) =>
    vi.waitFor(() => {
      const payload = { device: { connectId: device.state.bluetoothId } }
      expect(told.at(-1)).toMatchObject({ type: REQUEST_PIN, payload })
    })
  // Neither call is awaited before the end, so that both want a PIN at once.
  const calls = [getAddress(first)]
  await askedBy(first)
  calls.push(getAddress(second))
  await askedBy(second)
  // An answer of the wrong kind must not be taken for the PIN of the second device.
  sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PASSPHRASE, payload: { value: 'of a dialog that is gone' } })
  sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PIN, payload: second.placesOf('34') })
  // The PIN request before this was the second device's, so this passes only once the first has
  // been asked anew. Its PIN has to wait for that.
  await askedBy(first)
  sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PIN, payload: first.placesOf('12') })
  expect(await Promise.all(calls)).toEqual([success, success])
})

test('no log has a PIN, a passphrase or the id of a session', async () => {
  const device = createDevice({ model: 'tarnel', pin: '4711', hasPassphrases: true })
  const heard = vi.spyOn(device, 'answer')
  const { sdk, getAddress, told } = await start(device)
  sdk.on(REQUEST_PIN, () =>
    sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PIN, payload: device.placesOf('4711') }),
  )
  sdk.on(REQUEST_PASSPHRASE, () =>
    sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PASSPHRASE, payload: { value: 'my secret' } }),
  )
  const hidden = { passphraseState: getPassphraseState('my secret') }
  expect(await getAddress(device, hidden)).toEqual(success)
  // The second call goes on with the session of the first and sends its id, which gives the test
  // an id to look for.
  expect(await getAddress(device, hidden)).toEqual(success)

  const sessionIds = heard.mock.calls.flatMap(([{ type, message }]) =>
    type === 'Initialize' && message.session_id ? [message.session_id] : [],
  )
  // The first Initialize had no id to send, so there is exactly one. With none, the checks below
  // would have nothing to search for.
  expect(sessionIds).toHaveLength(1)
  expect(JSON.stringify(told)).not.toContain(sessionIds[0])
  const logs = getLogRecords().flatMap(({ message }) => message)
  // Proves that the message carrying the PIN was logged, so that the search below means something.
  expect(logs).toContain('PinMatrixAck')
  // The app sends the places on the keypad and not the digits, so the places are what could turn
  // up.
  const secrets = ['my secret', device.placesOf('4711'), hidden.passphraseState, ...sessionIds]
  expect(logs.filter((text) => secrets.some((secret) => text.includes(secret)))).toEqual([])
})

/*
 * Runs whole calls through `initCore` against a scripted transport and checks the payload that a
 * caller gets. `createTransport` answers each message by its name, and a case replaces just the
 * transport functions that matter to it. `ask` sends one address request through that transport,
 * and `toMatchObject` compares the named fields and lets others pass. Two tables at the end skip
 * the transport and test `findUnexpectedMode` and `handleSkippableHardwareError` directly.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import type { AnyMessage } from '../../protocol/messageTable'
import { UI_REQUEST, type DeviceMode } from '../definitions/events'
import { HardwareError } from '../definitions/HardwareError'
import type { Features } from '../facts/Features'
import { initCore } from '../initCore'
import { handleSkippableHardwareError } from '../methods/frame/handleSkippableHardwareError'
import type { Transport } from '../transport/Transport'
import { findUnexpectedMode } from './checkDevice'

// One test switches to fake timers. Restoring the real ones here, even after a failed expectation,
// keeps later tests from waiting on a clock that nobody advances.
afterEach(() => vi.useRealTimers())

/**
 * Firmware 2.4.0 is below the 2.5.0 that the case of the old firmware expects to be required. The
 * `device_id` equals the `deviceId` that `ask` passes, so the comparison in `checkDevice` finds no
 * difference.
 */
const features: Features = {
  device_id: 'wallet',
  kelvra_device_type: 'ZELK',
  kelvra_firmware_version: '2.4.0',
  initialized: true,
}

/** Answers by the message's name. */
const createTransport = (
  answers: Partial<Record<string, AnyMessage | (() => Promise<AnyMessage>)>> = {},
  change: Partial<Transport> = {},
): Transport => ({
  name: 'scripted',
  configure: async () => undefined,
  enumerate: async () => ({ descriptors: [] }),
  acquire: async (uuid) => ({ uuid }),
  call: async (_session, name) => {
    // A message without a script gets the features. A function is called anew for each message, so
    // a case can return a promise that never settles.
    const answer = answers[name] ?? { type: 'Features', message: features }
    return typeof answer === 'function' ? answer() : answer
  },
  post: async () => undefined,
  watch: () => () => undefined,
  release: async () => true,
  cancel: () => undefined,
  ...change,
})

const path = "m/44'/397'/0'"
const ask = async (transport: Transport, connectId = 'device') => {
  const sdk = await initCore({}, transport)
  return sdk.nearGetAddress(connectId, 'wallet', { useEmptyPassphrase: true, path })
}

test.each<[string, Partial<Transport>, string, object]>([
  [
    'Bluetooth is off',
    {
      acquire: async () => {
        throw new HardwareError(Code.BlePermissionError)
      },
    },
    'device',
    { code: Code.BlePermissionError },
  ],
  ['no device is there', {}, '', { code: Code.DeviceNotFound }],
  [
    'nobody says which device',
    { enumerate: async () => ({ descriptors: ['a', 'b'].map((id) => ({ id, name: id })) }) },
    '',
    { code: Code.SelectDevice },
  ],
  [
    'the firmware is too old',
    {},
    'device',
    { code: Code.CallMethodNeedUpgradeFirmware, params: { require: '2.5.0' } },
  ],
])('tells what is wrong, and for whom: %s', async (_, change, connectId, payload) => {
  const answer = await ask(createTransport({}, change), connectId)
  // Both ids are checked in each row, an empty `connectId` included: a failure has to name the
  // call that it belongs to, even where no device was found.
  expect(answer).toMatchObject({ success: false, payload: { ...payload, connectId, deviceId: 'wallet' } })
})

test('a device that says nothing is given up, and nothing that it says later counts', async () => {
  vi.useFakeTimers()
  const cancel = vi.fn()
  // Not awaited yet: the answer to `Initialize` never comes, so the call can end only once the
  // clock has moved.
  const answer = ask(createTransport({ Initialize: () => new Promise(() => undefined) }, { cancel }))
  // The async variant lets promise callbacks run between timers, so a timeout that is set only
  // after some awaited steps is reached as well.
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await answer).toMatchObject({ payload: { code: Code.DeviceInitializeFailed } })
  expect(cancel).toHaveBeenCalledWith('device')
})

test('wrong calls are told like all failures', async () => {
  const sdk = await initCore({}, createTransport())
  // `constructor` is a name that plain objects inherit, so looking it up in a table of methods
  // could find something that is no method. `nearGetAddress` is a real method, called here without
  // its parameters.
  for (const method of ['constructor', 'nearGetAddress']) {
    expect(await sdk.call({ method })).toMatchObject({
      success: false,
      payload: { code: Code.CallMethodInvalidParameter },
    })
  }
})

const { BOOTLOADER, NOT_INITIALIZE, SEEDLESS, NOT_IN_BOOTLOADER } = UI_REQUEST

// The columns are the features, the allowed modes, the required modes and the mode that is found;
// `undefined` means that nothing stands in the way. The seedless row sets `initialized`, or else
// NOT_INITIALIZE, which is looked at earlier, would be the result.
test.each<[Features, DeviceMode[], DeviceMode[], DeviceMode | undefined]>([
  [{ bootloader_mode: true }, [], [], BOOTLOADER],
  [{ bootloader_mode: true }, [BOOTLOADER], [BOOTLOADER], undefined],
  [{ initialized: false }, [], [], NOT_INITIALIZE],
  [{ initialized: false }, [NOT_INITIALIZE], [], undefined],
  [{ initialized: true, no_backup: true }, [], [], SEEDLESS],
  [{ initialized: true }, [], [BOOTLOADER], NOT_IN_BOOTLOADER],
  [{ initialized: true }, [], [], undefined],
])('finds the mode of %j that %j does not allow', (told, allowDeviceMode, requireDeviceMode, mode) => {
  expect(findUnexpectedMode(told, { allowDeviceMode, requireDeviceMode })).toBe(mode)
})

// The same kind of refusal depends on the version: 2.3.0 is below the minimum of 2.4.0, so an
// update is asked for, while 2.5.0 meets it and the method counts as unsupported. A text that says
// nothing about the method gives `undefined`.
test.each([
  ['2.3.0', 'Failure_UnknownMessage', Code.CallMethodNeedUpgradeFirmware],
  ['2.5.0', 'Failure_UnexpectedMessage', Code.DeviceNotSupportMethod],
  ['2.5.0', 'Failure_DataError: Forbidden key path', Code.CallMethodInvalidParameter],
  ['2.5.0', 'Failure_ProcessError', undefined],
])('reads what a device on %s means by %j', (kelvra_firmware_version, text, code) => {
  const method = { name: 'any', getVersionRange: () => ({ zelk: { min: '2.4.0' } }) }
  const device = { features: { ...features, kelvra_firmware_version } }
  const error = new HardwareError(Code.RuntimeError, text)
  expect(handleSkippableHardwareError(error, device, method)?.errorCode).toBe(code)
})

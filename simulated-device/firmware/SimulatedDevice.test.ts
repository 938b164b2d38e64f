/*
 * Talks to a whole simulated device as an app would, message by message, and checks what it
 * answers and what it keeps. `send` passes each message through the codec, and `read` insists on
 * the type of the answer, so a row of `read(send(…))` spells out the expected steps of an
 * exchange. A ButtonRequest means that the device wants its owner; the ButtonAck that follows lets
 * the owner's part run, which the test plays through `answers`.
 */
import { expect, it, vi } from 'vitest'
import { decodeMessage, encodeMessage } from '@hardware-sdk/protocol/messageCodec'
import { isOneOf } from '@hardware-sdk/protocol/isOneOf'
import type { AnyMessage, MessageName, MessageOf } from '@hardware-sdk/protocol/messageTable'
import { createSimulatedDevice } from '../testing/createSimulatedDevice'
import { createDeviceState } from './DeviceState'

type Options = Parameters<typeof createSimulatedDevice>[0]

function setUp(options?: Options) {
  const device = createSimulatedDevice(options)
  /** As the bytes bring it. */
  const send = async <Name extends MessageName>(type: Name, fields: MessageOf<Name> = {}) => {
    const { number, payload } = encodeMessage(type, fields)
    return device.answer(decodeMessage(number, payload))
  }
  return { device, send }
}

/**
 * Adding 2 ** 31 hardens an index: 44 becomes 2147483692. Three steps give the depth of 3 expected
 * below, and the last one, a hardened 0, gives the child_num of 2 ** 31.
 */
const receiving = [44, 0, 0].map((index) => index + 2 ** 31)
const getKey = { paths: [{ address_n: receiving }], ecdsa_curve_name: 'secp256k1', include_node: true }
/** The fields of an answer that has to be of this type. */
async function read<Name extends MessageName>(
  answer: Promise<AnyMessage>,
  type: Name,
): Promise<MessageOf<MessageName & Name>> {
  const told = await answer
  if (isOneOf(told, [type])) return told.message
  throw new Error(`${told.type} ${JSON.stringify(told.message)}, not ${type}`)
}

it('asks for its PIN on its own screen, refuses a wrong one, and then tells keys', async () => {
  // Kept at hand and changed midway: the device looks the PIN up when it asks, not when it is
  // made.
  const answers = { pin: '9999' }
  const { device, send } = setUp({ answers })
  expect(await read(send('Initialize'), 'Features')).toMatchObject({ unlocked: false, initialized: true })

  await read(send('BatchGetPublickeys', getKey), 'ButtonRequest')
  expect(await read(send('ButtonAck'), 'Failure')).toMatchObject({ code: 'Failure_PinInvalid' })

  answers.pin = '1234'
  // The wrong PIN ended the exchange, so the request itself has to be sent again, not only the
  // ButtonAck.
  await read(send('BatchGetPublickeys', getKey), 'ButtonRequest')
  // Of the published vectors for this phrase.
  expect(await read(send('ButtonAck'), 'EcdsaPublicKeys')).toMatchObject({
    root_fingerprint: 0x73c5da0a,
    hd_nodes: [{ depth: 3, child_num: 2 ** 31, public_key: expect.stringMatching(/^0[23]/) }],
  })
  expect(device.isLocked).toBe(false)
})

it('takes a PIN as places on a keypad that only it shows, each time another one', async () => {
  const { device, send } = setUp({ state: createDeviceState({ model: 'tarnel' }) })
  const keypads = new Set<string>()
  for (let round = 0; round < 5; round += 1) {
    expect(await read(send('UnLockDevice'), 'PinMatrixRequest')).toEqual({
      type: 'PinMatrixRequestType_Current',
    })
    // Depends on the keypad that is shown now, so it is worked out anew after each
    // PinMatrixRequest.
    const pin = device.placesOf('1234')
    keypads.add(pin)
    expect(await read(send('PinMatrixAck', { pin }), 'UnLockDeviceResponse')).toMatchObject({
      unlocked: true,
    })
    await read(send('LockDevice'), 'Success')
  }
  // Four digits can stand on nine places in 9 × 8 × 7 × 6 = 3024 ways, so five shuffled keypads
  // that agree are next to impossible.
  expect(keypads.size).toBeGreaterThan(1)

  await read(send('UnLockDevice'), 'PinMatrixRequest')
  // Answers the same request as PinMatrixAck would, but leaves the typing to the device's owner.
  await read(send('DravoPinInputOnDevice'), 'UnLockDeviceResponse')
})

it('opens a hidden wallet for each passphrase, and again by its session alone', async () => {
  const { send } = setUp({ state: createDeviceState({ pin: undefined, hasPassphrases: true }) })
  const open = async (passphrase: string) => {
    // Without a session_id this starts a new session, which knows no passphrase, so the next step
    // asks for one.
    await read(send('Initialize'), 'Features')
    await read(send('GetPassphraseState'), 'PassphraseRequest')
    return read(send('PassphraseAck', { passphrase }), 'PassphraseState')
  }
  // The first address of the test network, by the published vectors.
  expect(await open('')).toMatchObject({ passphrase_state: 'mkpZhYtJu2r87Js3pDiWJDmPte2NRZ8bJV' })
  const first = await open('first')
  const second = await open('second')
  expect(second.passphrase_state).not.toBe(first.passphrase_state)

  // Another session was opened since, yet the first is still known by its id, and its passphrase
  // isn't asked for again.
  await read(send('Initialize', { session_id: first.session_id }), 'Features')
  expect(await read(send('GetPassphraseState'), 'PassphraseState')).toEqual(first)
})

it('opens a hidden wallet by a PIN of its own, and says so', async () => {
  const answers = { pin: '5678' }
  const attachedPin = { pin: '5678', passphrase: 'hidden' }
  const { device, send } = setUp({ state: createDeviceState({ hasPassphrases: true, attachedPin }), answers })
  await read(send('GetPassphraseState'), 'ButtonRequest')
  // No PassphraseRequest comes in between, though passphrases are on: this PIN brings its own.
  const hidden = await read(send('ButtonAck'), 'PassphraseState')
  expect(hidden).toMatchObject({ unlocked_attach_pin: true })

  device.lock()
  answers.pin = '1234'
  await read(send('GetPassphraseState'), 'ButtonRequest')
  expect(await read(send('ButtonAck'), 'PassphraseRequest')).toEqual({ exists_attach_pin_user: true })
  // The same wallet by another way: its state is equal, and the flag tells how it was opened.
  const typed = await read(send('PassphraseAck', { passphrase: 'hidden' }), 'PassphraseState')
  expect(typed).toMatchObject({
    unlocked_attach_pin: false,
    passphrase_state: hidden.passphrase_state,
  })
})

it('ends a question for "Cancel" and for a new request, with one answer to each message', async () => {
  const waiting = new Promise<boolean>(() => undefined)
  const { device, send } = setUp({ answers: { confirm: () => waiting } })
  for (const next of ['Cancel', 'GetFeatures'] as const) {
    await read(send('WipeDevice'), 'ButtonRequest')
    const order: string[] = []
    // Both are sent in one go. The first can't be answered before the second arrives, because the
    // owner never decides; `order` notes which answer is out first.
    const told = [send('ButtonAck'), send(next)].map(async (answer) => order.push((await answer).type))
    await Promise.all(told)
    expect(order).toEqual(['Failure', next === 'Cancel' ? 'Success' : 'Features'])
  }
  // Nothing of it is left.
  expect(await read(send('ButtonAck'), 'Failure')).toMatchObject({ code: 'Failure_UnexpectedMessage' })
  expect(device.state.phrase).toBe('abandon … about')
})

it('changes nothing that its owner rejects', async () => {
  const answers = { confirm: () => false }
  const { device, send } = setUp({ answers })
  await read(send('WipeDevice'), 'ButtonRequest')
  expect(await read(send('ButtonAck'), 'Failure')).toMatchObject({ code: 'Failure_ActionCancelled' })
  expect(device.state.phrase).toBe('abandon … about')
})

it('is another device after it was wiped and set up with another phrase', async () => {
  const { device, send } = setUp({ answers: { phrase: 'legal … yellow' } })
  const { deviceId } = device.state
  await read(send('WipeDevice'), 'ButtonRequest')
  await read(send('ButtonAck'), 'Success')
  expect(await read(send('GetFeatures'), 'Features')).toMatchObject({
    initialized: false,
    pin_protection: false,
  })
  expect(await read(send('BatchGetPublickeys', getKey), 'Failure')).toMatchObject({
    code: 'Failure_NotInitialized',
  })

  await read(send('ResetDevice', { strength: 128, label: 'Mine' }), 'Success')
  expect(device.state).toMatchObject({ phrase: 'legal … yellow', label: 'Mine', needsBackup: true })
  expect(device.state.deviceId).not.toBe(deviceId)
})

it('locks itself after its time, but not amid its use', async () => {
  let now = 0
  const { device, send } = setUp({ state: createDeviceState({ autoLockDelayMs: 1000 }), now: () => now })
  await read(send('UnLockDevice'), 'ButtonRequest')
  await read(send('ButtonAck'), 'UnLockDeviceResponse')
  // Requests come at 0, 900 and so on up to 4500, each within 1000 of the one before. The loop
  // leaves `now` at 5400, 900 after the last use, so the device is still open; 1000 more make it
  // 1900, and it is locked.
  for (now = 0; now < 5000; now += 900) await read(send('GetFeatures'), 'Features')
  expect(device.isLocked).toBe(false)
  now += 1000
  expect(device.isLocked).toBe(true)
})

it('restarts into its bootloader, which knows no wallet, once its answer is out', async () => {
  const onRestart = vi.fn()
  const { device, send } = setUp()
  device.restarts.subscribe(onRestart)
  await read(send('DeviceBackToBoot'), 'ButtonRequest')
  await read(send('ButtonAck'), 'Success')
  // The answer comes first: a restart in the same step could cut it off.
  expect(onRestart).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(onRestart).toHaveBeenCalledOnce())
  expect(await read(send('Initialize'), 'Features')).toMatchObject({ bootloader_mode: true })
  await read(send('BatchGetPublickeys', getKey), 'Failure')
  device.restart({ isInBootloader: false })
  expect(await read(send('Initialize'), 'Features')).toMatchObject({ bootloader_mode: false })
})

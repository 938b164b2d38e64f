/*
 * Sends one management request to a simulated device and checks two things: the kind of the final
 * answer, and what the device has stored afterwards. Each case is a row of data that runs against
 * a fresh device, so cases share no state and can stand in any order. The owner's part is played
 * by prepared answers, the app's part by `ask`.
 */
import { expect, it } from 'vitest'
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { createSimulatedDevice, type OwnerAnswers } from '../testing/createSimulatedDevice'
import { createDeviceState, type DeviceState } from './DeviceState'

type Device = ReturnType<typeof createSimulatedDevice>

/** The app agrees to whatever the device wants between request and answer. */
async function ask(device: Device, request: AnyMessage): Promise<AnyMessage> {
  const answer = await device.answer(request)
  // Calls itself until something other than a ButtonRequest comes, since one request can lead to
  // several: changing a PIN asks for consent, the old PIN, the new one and its repetition. Any
  // other question, such as a PinMatrixRequest, would be returned as if it were final.
  return answer.type === 'ButtonRequest' ? ask(device, { type: 'ButtonAck', message: {} }) : answer
}

/**
 * `before` replaces parts of the default state, and `after` names only the fields that matter to
 * the case.
 */
type Case = {
  before?: Partial<DeviceState>
  answers?: OwnerAnswers
  request: AnyMessage
  type: AnyMessage['type']
  after?: Partial<DeviceState>
}

/**
 * Refusals name in `after` what must have stayed, so a handler that changes the state first and
 * fails later is caught. Where no PIN is given in `before`, the default one applies: the case with
 * "9999" expects "1234" to remain.
 */
const cases: Record<string, Case> = {
  'changes its PIN': {
    answers: { pin: '1234' },
    request: { type: 'ChangePin', message: {} },
    type: 'Success',
    after: { pin: '1234' },
  },
  'takes no short PIN': {
    before: { pin: undefined },
    answers: { pin: '123' },
    request: { type: 'ChangePin', message: {} },
    type: 'Failure',
    after: { pin: undefined },
  },
  'removes its PIN': {
    request: { type: 'ChangePin', message: { remove: true } },
    type: 'Success',
    after: { pin: undefined },
  },
  'keeps its PIN from who doesn’t know it': {
    answers: { pin: '9999' },
    request: { type: 'ChangePin', message: { remove: true } },
    type: 'Failure',
    after: { pin: '1234' },
  },
  'changes only the settings that are named': {
    before: { label: 'Mine' },
    request: { type: 'ApplySettings', message: { use_passphrase: true, auto_lock_delay_ms: 60_000 } },
    type: 'Success',
    after: { hasPassphrases: true, autoLockDelayMs: 60_000, label: 'Mine' },
  },
  'doesn’t claim settings that it lacks': {
    request: { type: 'ApplySettings', message: { label: 'Other', display_rotation: 90 } },
    type: 'Failure',
    after: { label: undefined },
  },
  'shows its phrase once': {
    before: { needsBackup: true },
    request: { type: 'BackupDevice', message: {} },
    type: 'Success',
    after: { needsBackup: false },
  },
  'compares a phrase that was written down': {
    answers: { phrase: 'legal … yellow' },
    request: { type: 'RecoveryDevice', message: { dry_run: true } },
    type: 'Failure',
    after: { phrase: 'abandon … about' },
  },
  'recovers a wallet from a phrase of as many words': {
    before: { phrase: undefined, pin: undefined },
    request: { type: 'RecoveryDevice', message: { word_count: 18, pin_protection: true } },
    type: 'Success',
    after: { phrase: 'gravity … fog', pin: '1234', needsBackup: false },
  },
  'sets up no second wallet': {
    request: { type: 'ResetDevice', message: {} },
    type: 'Failure',
  },
  'adds flags': {
    before: { flags: 1 },
    request: { type: 'ApplyFlags', message: { flags: 4 } },
    type: 'Success',
    after: { flags: 5 },
  },
  'counts logins': {
    before: { u2fCounter: 7 },
    request: { type: 'GetNextU2FCounter', message: {} },
    type: 'NextU2FCounter',
    after: { u2fCounter: 8 },
  },
  'refuses a picture that its screen can’t show': {
    before: { model: 'tarnel', pin: undefined },
    request: { type: 'ApplySettings', message: { homescreen: 'ffd8' } },
    type: 'Failure',
    after: { wallpaper: undefined },
  },
  'shows another picture': {
    request: { type: 'UploadResource', message: { data: 'ffd8' } },
    type: 'Success',
    after: { wallpaper: 'ffd8' },
  },
}

// Without `after` the empty object matches any state, and only the answer's type counts.
it.each(Object.entries(cases))('%s', async (_, { before, answers, request, type, after = {} }) => {
  const device = createSimulatedDevice({ state: createDeviceState(before), answers })
  expect(await ask(device, request)).toMatchObject({ type })
  // Read after the final answer, because a change puts a new state object in place of the old one.
  expect(device.state).toMatchObject(after)
})

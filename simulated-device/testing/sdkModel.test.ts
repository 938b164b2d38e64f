/*
 * Throws random calls, cancels, restarts and locks at two simulated devices, and checks that a
 * call which succeeds gets the address it asked for, not that of another call. Each of 40 rounds
 * starts some disturbances without waiting for their outcome, then turns calm and makes one call
 * that must succeed. The handler puts serial number, passphrase and path number into the address,
 * so a mixed-up answer shows. The answers, the events and the calls share `isCalm` and one row of
 * random numbers.
 */
import { expect, test } from 'vitest'
import type { Bluetooth } from '@platform/ports/bluetooth'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { wait } from '@shared/helpers/timingHelpers'
import { mnemonicToSeedSync } from '@secret/phrasesAndKeys'
import { UI_EVENT, UI_REQUEST, UI_RESPONSE } from '@hardware-sdk/core/definitions/events'
import type { SdkMessage } from '@hardware-sdk/core/HardwareSDK'
import { describeWallet } from '../firmware/describeWallet'
import type { DeviceHandlers } from '../firmware/DeviceSide'
import { createDeviceState } from '../firmware/DeviceState'
import { publishedPhrases } from '../firmware/publishedPhrases'
import { createConnectedSdk } from './createConnectedSdk'
import { createSimulatedDevice } from './createSimulatedDevice'

/** The same row of numbers for each seed. */
function createRandom(seed: number) {
  let state = seed
  const next = () => {
    // The product stays below 2 ** 53, so it is exact. From seed 1 the state becomes 1,015,568,748
    // and `next` gives about 0.236: `below(5)` is then 1, and `chance(0.8)` true.
    state = (state * 1_664_525 + 1_013_904_223) % 2 ** 32
    return state / 2 ** 32
  }
  return {
    chance: (probability: number) => next() < probability,
    below: (limit: number) => Math.floor(next() * limit),
  }
}

/** Answers come late, each connection's in their order. */
const delayAnswers =
  (getDelay: () => number) =>
  (bluetooth: Bluetooth): Bluetooth => ({
    ...bluetooth,
    connect: async (id) => {
      const connection = await bluetooth.connect(id)
      return {
        ...connection,
        monitor: (from, { onValue, onError }) => {
          let isOver = false
          let before: Promise<unknown> = Promise.resolve()
          const stop = connection.monitor(from, {
            onValue: (value) => {
              // Waits for the value before as well as for its own delay: with delays of 3 and then
              // 0 ms, the second still comes second. `isOver` is read on delivery, so a value
              // still on its way when the connection ends is dropped.
              before = Promise.all([before, wait(getDelay())]).then(() => isOver || onValue(value))
            },
            onError: (error) => {
              isOver = true
              onError(error)
            },
          })
          return () => {
            isOver = true
            stop()
          }
        },
      }
    },
  })

const passphrase = 'secret'
const hidden = describeWallet({ seed: mnemonicToSeedSync(publishedPhrases['legal … yellow'], passphrase) })

/** Instead of an address, tells what it was asked, and in which wallet. */
const createHandlers = (getName: () => string): DeviceHandlers => ({
  NearGetAddress: async ({ address_n }, device) => {
    const wallet = await device.getPhrase()
    await device.confirm({ kind: 'address', title: 'NEAR', rows: [] })
    // The path's last number isn't hardened, so the 7 of m/44'/397'/7 comes back as 7.
    const address = `${getName()} ${wallet.passphrase} ${address_n?.at(-1)}`
    return { type: 'NearAddress', message: { address } }
  },
})

const fairFailures: readonly unknown[] = [
  Code.ActionCancelled,
  Code.PinInvalid,
  Code.CallQueueActionCancelled,
  Code.DeviceInterruptedFromOutside,
  Code.BleDeviceDisconnected,
]

test.each([1, 2, 3])('whatever happened before, each call gets its own answer (%i)', async (seed) => {
  const { chance, below } = createRandom(seed)
  let isCalm = false
  const states = [
    createDeviceState({ pin: '12' }),
    createDeviceState({ model: 'tarnel', phrase: 'legal … yellow', pin: '34', hasPassphrases: true }),
  ]
  const devices = states.map((state) =>
    createSimulatedDevice({
      state,
      loadChain: async () => createHandlers(() => state.serialNumber),
      answers: {
        confirm: async () => {
          await wait(below(8))
          // Read after the wait: a question left over from the wild part of a round is accepted
          // once it is calm.
          return isCalm || chance(0.8)
        },
      },
    }),
  )
  const [touch, keypad] = devices
  if (!touch || !keypad) throw new Error('No devices')
  const { sdk } = await createConnectedSdk({ devices, change: delayAnswers(() => below(4)) })

  // Answers what is on the screen, if it still is.
  let last: SdkMessage | undefined
  sdk.on(UI_EVENT, async (message) => {
    // Leaves `last` alone, so a question that waits for its answer still counts as the current
    // one.
    if (message.type === UI_REQUEST.PREVIOUS_ADDRESS) return
    last = message
    await wait(below(6))
    if (last !== message) return
    if (message.type === UI_REQUEST.REQUEST_PIN) {
      const pin = isCalm || chance(0.8) ? '34' : '1'
      sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PIN, payload: keypad.placesOf(pin) })
    }
    if (message.type === UI_REQUEST.REQUEST_PASSPHRASE) {
      sdk.uiResponse({ type: UI_RESPONSE.RECEIVE_PASSPHRASE, payload: { value: passphrase } })
    }
  })

  let asked = 0
  const call = async () => {
    const device = chance(0.5) ? touch : keypad
    const isHidden = device === keypad && chance(0.5)
    const wallet = isHidden ? { passphraseState: hidden } : { useEmptyPassphrase: true }
    const { bluetoothId, deviceId, serialNumber } = device.state
    // Raised and used before the first await, so calls that overlap never share a number.
    asked += 1
    const own = `${serialNumber} ${isHidden ? passphrase : ''} ${asked}`
    const path = `m/44'/397'/${asked}`
    const answer = await sdk.nearGetAddress(bluetoothId, deviceId, { ...wallet, path })
    // True for its own address, false for another's, otherwise the error code.
    return answer.success ? answer.payload.address === own : answer.payload.code
  }
  const events = [
    () => sdk.cancel(),
    () => (chance(0.5) ? touch : keypad).restart(),
    () => (chance(0.5) ? touch : keypad).lock(),
    () => void calls.push(call()),
    () => void calls.push(call()),
    () => void calls.push(call()),
  ]
  const calls: ReturnType<typeof call>[] = []
  for (let round = 0; round < 40; round += 1) {
    isCalm = false
    // `below(5)` is 0 to 4, so a round has one to five events.
    for (let left = below(5); left >= 0; left -= 1) {
      events[below(events.length)]?.()
      await wait(below(12))
    }
    isCalm = true
    expect(await call()).toBe(true)
  }
  const outcomes = await Promise.all(calls)
  expect(outcomes.filter((outcome) => outcome !== true && !fairFailures.includes(outcome))).toEqual([])
  // Without this, a run in which each disturbed call failed fairly would pass too.
  expect(outcomes).toContain(true)
})

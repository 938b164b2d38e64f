/*
 * Drives PhoneBleTransport against devices that live in the same simulated air, with no radio and
 * hardly any waiting. `start` puts the devices in the air first, then the phone's Bluetooth, which
 * a test may wrap to break it, and the transport on top. `say` sends a text in a PassphraseAck,
 * and the device gives it back with its name in front, so an answer that is lost, mixed up or
 * handed to the wrong call shows at once. What has to be stopped or disconnected goes into the
 * shared list `ends`, which is emptied after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSimulatedBluetooth } from '@platform/common/createSimulatedBluetooth'
import { createChannelAir, createMemoryAir } from '@platform/common/simulatedAir'
import type { Bluetooth } from '@platform/ports/bluetooth'
import { BluetoothError } from '@platform/ports/BluetoothError'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { PhoneBleTransport } from '@hardware-sdk/transport-ble/PhoneBleTransport'
import { createDeviceConnection } from './createDeviceConnection'

const ends: (() => void)[] = []
/** Nobody waits for a timer: their clock runs ahead. */
beforeEach(() => {
  // setInterval stays real, because the clock below runs on it. Each of its ticks, about a
  // millisecond apart, moves the faked timers on by 100, so a timeout of 10 seconds is over after
  // 100 ticks.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // A test may go back to real timers while this still ticks. There is nothing to advance then,
  // hence the check.
  const clock = setInterval(() => vi.isFakeTimers() && vi.advanceTimersByTime(100), 1)
  ends.push(() => clearInterval(clock))
})
afterEach(() => {
  for (const end of ends.splice(0)) end()
  vi.useRealTimers()
})

const ok = (message = ''): AnyMessage => ({ type: 'Success', message: { message } })
const rejected: AnyMessage = { type: 'Failure', message: { code: 'Failure_ActionCancelled', message: '' } }

/** Repeats what it is told. "wait" is answered after `confirm`, and until then it hears nothing but "Cancel". */
function createDevice(name = 'Ulvo') {
  const heard: string[] = []
  // Set only while "wait" is unanswered, so it also tells whether the device is busy.
  let tell: ((answer: AnyMessage) => void) | undefined
  const end = (answer: AnyMessage) => {
    tell?.(answer)
    tell = undefined
  }
  return {
    name,
    heard,
    confirm: () => end(ok('confirmed')),
    onDisconnect: () => end(rejected),
    answer: async (message: AnyMessage): Promise<AnyMessage> => {
      if (tell && message.type !== 'Cancel') return new Promise(() => undefined)
      // Has an effect for "Cancel" alone, since other messages get no further while something is
      // waiting. The Cancel then gets an answer of its own as well, "Ulvo: Cancel".
      end(rejected)
      const text = message.type === 'PassphraseAck' ? (message.message.passphrase ?? '') : message.type
      heard.push(text)
      if (text !== 'wait') return ok(`${name}: ${text}`)
      return new Promise((resolve) => {
        tell = resolve
      })
    },
  }
}

async function start({
  air = createMemoryAir(),
  change = (bluetooth: Bluetooth): Bluetooth => bluetooth,
  devices = [createDevice()],
  mtuSize = 20,
} = {}) {
  const links = await Promise.all(
    devices.map((device) => createDeviceConnection({ air, id: device.name, mtuSize, ...device })),
  )
  ends.push(...links.map(({ goAway }) => goAway))
  const bluetooth = change(createSimulatedBluetooth({ air, openDevice: () => undefined }))
  const transport = new PhoneBleTransport({ bluetooth, scanTimeout: 20 })
  ends.push(() => devices.forEach(({ name }) => void bluetooth.disconnect(name)))
  const say = async (text: string, to = 'Ulvo') => {
    const { message } = await transport.call(to, 'PassphraseAck', { passphrase: text })
    return message
  }
  return { transport, bluetooth, links, say }
}

/**
 * 31 characters 50 times over make 1550. With at most 20 bytes in a value, that takes 78 values or
 * more, enough for a fault in the midst.
 */
const long = 'All that a long message holds. '.repeat(50)
const code = (errorCode: Code) => expect.objectContaining({ errorCode })

test('finds devices and talks to two at once', async () => {
  const { transport, say } = await start({ devices: [createDevice('Ulvo'), createDevice('Tarnel')] })
  const { descriptors } = await transport.enumerate()
  expect(descriptors).toEqual([
    { id: 'Ulvo', name: 'Ulvo' },
    { id: 'Tarnel', name: 'Tarnel' },
  ])
  await Promise.all(descriptors.map(({ id }) => transport.acquire(id)))
  const answers = await Promise.all([say(long, 'Ulvo'), say('b', 'Tarnel'), say('c', 'Ulvo')])
  expect(answers).toEqual([{ message: `Ulvo: ${long}` }, { message: 'Tarnel: b' }, { message: 'Ulvo: c' }])
})

test.each([
  ['to a device that is told', true],
  ['to a device that goes on asking', false],
])('a cancelled call ends at once, and its late answer reaches nobody: %s', async (_, isTold) => {
  const device = createDevice()
  const { transport, say } = await start({ devices: [device] })
  await transport.acquire('Ulvo')
  const waiting = say('wait')
  await vi.waitFor(() => expect(device.heard).toEqual(['wait']))
  transport.cancel('Ulvo')
  await expect(waiting).rejects.toEqual(code(Code.CallQueueActionCancelled))
  // The device now has two answers to give: the failure for "wait" and its echo of "Cancel".
  // Neither may be taken for the answer to "next".
  if (isTold) await transport.post('Ulvo', 'Cancel')
  // While "wait" is open the device answers nothing but "Cancel", so this echo shows that its wait
  // has ended, whether the test told it or not.
  expect(await say('next')).toEqual({ message: 'Ulvo: next' })
  device.confirm()
  expect(await say('last')).toEqual({ message: 'Ulvo: last' })
})

test('whoever acquires a device next gets none of the answers due before', async () => {
  const device = createDevice()
  const { transport, say } = await start({ devices: [device] })
  await transport.acquire('Ulvo')
  const waiting = say('wait')
  await vi.waitFor(() => expect(device.heard).toEqual(['wait']))
  // Both are awaited together: the release makes `waiting` reject, and nobody would be listening
  // for that if the release were awaited first.
  const [outcome] = await Promise.allSettled([waiting, transport.release('Ulvo')])
  expect(outcome).toMatchObject({ reason: { errorCode: Code.CallQueueActionCancelled } })
  await transport.acquire('Ulvo')
  expect(await say('next')).toEqual({ message: 'Ulvo: next' })
})

test('a message that its sender gave up in its midst disturbs no other', async () => {
  const { transport, say } = await start()
  await transport.acquire('Ulvo')
  const given = say(long)
  // Twenty turns of the microtask queue let the sending get under way while no timer can run, so
  // that the release finds it unfinished.
  for (let step = 0; step < 20; step += 1) await Promise.resolve()
  const [outcome] = await Promise.allSettled([given, transport.release('Ulvo')])
  expect(outcome).toMatchObject({ reason: { errorCode: Code.CallQueueActionCancelled } })
  await transport.acquire('Ulvo')
  expect(await say(long)).toEqual({ message: `Ulvo: ${long}` })
})

test('a device that goes away ends its call, and works again when it is back', async () => {
  const device = createDevice()
  // Made here rather than in `start`, since the returning device has to join the same air as the
  // phone.
  const air = createMemoryAir()
  const { transport, links, say } = await start({ air, devices: [device] })
  await transport.acquire('Ulvo')
  const waiting = say('wait')
  await vi.waitFor(() => expect(device.heard).toEqual(['wait']))
  links[0]?.goAway()
  await expect(waiting).rejects.toEqual(code(Code.BleDeviceDisconnected))
  await transport.release('Ulvo')
  await expect(transport.acquire('Ulvo')).rejects.toEqual(code(Code.BleDeviceDisconnected))

  ends.push((await createDeviceConnection({ air, id: 'Ulvo', ...device })).goAway)
  await transport.acquire('Ulvo')
  // Needs the device's own wait to have ended with the connection: otherwise it would stay silent
  // to "back".
  expect(await say('back')).toEqual({ message: 'Ulvo: back' })
})

test('an attempt to connect can be cancelled', async () => {
  const { transport } = await start({ devices: [] })
  const attempt = transport.acquire('Ulvo')
  transport.cancel('Ulvo')
  await expect(attempt).rejects.toEqual(code(Code.CallQueueActionCancelled))
})

test('only a device that restarted is connected anew', async () => {
  const device = { ...createDevice(), onDisconnect: vi.fn() }
  const { transport, say } = await start({ devices: [device] })
  await transport.acquire('Ulvo')
  await transport.release('Ulvo')
  await transport.acquire('Ulvo')
  await say('same')
  expect(device.onDisconnect).not.toHaveBeenCalled()
  // `true` forces a new connection: the device sees the old one end, once.
  await transport.acquire('Ulvo', true)
  expect(await say('new')).toEqual({ message: 'Ulvo: new' })
  expect(device.onDisconnect).toHaveBeenCalledOnce()
})

/** Has the nth write fail. */
const breakWrite =
  (at: number, error: (bluetooth: Bluetooth) => Error) =>
  (bluetooth: Bluetooth): Bluetooth => {
    // Counted over all connections, not for each one: after a reconnect the count goes on, so just
    // one write fails and the repeat gets through.
    let writes = 0
    return {
      ...bluetooth,
      connect: async (id) => {
        const connection = await bluetooth.connect(id)
        return {
          ...connection,
          writeWithoutResponse: async (to, value) => {
            writes += 1
            // The error is made at this moment, which lets its function break the connection
            // first. The value itself isn't sent.
            if (writes === at) throw error(bluetooth)
            await connection.writeWithoutResponse(to, value)
          },
        }
      },
    }
  }

test.each([
  [
    'the connection broke',
    (bluetooth: Bluetooth) => {
      void bluetooth.disconnect('Ulvo')
      return new BluetoothError({ code: 'disconnected', message: 'Device Ulvo was disconnected' })
    },
  ],
  ['the phone was busy', () => new BluetoothError({ message: 'busy' })],
])('sends a message from its start when %s in its midst', async (_, error) => {
  const device = createDevice()
  const { transport, say } = await start({ devices: [device], change: breakWrite(30, error) })
  await transport.acquire('Ulvo')
  expect(await say(long)).toEqual({ message: `Ulvo: ${long}` })
  // Heard once and whole: the 29 values that went out before the failure neither count as a
  // message nor mix with the repeat.
  expect(device.heard).toEqual([long])
})

test('gives a write up after four attempts', async () => {
  const write = vi.fn(async () => {
    throw new BluetoothError({ message: 'Operation failed', reason: 'GATT exception' })
  })
  const { transport, say } = await start({
    change: (bluetooth) => ({
      ...bluetooth,
      connect: async (id) => ({ ...(await bluetooth.connect(id)), writeWithoutResponse: write }),
    }),
  })
  await transport.acquire('Ulvo')
  await expect(say('a')).rejects.toMatchObject({
    errorCode: Code.BleConnectedError,
    message: 'GATT exception',
  })
  // An attempt ends at its first failed write, so four calls are four attempts.
  expect(write).toHaveBeenCalledTimes(4)
})

/** Hands on each notification as often as the function says. */
const tamper =
  (getCount: (index: number) => number) =>
  (bluetooth: Bluetooth): Bluetooth => ({
    ...bluetooth,
    connect: async (id) => {
      const connection = await bluetooth.connect(id)
      return {
        ...connection,
        monitor: (from, { onValue, onError }) => {
          let index = 0
          return connection.monitor(from, {
            onError,
            onValue: (value) => {
              // 0 drops the value, 1 passes it on, 2 doubles it. The count is asked for once per
              // value, as the loop starts.
              for (let left = getCount(index++); left > 0; left -= 1) onValue(value)
            },
          })
        },
      }
    },
  })

test.each([
  ['lost', 0, Code.BleTimeoutError],
  ['doubled', 2, Code.BleWriteCharacteristicError],
])('an answer with a %s part fails, and the next one is whole', async (_, count, errorCode) => {
  let isBroken = true
  const { transport, say } = await start({
    change: tamper((index) => (isBroken && index === 3 ? count : 1)),
  })
  await transport.acquire('Ulvo')
  await expect(say(long)).rejects.toEqual(code(errorCode))
  isBroken = false
  expect(await say(long)).toEqual({ message: `Ulvo: ${long}` })
})

test('without Bluetooth, nothing is looked for', async () => {
  let turnOn = () => {}
  const { transport } = await start({
    change: (bluetooth) => ({
      ...bluetooth,
      // Goes on saying 'off' even after `turnOn`, so the news can reach the transport only through
      // the listener.
      state: async () => 'off',
      subscribe: (listener) => {
        turnOn = () => listener('on')
        return () => undefined
      },
    }),
  })
  await expect(transport.enumerate()).rejects.toEqual(code(Code.BlePermissionError))
  // Not awaited yet: Bluetooth has to come on while the search is under way.
  const search = transport.enumerate()
  turnOn()
  expect((await search).descriptors).toHaveLength(1)
})

test('is fast, also over a channel', async () => {
  vi.useRealTimers()
  const { transport, say } = await start({ air: createChannelAir(), mtuSize: 244 })
  await transport.acquire('Ulvo')
  const time = async (text: string, count: number) => {
    const startedAt = performance.now()
    for (let left = count; left > 0; left -= 1) await say(text)
    return (performance.now() - startedAt) / count
  }
  await time('a', 20)
  // Milliseconds per call, one call after another. At 244 bytes a value, the big text needs at
  // least 34 values each way (8192 / 244 = 33.6).
  const [bare, big] = [await time('a', 200), await time('a'.repeat(8192), 10)]
  expect(bare).toBeLessThan(2)
  expect(big).toBeLessThan(130)
})

/*
 * Plays Bluetooth with messages between windows. Scans and connection requests go out on one
 * shared channel, while each connection then talks on a channel of its own, named by a random
 * UUID. Links are kept by device id, so that callers who connect to the same device share one.
 * Whatever ends a link, it is cleaned up once and its monitors are told.
 */
import type { Bluetooth, BluetoothConnection } from '../ports/bluetooth'
import { BluetoothError } from '../ports/BluetoothError'
import {
  simulatedBluetoothChannel,
  type SimulatedBluetoothMessage,
  type SimulatedConnectionMessage,
} from '../ports/simulatedBluetoothMessages'
import type { SimulatedAir } from './simulatedAir'

/** No device is farther away. */
const connectMs = 1000

type Monitor = { isOf: string } & Parameters<BluetoothConnection['monitor']>[1]
type Link = BluetoothConnection & { leave: () => void }

async function connect({
  air,
  id,
  onEnd,
}: {
  air: SimulatedAir
  id: string
  onEnd: () => void
}): Promise<Link> {
  const connection = crypto.randomUUID()
  const monitors = new Set<Monitor>()
  // Taken before the request goes out, so that the phone's name is already held when the device
  // hears of the connection.
  const letGo = await air.take(`${connection} phone`)
  let isOver = false
  // Does nothing until the device has answered, so that end can also call it after a timeout.
  let stopWatching = (): void => undefined

  return new Promise((resolve, reject) => {
    const lost = () => new BluetoothError({ code: 'disconnected', message: `Device ${id} was disconnected` })
    // Several events can lead here, and the closing of a link can lead to more of them. The flag
    // lets only the first through, so no monitor hears of the loss twice.
    const end = () => {
      if (isOver) return
      isOver = true
      clearTimeout(timer)
      stopWatching()
      letGo()
      channel.leave()
      onEnd()
      for (const { onError } of monitors) onError(lost())
    }
    const channel = air.join<SimulatedConnectionMessage>(connection, (message) => {
      if (message.kind === 'leave') end()
      if (message.kind === 'value') {
        for (const { isOf, onValue } of monitors) {
          if (isOf === message.at.characteristic) onValue(message.value)
        }
      }
      if (message.kind !== 'connected') return
      // The time limit is for the answer only. A link that stands may last as long as it likes.
      clearTimeout(timer)
      stopWatching = air.watch(`${connection} device`, end)
      resolve({
        mtuSize: message.mtuSize,
        // Resolves as soon as the message is sent; nothing waits for the device to confirm it.
        writeWithoutResponse: async (at, value) => {
          if (isOver) throw lost()
          channel.send({ kind: 'value', at, value })
        },
        monitor: ({ characteristic }, listener) => {
          const monitor = { isOf: characteristic, ...listener }
          monitors.add(monitor)
          return () => monitors.delete(monitor)
        },
        leave: () => {
          // The device is told first, because end leaves the channel.
          if (!isOver) channel.send({ kind: 'leave' })
          end()
        },
      })
    })
    const timer = setTimeout(() => {
      end()
      reject(new BluetoothError({ code: 'disconnected', message: `Device ${id} not found` }))
    }, connectMs)
    // Joined only to send the request. The answer comes on the connection's own channel, which was
    // joined before, so it cannot be missed.
    const everybody = air.join<SimulatedBluetoothMessage>(simulatedBluetoothChannel, () => undefined)
    everybody.send({ kind: 'connect', id, connection })
    everybody.leave()
  })
}

/** Reaches simulated devices, which are other windows of the same browser. */
export function createSimulatedBluetooth({
  air,
  openDevice,
}: {
  air: SimulatedAir
  openDevice: () => void
}): Bluetooth {
  // Holds promises, not finished links: a second connect during the first attempt gets that same
  // attempt.
  const links = new Map<string, Promise<Link>>()
  return {
    state: async () => 'on',
    requestPermission: async () => true,
    openSettings: async () => openDevice(),
    openSimulatedDevice: openDevice,
    subscribe: () => () => undefined,
    scan: ({ service, onFound, signal }) =>
      new Promise((resolve) => {
        if (signal.aborted) return resolve()
        const channel = air.join<SimulatedBluetoothMessage>(simulatedBluetoothChannel, (message) => {
          if (message.kind !== 'advertise' || message.service !== service) return
          onFound({ id: message.id, name: message.name })
        })
        signal.addEventListener('abort', () => {
          channel.leave()
          resolve()
        })
        // Sent after the listener has joined, so that no answer to it is lost.
        return channel.send({ kind: 'look' })
      }),
    connect: (id) => {
      const known = links.get(id)
      if (known) return known
      // The comparison keeps the late end of an old link from removing a newer one with the same
      // id. An attempt that timed out is removed too, so the next connect tries again.
      const link = connect({ air, id, onEnd: () => links.get(id) === link && links.delete(id) })
      links.set(id, link)
      return link
    },
    disconnect: async (id) => {
      const link = links.get(id)
      // Removed at once, so that a connect right after this starts anew. An attempt still under
      // way is left as soon as it succeeds.
      links.delete(id)
      link?.then(
        ({ leave }) => leave(),
        () => undefined,
      )
    },
  }
}

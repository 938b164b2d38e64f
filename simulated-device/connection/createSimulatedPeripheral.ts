import type { SimulatedAir } from '@platform/common/simulatedAir'
import {
  simulatedBluetoothChannel,
  type SimulatedBluetoothMessage,
  type SimulatedConnectionMessage,
} from '@platform/ports/simulatedBluetoothMessages'
import { bluetoothIds } from '@hardware-sdk/protocol/bluetoothIds'

const { service, write, notify } = bluetoothIds

/** What a usual phone and a usual device agree on. */
const usualMtuSize = 244

/**
 * The device's Bluetooth: announces it until it goes away, and serves the phone that connected last. Where the device
 * has another window already, it waits for that one's end: two would both answer.
 */
export async function createSimulatedPeripheral({
  air,
  id,
  name,
  mtuSize = usualMtuSize,
  onConnect,
  onValue,
  onDisconnect,
}: {
  air: SimulatedAir
  id: string
  name: string
  mtuSize?: number
  onConnect?: () => void
  onValue: (value: Uint8Array) => void
  onDisconnect?: () => void
}) {
  let phone: { send: (message: SimulatedConnectionMessage) => void; end: () => void } | undefined

  const serve = async (connection: string) => {
    phone?.end()
    const letGo = await air.take(`${connection} device`)
    const channel = air.join<SimulatedConnectionMessage>(connection, (message) => {
      if (message.kind === 'leave') end()
      if (message.kind === 'value' && message.at.characteristic === write) onValue(message.value)
    })
    const end = () => {
      if (phone !== served) return
      phone = undefined
      channel.send({ kind: 'leave' })
      stopWatching()
      channel.leave()
      letGo()
      onDisconnect?.()
    }
    const served = { send: channel.send, end }
    phone?.end()
    phone = served
    const stopWatching = air.watch(`${connection} phone`, end)
    onConnect?.()
    channel.send({ kind: 'connected', mtuSize })
  }

  const giveBackId = await air.take(id)
  const everybody = air.join<SimulatedBluetoothMessage>(simulatedBluetoothChannel, (message) => {
    if (message.kind === 'look') advertise()
    if (message.kind === 'connect' && message.id === id) void serve(message.connection)
  })
  const advertise = () => everybody.send({ kind: 'advertise', id, name, service })
  advertise()

  return {
    mtuSize,
    notify: (value: Uint8Array): void =>
      phone?.send({ kind: 'value', at: { service, characteristic: notify }, value }),
    /** Ends the connection and stays there for the next one. */
    disconnect: (): void => phone?.end(),
    goAway: (): void => {
      phone?.end()
      everybody.leave()
      giveBackId()
    },
  }
}

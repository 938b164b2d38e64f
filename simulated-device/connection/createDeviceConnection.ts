import type { SimulatedAir } from '@platform/common/simulatedAir'
import { createMessageReader } from '@hardware-sdk/protocol/createMessageReader'
import { frameMessage, splitIntoWrites } from '@hardware-sdk/protocol/framing'
import { decodeMessage, encodeMessage } from '@hardware-sdk/protocol/messageCodec'
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { createSimulatedPeripheral } from './createSimulatedPeripheral'

const unreadable: AnyMessage = {
  type: 'Failure',
  message: { code: 'Failure_UnknownMessage', message: 'Unknown message' },
}

/** Lets phones find a device over simulated Bluetooth, and takes its answers to them. */
export async function createDeviceConnection({
  answer,
  onDisconnect,
  ...announced
}: {
  air: SimulatedAir
  id: string
  name: string
  mtuSize?: number
  answer: (message: AnyMessage) => Promise<AnyMessage>
  onDisconnect?: () => void
}) {
  /** Of one phone, as long as it is connected. */
  let reader = createMessageReader()
  let lastSent: Promise<unknown> = Promise.resolve()

  const read = (value: Uint8Array): AnyMessage | undefined => {
    const framed = reader.read(value)
    return framed && decodeMessage(framed.number, framed.payload)
  }
  const readOrRefuse = async (value: Uint8Array): Promise<AnyMessage | undefined> => {
    let message: AnyMessage | undefined
    try {
      message = read(value)
    } catch {
      return unreadable
    }
    return message && answer(message)
  }

  const peripheral = await createSimulatedPeripheral({
    ...announced,
    onConnect: () => {
      reader = createMessageReader()
    },
    onValue: (value) => {
      const asker = reader
      const reply = readOrRefuse(value)
      // In the order of the questions, and not to a phone that connected since.
      lastSent = Promise.all([reply, lastSent]).then(([message]) => {
        if (!message || asker !== reader) return
        const framed = frameMessage(encodeMessage(message.type, message.message))
        for (const part of splitIntoWrites(framed, peripheral.mtuSize)) peripheral.notify(part)
      })
    },
    onDisconnect,
  })
  return {
    /** As when the device restarts: it stays in reach. */
    disconnect: peripheral.disconnect,
    goAway: peripheral.goAway,
  }
}

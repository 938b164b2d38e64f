/*
 * Plays a card reader with messages on one channel shared by all windows. Connecting waits for a
 * touch and turns it into a card, whose commands and answers carry the touch and a running number.
 * One signal first ends the wait and later the card's connection.
 */
import type { Nfc, NfcCard } from '../ports/nfc'
import { simulatedNfcChannel, type SimulatedNfcMessage } from '../ports/simulatedNfcMessages'
import type { SimulatedAir } from './simulatedAir'

type Waiting = { resolve: (answer: Uint8Array) => void; reject: (reason: Error) => void }

/** The connection to a card for as long as it is there. */
function meetCard({
  air,
  touch,
  signal,
}: {
  air: SimulatedAir
  touch: string
  signal: AbortSignal
}): NfcCard {
  // Commands still without an answer, by their number, so that answers may come in any order.
  const waiting = new Map<number, Waiting>()
  let isGone = false
  let lastId = 0
  const end = () => {
    if (isGone) return
    isGone = true
    // Without this, callers would wait for ever for answers that cannot come any more.
    for (const { reject } of waiting.values()) reject(new Error('The card is gone'))
    stopWatching()
    channel.leave()
  }
  const channel = air.join<SimulatedNfcMessage>(simulatedNfcChannel, (message) => {
    // Messages about other touches, and those that name none, arrive here too.
    if (!('touch' in message) || message.touch !== touch) return
    if (message.kind === 'leave') end()
    if (message.kind !== 'answer') return
    waiting.get(message.id)?.resolve(message.bytes)
    waiting.delete(message.id)
  })
  const stopWatching = air.watch(touch, end)
  signal.addEventListener('abort', end)
  return {
    isSimulated: true,
    transceive: (bytes) =>
      new Promise((resolve, reject) => {
        if (isGone) return reject(new Error('The card is gone'))
        const id = ++lastId
        waiting.set(id, { resolve, reject })
        return channel.send({ kind: 'command', touch, id, bytes })
      }),
  }
}

/** Reads simulated cards, which lie in another window of the same browser. */
export const createSimulatedNfc = ({
  air,
  openCards,
}: {
  air: SimulatedAir
  openCards: () => void
}): Nfc => ({
  state: async () => 'on',
  openSettings: async () => openCards(),
  openSimulatedCards: openCards,
  connect: ({ signal }) =>
    new Promise((resolve, reject) => {
      const stop = () => {
        channel.leave()
        reject(new Error('Nobody waits for a card any more'))
      }
      const channel = air.join<SimulatedNfcMessage>(simulatedNfcChannel, (message) => {
        if (message.kind !== 'touch') return
        // From here on the signal belongs to the card's connection, which listens to it itself.
        signal.removeEventListener('abort', stop)
        channel.leave()
        resolve(meetCard({ air, touch: message.touch, signal }))
      })
      // Stands after the join, because stop leaves the channel and so needs it to exist.
      if (signal.aborted) return stop()
      signal.addEventListener('abort', stop)
      return channel.send({ kind: 'look' })
    }),
})

import type { SimulatedAir } from '@platform/common/simulatedAir'
import { simulatedNfcChannel, type SimulatedNfcMessage } from '@platform/ports/simulatedNfcMessages'
import { wait } from '@shared/helpers/timingHelpers'
import type { SimulatedBackupCard } from './SimulatedBackupCard'

type Held = { card: SimulatedBackupCard; touch: string; letGo: () => void }

/** Holds one card at a time to the phone, which is another window of this browser. */
export function createCardHolder({
  air,
  answerMs = 0,
  onAnswer,
}: {
  air: SimulatedAir
  /** How long the card takes for each answer. Taken away before, it hasn't done what it was asked for. */
  answerMs?: number
  onAnswer?: () => void
}) {
  let held: Held | undefined
  const answer = async (message: SimulatedNfcMessage) => {
    if (!held) return
    const { card, touch } = held
    if (message.kind === 'look') channel.send({ kind: 'touch', touch })
    if (message.kind !== 'command' || message.touch !== touch) return
    if (answerMs > 0) await wait(answerMs)
    if (held?.touch !== touch) return
    channel.send({ kind: 'answer', touch, id: message.id, bytes: card.answer(message.bytes) })
    onAnswer?.()
  }
  const channel = air.join<SimulatedNfcMessage>(simulatedNfcChannel, (message) => void answer(message))

  const takeAway = () => {
    if (!held) return
    const { card, touch, letGo } = held
    held = undefined
    card.leave()
    channel.send({ kind: 'leave', touch })
    letGo()
  }
  return {
    hold: async (card: SimulatedBackupCard): Promise<void> => {
      takeAway()
      const touch = `card ${crypto.randomUUID()}`
      // The phone hears of it by this name, also when the window ends without a word.
      const letGo = await air.take(touch)
      takeAway()
      held = { card, touch, letGo }
      channel.send({ kind: 'touch', touch })
    },
    takeAway,
    close: (): void => {
      takeAway()
      channel.leave()
    },
  }
}

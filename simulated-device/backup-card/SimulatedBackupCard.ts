/*
 * Answers a card's commands from state held in one object. The parts of a command gather in one
 * buffer until the last arrives, and only then is the whole text obeyed. Introducing and unlocking
 * are open to whoever holds the card. Once a backup is stored, the other instructions need the
 * right PIN first, while an empty card takes a write at once. Leaving the phone ends the
 * unlocking, but the backup and the count of tries stay.
 */
import {
  ECardInstruction,
  ECardStatus,
  packCardAnswer,
  packCardIntroduction,
  readCardCommand,
  CARD_PIN_LENGTH,
} from '@shared/lyskaCard/cardCommands'

const mostTries = 10

const { Introduce, Unlock, Read, Write, ChangePin } = ECardInstruction
const done = packCardAnswer({ status: ECardStatus.Done })

/** A backup card without a body. It keeps what it has in memory only. */
export class SimulatedBackupCard {
  readonly serialNumber: string
  private backup: { pin: string; payload: string } | undefined
  private triesLeft = mostTries
  private isUnlocked = false
  private incoming: number[] = []

  constructor({ serialNumber }: { serialNumber: string }) {
    this.serialNumber = serialNumber
  }

  get isNewCard(): boolean {
    return this.backup === undefined
  }

  answer(command: Uint8Array): Uint8Array {
    const { instruction, data, isLast } = readCardCommand(command)
    this.incoming.push(...data)
    if (!isLast) return done
    // Decoded only when whole, because a character of several bytes may be split between two
    // parts.
    const text = new TextDecoder().decode(Uint8Array.from(this.incoming))
    this.incoming = []
    return this.obey(instruction, text)
  }

  /** Away from the phone it has no power, and forgets what it was amid. */
  leave(): void {
    this.incoming = []
    this.isUnlocked = false
  }

  private obey(instruction: ECardInstruction, text: string): Uint8Array {
    const { backup } = this
    if (instruction === Introduce) {
      // An introduction starts afresh, so a card unlocked before has to be unlocked again.
      this.leave()
      const { serialNumber, isNewCard, triesLeft } = this
      const data = packCardIntroduction({ serialNumber, isNewCard, triesLeft })
      return packCardAnswer({ status: ECardStatus.Done, data })
    }
    if (instruction === Unlock) return this.unlock(text)
    // The order matters: past this line a missing backup can only mean a Write, which needs no PIN
    // as there is nothing to guard yet.
    if (!backup && instruction !== Write) return packCardAnswer({ status: ECardStatus.Empty })
    if (backup && !this.isUnlocked) return packCardAnswer({ status: ECardStatus.Locked })
    switch (instruction) {
      case Read:
        return packCardAnswer({
          status: ECardStatus.Done,
          data: new TextEncoder().encode(backup?.payload),
        })
      case Write:
        // The PIN leads and the payload follows in one text. Writing doesn't unlock, so a new card
        // answers Locked to a Read until its PIN is given.
        this.backup = { pin: text.slice(0, CARD_PIN_LENGTH), payload: text.slice(CARD_PIN_LENGTH) }
        return done
      case ChangePin:
        if (backup) this.backup = { ...backup, pin: text }
        return done
      default:
        return packCardAnswer({ status: ECardStatus.Refused })
    }
  }

  private unlock(pin: string): Uint8Array {
    if (!this.backup) return packCardAnswer({ status: ECardStatus.Empty })
    this.isUnlocked = pin === this.backup.pin
    // A right PIN restores all 10 tries and a wrong one takes one away: the first leaves 9, and
    // the tenth in a row leaves 0, which erases the backup.
    this.triesLeft = this.isUnlocked ? mostTries : this.triesLeft - 1
    if (this.isUnlocked) return done
    if (this.triesLeft > 0) {
      return packCardAnswer({ status: ECardStatus.WrongPin, triesLeft: this.triesLeft })
    }
    this.backup = undefined
    this.triesLeft = mostTries
    return packCardAnswer({ status: ECardStatus.Erased })
  }
}
